import { lab } from '../../../core/page/prices.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ls, lss } from '../../../shared/device.ts';
import { $, el } from '../../../shared/elements.ts';
import { usd } from '../../../shared/format.ts';
import { chartInto } from '../charts/chart-into.ts';
import { deskPrice } from '../prices.ts';
import { D } from './account.ts';

const KEY = 'korl-dchart-off';

/** The last state of the chart. Prices update often, and a live chart must not restart. */
let drawn = '';

/** The chart of the asset in the order ticket. Players can hide it. */
export function chartPanel() {
  const panel = el('section', 'cbox');
  const head = el('header', 'dkhead');
  const title = el('h3');
  title.id = 'dctitle';
  head.append(title);
  const toggle = v3Btn(head, '', flip, 'ghost');
  toggle.id = 'dctog';
  const box = el('div');
  box.id = 'dchart';
  panel.append(head, box);
  return panel;
}

function flip() {
  lss(KEY, !ls(KEY, false));
  drawn = '';
  drawChart();
}

export function drawChart() {
  const [box, toggle, title] = [$('dchart'), $('dctog'), $('dctitle')];
  if (!box || !toggle || !title) return;
  const isOff = ls(KEY, false);
  box.hidden = isOff;
  toggle.textContent = isOff ? 'Show chart' : 'Hide chart';
  toggle.ariaExpanded = String(!isOff);
  title.textContent = `${lab(D.sym)} chart`;
  if (isOff) return;
  const levels = levelsOf(D.sym);
  const state = JSON.stringify([D.sym, !SETTINGS.realStocks && [levels, deskPrice(D.sym)]]);
  // Doesn't redraw while the player is pointing at the chart.
  if (state === drawn || (drawn.startsWith(`["${D.sym}"`) && box.matches(':hover'))) return;
  drawn = state;
  chartInto(box, D.sym, levels);
}

/** The player's own prices: those of positions, and those of open orders. */
function levelsOf(symbol: string) {
  const positions = D.pos.filter((position) => position.symbol === symbol);
  const waiting = D.orders.filter((order) => order.symbol === symbol);
  return [
    ...positions.map(({ avg_price }) => ({ value: avg_price, text: `in at ${usd(avg_price)}` })),
    ...waiting.map(({ trigger_price }) => ({ value: trigger_price, text: `order at ${usd(trigger_price)}` })),
  ];
}
