/**
 * What players were told the price of, and may still pay for. Limits and prices count it as theirs: whoever pays for
 * several things at once gets them all, each for what was asked.
 */
import { plotKey } from '../../../records/plots.ts';
import { need, type Order, type Player, type Reading, type Scarce } from '../../define.ts';
import { isTaken, payableSince } from './holds.ts';

interface Plot {
  x: number;
  y: number;
}

/** Those of some kinds, beside the one that is asked for now. */
export function openOrders(call: Reading, { id }: Player, kinds: string[], now?: Partial<Order>) {
  return call.all<Order>`select distinct code, listing, x, y from payments
    where player = ${id} and kind = any(${kinds}) and outcome is null and made_at > ${payableSince(call)}
      and (code, listing, x, y) is distinct from (${now?.code}, ${now?.listing}, ${now?.x}, ${now?.y})`;
}

/** Refuses who has as many as they may, or will have once all is paid. */
export function needFewer(owned: number, open: unknown[], most: number, refusal: string) {
  need(owned < most, refusal);
  need(owned + open.length < most, 'unpaid_orders');
}

/** Whether somebody may still pay for a thing in another way than now: the second payment would buy nothing. */
export async function mayPayFor(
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

export async function needOneOrder(...asked: Parameters<typeof mayPayFor>) {
  need(!(await mayPayFor(...asked)), 'unpaid_orders');
}

/** Refuses coins for what somebody is paying for in $KORL, be it the same player. */
export async function needUnpaid(call: Reading, buyer: Player, scarce: Scarce) {
  need(!(await isTaken(call, buyer, scarce)), 'listing_busy');
  await needOneOrder(call, buyer, scarce);
}

/** The land that a player has ordered from the city or from others, who may have taken it back, beside what they ask for now. */
export async function orderedLand(call: Reading, { id }: Player, now: readonly Plot[]) {
  const ordered = await call.all<Plot>`select plots.x, plots.y
      from payments join plot_listings listed on listed.id = payments.listing and sold_at is null
        left join items on items.code = listed.item
        join plots on plots.owner = seller and plots.x between listed.x + 1 - coalesce(size, 1) and listed.x
          and plots.y between listed.y + 1 - coalesce(size, 1) and listed.y
      where player = ${id} and payments.kind = 'plot' and outcome is null and made_at > ${payableSince(call)}
    union select x, y from payments
      where player = ${id} and kind = 'land' and outcome is null and made_at > ${payableSince(call)}`;
  const asked = new Set(now.map(({ x, y }) => plotKey(x, y)));
  return ordered.filter(({ x, y }) => !asked.has(plotKey(x, y)));
}
