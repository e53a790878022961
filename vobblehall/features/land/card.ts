import type { PlotTile } from '../../../records/city.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { tileCard, zezoDraw } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { showScreen } from '../../panel/screens.ts';
import { scrollToScreen } from '../../panel/scrolling/scroll-into-view.ts';
import { savePosition } from '../../panel/scrolling/scroll-position.ts';
import { $, el } from '../../shared/elements.ts';

let clearCount = 0;

/** Clears the card of the selected plot, and returns it to be filled. */
export function emptyCard() {
  const card = $('ctile');
  const panel = $('cpanel');
  if (!card || !panel) return;
  const restore = savePosition(panel, true);
  const clearing = ++clearCount;
  queueMicrotask(() => {
    // Pictures that arrive together clear it several times. Only the last time counts.
    if (clearing !== clearCount) return;
    if (ZEZO.sel) card.append(closeButton());
    restore();
  });
  card.className = 'ctile';
  card.replaceChildren();
  return card;
}

/** Closes the card, which stays above every other screen. */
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

/** Adds to the card of every owned plot, in the main city and on Zare Vurez. */
export function addToCard(name: string, add: (card: HTMLElement, tile: PlotTile) => void) {
  tileCard.after(name, () => {
    const card = $('ctile');
    const tile = ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
    if (card && tile?.handle && ZEZO.world < 2) add(card, tile);
  });
}

export function figure(card: HTMLElement, label: string, value: string, more = '') {
  const line = el('div', 'ckv big');
  const words = el('span');
  words.append(el('b', 'gold', value), more);
  line.append(el('span', null, label), words);
  card.append(line);
}

/** Adds a row for buttons, above the grouped ones. */
export function buttonRow(card: HTMLElement) {
  const row = el('div', 'crow');
  card.insertBefore(row, card.querySelector(':scope > [data-group]'));
  return row;
}

/** Whether a plot is still selected. The player may have moved on before an answer arrives. */
export function isSelected({ x, y }: Plot) {
  return ZEZO.sel?.x === x && ZEZO.sel.y === y;
}

/** Rebuilds the card, if it is still about this plot. */
export function refreshCard(plot: Plot) {
  if (isSelected(plot)) tileCard();
}

/** Opens the catalogue, or scrolls to its start if it is open already. */
export function chooseBuilding() {
  const always = ZEZO.tabv === 'build';
  showScreen('build');
  scrollToScreen({ always });
}
