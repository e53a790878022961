/**
 * What players were told the price of, and may still pay for. Limits and prices count it as theirs: whoever pays for
 * several things at once gets them all, each for what was asked.
 */
import { need, type Order, type Player, type Reading } from '../../define.ts';
import { payableSince } from './holds.ts';

/** Those of some kinds, beside the one that is asked for now. */
export function openOrders(call: Reading, { id }: Player, kinds: string[], now?: Order) {
  return call.all<Order>`select distinct code, listing, x, y from payments
    where player = ${id} and kind = any(${kinds}) and outcome is null and made_at > ${payableSince(call)}
      and (code, listing, x, y) is distinct from (${now?.code}, ${now?.listing}, ${now?.x}, ${now?.y})`;
}

/** Refuses who has as many as they may, or will have once all is paid. */
export function needFewer(owned: number, open: unknown[], most: number, refusal: string) {
  need(owned < most, refusal);
  need(owned + open.length < most, 'unpaid_orders');
}
