import type { PlotTile } from '../../../records/city.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { tileCard, zezoDraw } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { showScreen } from '../../panel/screens.ts';
import { bringUpBody } from '../../panel/scrolling/in-sight.ts';
import { keepPlace } from '../../panel/scrolling/keep-place.ts';
import { $, el } from '../../shared/elements.ts';
import { arrangeActions } from './card-actions.ts';

/** How often the card has begun anew. */
let begun = 0;

/** Begins the card of the selected plot anew, for whoever knows what to say about it. */
export function emptyCard() {
  const card = $('ctile');
  const panel = $('cpanel');
  if (!card || !panel) return;
  const comeBack = keepPlace(panel, true);
  const turn = ++begun;
  queueMicrotask(() => {
    // Several pictures that come at once begin it as often: it is finished once.
    if (turn !== begun) return;
    if (ZEZO.sel) card.append(closeButton());
    arrangeActions(card);
    comeBack();
  });
  card.className = 'ctile';
  card.replaceChildren();
  return card;
}

/** Puts the card away, which else stays above every screen that is opened later. */
function closeButton() {
  const button = el('button', 'cclose', '✕');
  button.type = 'button';
  button.ariaLabel = button.title = 'Put this card away';
  button.onclick = () => {
    ZEZO.sel = null;
    zezoDraw();
    tileCard();
  };
  return button;
}

/** Adds to the card of every plot that somebody owns, in the main city and on Zare Vurez. */
export function addToCard(name: string, add: (card: HTMLElement, tile: PlotTile) => void) {
  tileCard.after(name, () => {
    const card = $('ctile');
    const tile = ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
    if (card && tile?.handle && ZEZO.world < 2) add(card, tile);
  });
}

/** Adds a label with its value, and maybe some words behind it. */
export function figure(card: HTMLElement, label: string, value: string, more = '') {
  const line = el('div', 'ckv big');
  const words = el('span');
  words.append(el('b', 'gold', value), more);
  line.append(el('span', null, label), words);
  card.append(line);
}

/** Adds a row for buttons, above those that are grouped. */
export function buttonRow(card: HTMLElement) {
  const row = el('div', 'crow');
  card.insertBefore(row, card.querySelector(':scope > [data-group]'));
  return row;
}

/** Whether a plot is still the selected one: by the time that an answer comes, the player may have gone on to another. */
export function isSelected({ x, y }: Plot) {
  return ZEZO.sel?.x === x && ZEZO.sel.y === y;
}

/** Shows the card again when an answer has come. */
export function refreshCard(plot: Plot) {
  if (isSelected(plot)) tileCard();
}

/** Goes on to the catalogue; to its beginning if that is open already. */
export function chooseBuilding() {
  const always = ZEZO.tabv === 'build';
  showScreen('build');
  bringUpBody({ always });
}
