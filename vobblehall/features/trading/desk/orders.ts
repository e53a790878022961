/*
 * Turns the open orders in the shared state `D` into rows, each with a button to cancel it.
 * Cancelling doesn't touch the rows or `D`: it sends the request and then asks for a refresh of
 * the desk.
 */
import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { lab } from '../../../core/page/prices.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { ago, pts, usd } from '../../../shared/format.ts';
import { deskPrice } from '../prices.ts';
import { player } from '../who-plays.ts';
import { D } from './account.ts';
import { showResult } from './ticket/ticket.ts';

const KINDS = { limit_buy: 'Limit buy', stop_loss: 'Stop-loss', take_profit: 'Take profit' };

export function orderRows() {
  if (D.orders.length) return D.orders.map(rowOf);
  return [el('li', 'cnone', 'No open orders. Use Limit, Stop-loss or Take profit in the order form.')];
}

function rowOf({ id, kind, symbol, created_at, amount, trigger_price }: DeskOrder) {
  // Without a known price, the small text under the trigger price stays empty.
  const now = deskPrice(symbol)?.price;
  // An order without an amount covers the whole position, however large it is.
  const size = amount === null ? 'whole position' : `${pts(amount)} pts`;
  const row = el('li');
  row.append(
    cell(`${KINDS[kind]} ${lab(symbol)}`, `placed ${ago(created_at)}`),
    cell(size),
    cell(`at ${usd(trigger_price)}`, now ? `now ${usd(now)}` : ''),
  );
  v3Btn(row, 'Cancel', (button) => cancel(id, button), 'ghost');
  return row;
}

function cell(text: string, about = '') {
  const part = el('span');
  part.append(el('b', null, text), el('small', null, about));
  return part;
}

async function cancel(p_id: number, button: HTMLButtonElement) {
  // Prevents a second request while the first one is running.
  button.disabled = true;
  try {
    await once('desk_cancel', { ...player(), p_id });
  } catch (error) {
    showResult(errText(error), 'dn');
    button.disabled = false;
  }
  // Runs after a failure, too, since the order may have been executed or cancelled elsewhere.
  refreshDesk();
}
