/** Who may own a part of somebody else's business, and how a part changes hands. */
import { type Call, need, type Player, type Reading, Refused } from '../../define.ts';
import type { BuiltPlot } from '../buildings.ts';
import type { Part } from '../contracts/parts.ts';
import { playerOf } from '../debts.ts';
import { mayOwnParts } from '../economy/markets/partners.ts';
import { empireOf } from '../empire.ts';
import { closeTill, rentsOf } from '../rents.ts';

/** A part, which somebody owns or is invited to take, with its business. */
export interface OpenPart extends Part {
  since: Date | null;
  business: BuiltPlot & { listing: number | null };
}

export async function partOf(call: Reading, id: number): Promise<OpenPart> {
  const part = await call.one<Omit<OpenPart, 'business'>>`select * from partners where id = ${id}`;
  need(part, 'part_gone');
  const business = await call.one<
    OpenPart['business']
  >`select * from plots where building = ${part.building}`;
  need(business, 'part_gone');
  return { ...part, business };
}

/** What a part of a business brings a day, also while its owner is in debt. */
async function rentOf(call: Reading, business: BuiltPlot, pct: number) {
  const owner = await playerOf(call, business.owner);
  const solvent = { ...owner, balance: Math.max(0, owner.balance) };
  const { businesses } = await rentsOf(call, solvent, await empireOf(call, owner), business);
  return ((businesses[0]?.rent ?? 0) * pct) / 100;
}

/** Why a player can't have a part, beside its price. One that is still to be offered has no number yet. */
export async function whyNotPartner(
  call: Reading,
  player: Player,
  { id, pct, business }: { id?: number; pct: number; business: BuiltPlot },
) {
  if (business.owner === player.id) return 'own_business';
  if (business.damaged_at) return 'damaged';
  const others = await call.all<Part & { since: Date | null }>`select * from partners
    where player = ${player.id} and id is distinct from ${id ?? null}`;
  if (others.some(({ building }) => building === business.building)) return 'is_partner';
  let rent = await rentOf(call, business, pct);
  for (const other of others)
    if (other.since) rent += await rentOf(call, (await partOf(call, other.id)).business, other.pct);
  const { level } = await empireOf(call, player);
  return mayOwnParts(rent, level) ? null : 'part_big';
}

/** Makes a player the partner: the one who was invited, or who buys the part from the last one. */
export async function handOverPart(call: Call, part: OpenPart, to: Player) {
  const refusal = await whyNotPartner(call, to, part);
  if (refusal) throw new Refused(refusal);
  // What has waited until now is for those who own it now.
  const owner = await playerOf(call, part.business.owner);
  await closeTill(call, owner, part.business, await empireOf(call, owner));
  await call.all`update partners set player = ${to.id}, since = ${call.now}, earned = 0 where id = ${part.id}`;
}
