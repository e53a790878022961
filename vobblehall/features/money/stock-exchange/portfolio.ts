import type { StocksInfo } from '../../../../records/money/stock-exchange.ts';
import { coins } from '../../../panel/coins.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { changeInPercent } from '../../../shared/format.ts';
import { sellButtons } from './orders.ts';
import { nqKind, opensAgain, sharesText } from './prices.ts';

export function totalOf({ pos }: StocksInfo) {
  const value = pos.reduce((sum, each) => sum + each.value, 0);
  const cost = pos.reduce((sum, each) => sum + each.cost, 0);
  return { value, change: changeText(value, cost), trend: value >= cost ? 'up' : 'dn' };
}

function changeText(value: number, cost: number) {
  return cost ? changeInPercent((value / cost - 1) * 100) : '+0%';
}

/** Returns the number of decimals for an amount of shares. Large amounts have none. */
function digitsFor(qty: number, usual = qty < 1 ? 6 : 3) {
  return qty < 10_000 ? usual : 0;
}

export function showPositions(box: HTMLElement, info: StocksInfo, digits?: 4) {
  for (const position of info.pos) {
    const { s, qty, value, cost, free_at } = position;
    const gain = value - cost;
    const row = el('div', 'cposition');
    const worth = el('small', null, `Worth ${coins(value)} · `);
    const gained = `${gain >= 0 ? '+' : ''}${coins(gain)} (${changeText(value, cost)})`;
    worth.append(el('b', gain >= 0 ? 'up' : 'dn', gained));
    row.append(el('b', null, `${s} · ${sharesText(qty, digitsFor(qty, digits))}`), worth);
    const wait = free_at ? Math.ceil((Date.parse(free_at) - cityNow()) / 60_000) : 0;
    if (wait > 0) row.append(el('small', null, `⏳ You can sell your last buy in ${wait} min.`));
    const buttons = el('div', 'crow');
    const price = info.prices.find((each) => each.s === s);
    sellButtons(buttons, position, Boolean(price && opensAgain(info, nqKind(price))));
    row.append(buttons);
    box.append(row);
  }
}
