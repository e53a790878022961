import { $ } from '../../shared/elements.ts';
import { backSteps } from '../overlays.ts';
import { updateHistory } from './browser-history.ts';
import { tab } from './tabs.ts';

/** The sections beside the page: a column on wide screens, a drawer on others. */
export function install() {
  const side = $('side');
  const scrim = $('sidescrim');
  const button = $('sidebtn');
  const more = $('bmore');
  if (!side || !scrim || !button || !more) return;
  let opener = button;

  function show(open: boolean) {
    if (!side || !scrim || !button || side.classList.contains('open') === open) return;
    side.classList.toggle('open', open);
    scrim.hidden = !open;
    button.ariaExpanded = String(open);
    document.body.style.overflow = open ? 'hidden' : '';
    for (const behind of document.querySelectorAll<HTMLElement>('.top, main, .bottombar, footer, .corner')) {
      behind.inert = open;
    }
    if (open) side.querySelector<HTMLElement>('a:not([hidden])')?.focus({ preventScroll: true });
    else opener.focus({ preventScroll: true });
    if (open) updateHistory();
  }

  for (const each of [button, more]) {
    each.onclick = () => {
      opener = each;
      show(true);
    };
  }
  scrim.onclick = () => show(false);
  window.addEventListener('keydown', (event) => event.key === 'Escape' && show(false));
  window.matchMedia('(min-width: 1101px)').onchange = () => show(false);
  tab.after('drawer', () => show(false));
  backSteps.wrap('drawer', (inner) => () => {
    return side.classList.contains('open') ? [...inner(), () => show(false)] : inner();
  });
}
