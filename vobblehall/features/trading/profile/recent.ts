import type { DeskTrade } from '../../../../records/trading/desk.ts';
import type { PriceCall } from '../../../../records/trading/trader.ts';
import { lab } from '../../../core/page/prices.ts';
import { el } from '../../../shared/elements.ts';
import { ago, pct, pts, sgn, usd } from '../../../shared/format.ts';
import type { TraderProfile } from './reading.ts';

const done = { buy: 'Bought', sell: 'Sold', short: 'Shorted', cover: 'Covered' };

export function recentActivity({ fills, calls }: TraderProfile) {
  if (!fills.length && !calls.length) return [];
  const list = el('ul', 'plast');
  list.append(...fills.map(fillRow), ...calls.map(callRow));
  return [el('h4', 'cqh', 'Recent activity'), list];
}

function row(text: string, result: Node | string) {
  const line = el('li');
  line.append(el('span', null, text), result);
  return line;
}

function fillRow({ action, symbol, amount, pnl_pct, created_at }: DeskTrade) {
  const text = `${done[action]} ${lab(symbol)}`;
  if (pnl_pct === null) return row(`${text} · ${pts(amount)} pts`, el('em', null, ago(created_at)));
  return row(text, el('em', sgn(pnl_pct), pct(pnl_pct, 1)));
}

function callRow({ direction, symbol, target, price_at_call: before, price_now, created_at }: PriceCall) {
  const isBull = direction === 'bull';
  const text = `Call: ${isBull ? 'bullish' : 'bearish'} ${lab(symbol)} to ${usd(target)}`;
  if (!before || !price_now) return row(text, el('em', null, ago(created_at)));
  const change = (price_now / before - 1) * 100;
  const isRight = isBull ? change > 0 : change < 0;
  return row(text, el('em', isRight ? 'up' : 'dn', `${pct(change, 1)} since call`));
}
