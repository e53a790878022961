import { $ } from '../../shared/elements.ts';
import { city, drawIn, grid } from '../city.ts';
import { buzz } from '../feedback.ts';

/** The city's panel is a sheet here: it is open while the grid says "menuopen", whoever made it say so. */
export function openTab(key: string) {
  if (isOpen() && $('catabs')?.dataset.on === key && isAtScreen()) {
    closeSheet();
    return;
  }
  city().panel(key);
  grid()?.classList.add('menuopen');
  // The panel returns to where the player was in it; a tab begins with its screen, whatever plot is selected.
  queueMicrotask(() => $('cpanel')?.scrollTo(0, screenBegins()));
}

/** Where the panel's screen begins, below the card of a plot. */
function screenBegins() {
  const panel = $('cpanel');
  const edge = panel?.querySelector<HTMLElement>('.ctabs');
  const screen = panel?.querySelector<HTMLElement>('.cbody');
  return (screen?.offsetTop ?? 0) - (edge?.offsetHeight ?? 0);
}

/** Whether the player sees the screen from its beginning: else its tab leads there. */
function isAtScreen() {
  const panel = $('cpanel');
  if (!panel) return true;
  const lowest = panel.scrollHeight - panel.clientHeight;
  return Math.abs(panel.scrollTop - Math.min(lowest, screenBegins())) < 8;
}

export function closeSheet() {
  grid()?.classList.remove('menuopen');
}

export function isOpen() {
  return grid()?.classList.contains('menuopen') ?? false;
}

/** Keeps the tabs and the pace of the map in step with the sheet, and tells whenever that or its content changes. */
export function watchSheet(map: HTMLElement, changed: () => void) {
  let wasOpen = false;
  const follow = () => {
    markTab();
    if (isOpen() !== wasOpen) {
      wasOpen = isOpen();
      city().zezo()._sheet = wasOpen;
      if (wasOpen) buzz(6);
      drawIn(280);
    }
    changed();
  };
  city().onPanel(follow);
  new MutationObserver(follow).observe(map, { attributeFilter: ['class'] });
}

function markTab() {
  const bar = $('catabs');
  if (!bar) return;
  const key = isOpen() ? city().zezo().tabv : '';
  if (key) bar.dataset.on = key;
  else delete bar.dataset.on;
  for (const button of bar.querySelectorAll('button')) {
    const isShown = button.dataset.k === key.replace(/^menu_.*/, 'menu');
    button.classList.toggle('on', isShown);
    button.ariaCurrent = isShown ? 'page' : null;
  }
}
