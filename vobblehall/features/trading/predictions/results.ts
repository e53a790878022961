import type { RoundStock, ScoredPrediction } from '../../../../records/trading/predictions.ts';
import { handle } from '../../../core/player.ts';
import { kv } from '../../../panel/label-row.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtDay, pct, sgn, usd } from '../../../shared/format.ts';
import { signed } from '../points.ts';
import { setIf } from '../set-if.ts';
import { ownResults, sumOf } from './last-week.ts';
import { bySymbol, stocksOf, WEEK } from './week.ts';

export async function showLast() {
  const [name, { last }] = [handle(), WEEK];
  const box = $('last');
  if (!last || !box) return;
  const read = await Promise.all([stocksOf(last), ownResults(last)]).catch(() => null);
  if (!read || name !== handle()) return;
  const [stocks, own] = read;
  const predictions = bySymbol(own);
  box.hidden = false;
  setIf(box, [last.id, stocks, own], () => {
    const score = own.length ? ` Your prediction score: ${sumOf(own)} points.` : '';
    const about = `Week of ${fmtDay(last.week_start)}. Monday open vs Friday close.${score}`;
    const grid = el('div', 'pgrid');
    grid.append(...stocks.map((stock) => resultOf(stock, predictions.get(stock.symbol))));
    return [el('h3', null, "Last week's results"), el('p', 'blead', about), grid];
  });
}

function resultOf(
  { symbol, open_price: open, close_price: close, ...stock }: RoundStock,
  own?: ScoredPrediction,
) {
  const card = el('article', 'cbox presult');
  const change = open && close ? 100 * (close / open - 1) : 0;
  const head = el('header', 'phead');
  head.append(el('h3', null, symbol), el('i', `lbtag ${sgn(change)}`, outcome(change)));
  card.append(head);
  kv(card, 'Monday open', usd(open));
  kv(card, 'Week high / low', `${usd(stock.week_high)} / ${usd(stock.week_low)}`);
  kv(card, 'Friday close', usd(close));
  kv(card, 'Change', pct(change), sgn(change));
  card.lastElementChild?.firstElementChild?.setAttribute('data-meant', 'Change of the price');
  if (own) card.append(ownLine(own));
  return card;
}

function outcome(change: number) {
  if (!change) return 'FLAT';
  return change > 0 ? 'LONG WON' : 'SHORT WON';
}

function ownLine({ direction, leverage, target, mult, points }: ScoredPrediction) {
  const side = direction === 'long' ? 'Long' : 'Short';
  const line = el('p', 'pyou', `You: ${side} ${leverage}x · ${usd(target)} · ×${mult.toFixed(2)}`);
  line.append(el('b', sgn(points), signed(points)));
  return line;
}
