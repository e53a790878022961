import { hasScreen, tileCard, zezoPanel } from '../map/showing.ts';
import { $, el } from '../shared/elements.ts';
import { tabBar } from './panel-tabs.ts';
import { openScreen, V3P } from './screens.ts';
import { savePosition } from './scrolling/scroll-position.ts';
import { resetOrder } from './stable-order.ts';

/** The panel beside the map: its tabs, the card of the selected plot, and the open screen. */
export function install() {
  zezoPanel.fill('side panel', build);
  hasScreen.fill('side panel', (key) => key in V3P);
}

function build() {
  const panel = $('cpanel');
  if (!panel) return;
  const key = openScreen();
  const isOpen = panel.dataset.v === key;
  if (!isOpen) resetOrder();
  const restore = savePosition(panel, isOpen);
  panel.dataset.v = key;
  const card = el('section', 'ctile cempty');
  card.id = 'ctile';
  const body = el('section', 'cbody');
  panel.replaceChildren(tabBar(), card, body);
  show(card, tileCard);
  show(body, () => V3P[key.startsWith('menu') ? 'menu' : key]?.(body));
  // Runs last, to include what features add to the panel.
  queueMicrotask(restore);
}

/** If one part fails, the others stay usable. */
function show(part: HTMLElement, fill: () => void) {
  try {
    fill();
  } catch (error) {
    console.error('A part of the panel could not be shown', error);
    part.append(el('p', 'cnone', "This can't be shown right now. Try again in a minute."));
  }
}
