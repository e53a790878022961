import { $ } from '../../shared/elements.ts';
import { city, drawAfter, grid } from '../city.ts';
import { buzz } from '../feedback.ts';

/** Opens a screen of the panel, or closes the panel if the player presses the same tab again. */
export function openTab(key: string) {
  if (isOpen() && $('catabs')?.dataset.on === key && isAtScreen()) {
    closeSheet();
    return;
  }
  city().panel(key);
  grid()?.classList.add('menuopen');
  // Rebuilding the panel restores its position, but a tab starts at the top of its screen.
  queueMicrotask(() => $('cpanel')?.scrollTo(0, screenBegins()));
}

/** The start of the open screen, below the card of a plot. */
function screenBegins() {
  const panel = $('cpanel');
  const edge = panel?.querySelector<HTMLElement>('.ctabs');
  const screen = panel?.querySelector<HTMLElement>('.cbody');
  return (screen?.offsetTop ?? 0) - (edge?.offsetHeight ?? 0);
}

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

/** Updates the tabs and the map's frame rate when the panel opens or closes. Calls `changed` after each update. */
export function watchSheet(map: HTMLElement, changed: () => void) {
  let wasOpen = false;
  const follow = () => {
    markTab();
    if (isOpen() !== wasOpen) {
      wasOpen = isOpen();
      city().zezo()._sheet = wasOpen;
      if (wasOpen) buzz(6);
      drawAfter(280);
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
