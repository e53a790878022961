import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { ago, pct, pts, sgn, usd } from '../../../shared/format.ts';
import { deskPrice } from '../prices.ts';
import { player } from '../who-plays.ts';
import { D } from './account.ts';
import { showResult } from './ticket/ticket.ts';

const KINDS = { limit_buy: 'Limit buy', stop_loss: 'Stop-loss', take_profit: 'Take profit' };

/** Open orders, followed by recently closed ones. */
export function orderRows() {
  const open = D.orders.filter(({ status }) => status === 'open').map(openRow);
  const none = el('li', 'cnone', 'No open orders. Use Limit, Stop-loss or Take profit in the order form.');
  const closed = D.orders.filter(({ status }) => status !== 'open').toReversed();
  return [...(open.length ? open : [none]), ...closed.map(closedRow)];
}

function openRow({ id, kind, symbol, created_at, amount, trigger_price }: DeskOrder) {
  const now = deskPrice(symbol)?.price;
  const size = amount === null ? 'whole position' : `${pts(amount)} pts`;
  const row = rowOf(
    `${KINDS[kind]} ${lab(symbol)} at ${usd(trigger_price)}`,
    `${size}${now ? ` · now ${usd(now)}` : ''} · placed ${ago(created_at)}`,
  );
  v3Btn(row, 'Cancel', (button) => cancel(id, button), 'ghost');
  return row;
}

function closedRow({ kind, symbol, closed_at, status, price, pnl_pct }: DeskOrder) {
  const time = closed_at ? ago(closed_at) : '';
  const name = `${KINDS[kind]} ${lab(symbol)}`;
  if (status === 'failed') return rowOf(`✗ ${name}`, `The points or the position were gone · ${time}`);
  const row = rowOf(`✓ ${name} at ${usd(price)}`, `ran ${time}`);
  if (pnl_pct !== null) row.append(el('em', sgn(pnl_pct), pct(pnl_pct)));
  return row;
}

function rowOf(text: string, about: string) {
  const row = el('li');
  const words = el('span');
  words.append(el('b', null, text), el('small', null, about));
  row.append(words);
  return row;
}

async function cancel(p_id: number, button: HTMLButtonElement) {
  button.disabled = true;
  try {
    await once('desk_cancel', { ...player(), p_id });
  } catch (error) {
    showResult(errText(error), 'dn');
    button.disabled = false;
  }
  refreshDesk();
}
