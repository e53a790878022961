import { missingKorl } from '../../../records/buildings.ts';
import type { Price } from '../../../records/markets/offers.ts';
import { type Call, need, type Player, type Reading, Refused } from '../../define.ts';
import type { Partnership } from '../coins/agreements/parts.ts';
import { playerOf } from '../coins/debts.ts';
import { whyNotTakeFrom } from '../coins/favours.ts';
import { openOrders } from '../coins/orders.ts';
import { payOutRent, rentsOf } from '../coins/rents.ts';
import { mayOwnParts } from '../economy/markets/partners.ts';
import { empireOf } from '../empire.ts';
import { type BuiltPlot, itemOn } from '../plots/buildings.ts';
import { isOpen } from '../plots/construction.ts';

/** `since` is null while it's only an invitation. */
export interface OpenPartnership extends Partnership {
  since: Date | null;
  /** Paid to the previous partner. */
  bought_for: number | null;
  bought_in: Price['currency'] | null;
  business: BuiltPlot & { listing: number | null };
}

export async function partOf(call: Reading, id: number): Promise<OpenPartnership> {
  const part = await call.one<Omit<OpenPartnership, 'business'>>`select * from partners where id = ${id}`;
  need(part, 'part_gone');
  const business = await call.one<
    OpenPartnership['business']
  >`select * from plots where building = ${part.building}`;
  need(business, 'part_gone');
  return { ...part, business };
}

/** The rent on a usual day, even if the owner is in debt now. */
export async function rentOf(call: Reading, business: BuiltPlot, pct: number) {
  const owner = await playerOf(call, business.owner);
  const solvent = { ...owner, balance: Math.max(0, owner.balance) };
  const { businesses } = await rentsOf(call, solvent, await empireOf(call, owner), business);
  return ((businesses[0]?.usual ?? 0) * pct) / 100;
}

/** Until it earns rent again, a business can take neither partners nor workers. */
export async function whyClosed(call: Reading, business: BuiltPlot) {
  if (business.damaged_at) return 'damaged';
  if (!isOpen(business, call.now)) return 'still_building';
  const item = itemOn(business);
  const { perks } = await empireOf(call, await playerOf(call, business.owner));
  return item && missingKorl(item, perks.hold) ? 'pays_no_rent' : null;
}

/** Players keep parts for long, so a month of rent counts as the gain. */
const MONTH = 30;

interface RequestedPart {
  /** Undefined for a part that isn't offered yet. */
  id?: number;
  pct: number;
  business: BuiltPlot;
}

function otherPartsOf(call: Reading, player: Player, { id }: RequestedPart) {
  return call.all<Partnership & { since: Date | null }>`select * from partners
    where player = ${player.id} and id is distinct from ${id ?? null}`;
}

/** Players can't be partners of their own business, or twice of another. */
async function whyNever(call: Reading, player: Player, part: RequestedPart) {
  const { owner, building } = part.business;
  if (owner === player.id) return 'own_business';
  const others = await otherPartsOf(call, player, part);
  return others.some((other) => other.building === building) ? 'is_partner' : null;
}

/** A payment for a second part of the same business would be lost. */
async function mayPayForAnother(call: Reading, player: Player, { id, business }: RequestedPart) {
  const orders = await openOrders(call, player, ['offer']);
  if (!orders.length) return false;
  const other = await call.one`select from offers join partners on partners.id = thing
    where offers.id = any(${orders.map(({ listing }) => listing)}) and kind = 'share'
      and building = ${business.building} and partners.id is distinct from ${id ?? null}`;
  return Boolean(other);
}

/** Returns the code of a refusal at any price, or null. */
export async function whyNotPartner(call: Reading, player: Player, part: RequestedPart) {
  const { pct, business } = part;
  const never = await whyNever(call, player, part);
  if (never) return never;
  if (await mayPayForAnother(call, player, part)) return 'is_partner';
  const closed = await whyClosed(call, business);
  if (closed) return closed;
  const others = await otherPartsOf(call, player, part);
  let rent = await rentOf(call, business, pct);
  const owner = await playerOf(call, business.owner);
  const unfair = await whyNotTakeFrom(call, { player, gain: MONTH * rent }, owner);
  if (unfair) return unfair;
  for (const other of others)
    if (other.since) rent += await rentOf(call, (await partOf(call, other.id)).business, other.pct);
  const { level } = await empireOf(call, player);
  return mayOwnParts(rent, level) ? null : 'part_big';
}

/** Pays out the uncollected rent first, as it belongs to the previous partner. Returns what the owner got. */
export async function handOverPart(call: Call, part: OpenPartnership, to: Player, bought?: Price) {
  const refusal = await whyNever(call, to, part);
  if (refusal) throw new Refused(refusal);
  const owner = await playerOf(call, part.business.owner);
  const rent = await payOutRent(call, owner, part.business);
  await call.all`update partners set player = ${to.id}, since = ${call.now}, earned = 0,
    bought_for = ${bought?.price ?? null}, bought_in = ${bought?.currency ?? null} where id = ${part.id}`;
  return rent;
}
