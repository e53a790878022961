/** Orders that can still be paid. Limits and prices include them, so that players get everything they pay for. */
import { plotKey } from '../../../records/plots.ts';
import { need, type Order, type Player, type Reading, type Scarce } from '../../define.ts';
import { isTaken, payableSince } from './reservations.ts';

interface Plot {
  x: number;
  y: number;
}

/** Leaves out the order that is being placed. */
export function openOrders(call: Reading, { id }: Player, kinds: string[], now?: Partial<Order>) {
  return call.all<Order>`select distinct code, listing, x, y from payments
    where player = ${id} and kind = any(${kinds}) and outcome is null and made_at > ${payableSince(call)}
      and (code, listing, x, y) is distinct from (${now?.code}, ${now?.listing}, ${now?.x}, ${now?.y})`;
}

/** Counts open orders, which may all be paid. */
export function needBelowLimit(owned: number, open: unknown[], most: number, refusal: string) {
  need(owned < most, refusal);
  need(owned + open.length < most, 'unpaid_orders');
}

/** Whether another order can still pay for this thing. A second payment would buy nothing. */
export async function hasOtherOpenOrder(
  call: Reading,
  { id }: Player,
  { thing }: Pick<Scarce, 'thing'>,
  now?: Order & { kind: string },
) {
  const other = await call.one`select from payments
    where player = ${id} and thing = ${thing} and outcome is null and made_at > ${payableSince(call)}
      and (kind, code, listing, x, y)
        is distinct from (${now?.kind}, ${now?.code}, ${now?.listing}, ${now?.x}, ${now?.y})`;
  return Boolean(other);
}

export async function needOneOrder(...args: Parameters<typeof hasOtherOpenOrder>) {
  need(!(await hasOtherOpenOrder(...args)), 'unpaid_orders');
}

/** Refuses coins while a payment in $KORL is open, even by the same player. */
export async function needNoOpenPayment(call: Reading, buyer: Player, scarce: Scarce) {
  need(!(await isTaken(call, buyer, scarce)), 'listing_busy');
  await needOneOrder(call, buyer, scarce);
}

/** Includes land that sellers have withdrawn since. */
export async function orderedLand(call: Reading, { id }: Player, now: readonly Plot[]) {
  const ordered = await call.all<Plot>`select plots.x, plots.y
      from payments join plot_listings listed on listed.id = payments.listing and sold_at is null
        left join items on items.code = listed.item
        join plots on plots.owner = seller and plots.x between listed.x + 1 - coalesce(size, 1) and listed.x
          and plots.y between listed.y + 1 - coalesce(size, 1) and listed.y
      where player = ${id} and payments.kind = 'plot' and outcome is null and made_at > ${payableSince(call)}
    union select x, y from payments
      where player = ${id} and kind = 'land' and outcome is null and made_at > ${payableSince(call)}`;
  const inPayment = new Set(now.map(({ x, y }) => plotKey(x, y)));
  return ordered.filter(({ x, y }) => !inPayment.has(plotKey(x, y)));
}
