import { $, el } from '../../core/elements.ts';
import { tileCard, zezoPanel } from '../engine/showing.ts';
import { tabBar } from './panel-tabs.ts';
import { openScreen, V3P } from './screens.ts';

/** Builds the panel afresh: its tabs, the card of the selected plot, and the open screen. */
function build() {
  const panel = $('cpanel');
  if (!panel) return;
  const key = openScreen();
  const place = panel.dataset.v === key ? panel.scrollTop : 0;
  panel.dataset.v = key;
  const card = el('section', 'ctile cempty');
  card.id = 'ctile';
  const body = el('section', 'cbody');
  panel.replaceChildren(tabBar(), card, body);
  tileCard();
  try {
    V3P[key.startsWith('menu') ? 'menu' : key]?.(body);
  } catch (error) {
    console.error(`The screen ${key} could not be shown`, error);
  }
  // Features add their blocks after this, and the scroll place needs them.
  queueMicrotask(() => panel.scrollTo(0, place));
}

export function install() {
  zezoPanel.wrap('side panel', () => build);
}
