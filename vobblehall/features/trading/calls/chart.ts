/*
 * Keeps everything that shows the chosen asset in step: chips, the form's selection and the chart.
 * Chips and cards both go through `choose`, which changes the shared choice before it redraws,
 * because the redraws read it.
 */
import { bsChart, bsChips, bsNow } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { $, el } from '../../../shared/elements.ts';
import { chartInto } from '../charts/chart-into.ts';
import type { Level } from '../charts/price-chart.ts';
import { chosenCall } from './choice.ts';

/** The coins, and other assets that the player has selected. */
const chips = new Set(['AVAX', 'KORL', 'PEAK']);

export function chartPanel() {
  const panel = el('section', 'cbox');
  const symbols = el('div', 'bschips');
  symbols.id = 'bssyms';
  const chart = el('div');
  chart.id = 'bschart';
  panel.append(symbols, chart);
  return panel;
}

export function showChips(weekly: readonly string[]) {
  for (const symbol of weekly) chips.add(symbol);
  // Replaces all chips, so that the pressed one follows the choice. The set keeps its order and
  // ignores duplicates, so a weekly symbol that is already there stays in its place.
  $('bssyms')?.replaceChildren(...[...chips].map(chipBtn));
}

function chipBtn(symbol: string) {
  const chip = el('button', symbol === chosenCall.sym ? 'on' : null, lab(symbol));
  chip.type = 'button';
  chip.ariaPressed = String(symbol === chosenCall.sym);
  chip.onclick = () => choose(symbol);
  return chip;
}

export function choose(symbol: string, levels?: Level[]) {
  chosenCall.sym = symbol;
  // A card can show an asset that has no chip yet.
  chips.add(symbol);
  const select = $<HTMLSelectElement>('bssym');
  if (select) select.value = symbol;
  bsChips();
  bsNow();
  // Levels go straight to `showChart`, because the page's handler for `bsChart` passes on just the
  // symbol.
  if (levels) showChart(symbol, levels);
  else bsChart(symbol);
}

export function showChart(symbol: string, levels?: Level[]) {
  const box = $('bschart');
  if (box) void chartInto(box, symbol, levels);
}
