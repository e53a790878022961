/** Who lives at Korl Lakes, and what they have built there. */

import { costOfHouse, type HouseDesign, piecesIn } from '../../../records/houses/house-design.ts';
import { COINS_PER_DOLLAR } from '../../../records/wallet/payments.ts';
import type { LakesLotState } from '../../../records/worlds/lakes/lakes.ts';
import { LOT_DOLLARS } from '../../../records/worlds/lakes/lakes.ts';
import { type Call, measure, type Player, type Reading } from '../../define.ts';

/** What a lot counts for its owner's level. */
const LOT_WORTH = LOT_DOLLARS * COINS_PER_DOLLAR;

interface Lot extends Required<Omit<LakesLotState, 'mine'>> {
  changed_at: Date;
}

/** A lot where a work may stand that its owner has placed. */
export interface Placed {
  design: HouseDesign | null;
  spent: number;
  work: number | null;
  given: number;
}

/**
 * What a placed work is worth beyond what was spent on the lot: nobody pays for that. Of those that were placed before
 * the city noted it, their walls tell.
 */
export function broughtBy({ design, spent, work, given }: Placed) {
  return work === null || !design ? 0 : Math.max(given, costOfHouse(design) - spent);
}

/** Who has taken everything away has saved an empty design. */
export function isBuilt({ design }: Pick<Lot, 'design'>) {
  return Boolean(design && piecesIn(design).length);
}

export async function ownedLots(call: Reading) {
  const lots = await call.all<
    Omit<Lot, 'placed'> & Placed
  >`select lake_lots.id, handle as owner, design, spent, changed_at,
      work, given, case when design::jsonb <> data - 'bp' then work end as changed
    from lake_lots join players on players.id = owner left join creations on creations.id = work order by id`;
  return lots.map(({ work, given, ...lot }): Lot => {
    const placed = work === null ? null : broughtBy({ ...lot, work, given });
    return { ...lot, design: isBuilt(lot) ? lot.design : null, placed };
  });
}

export async function lotsOf(call: Reading, { id }: Player) {
  const known = await call.one<{
    count: number;
  }>`select count(*) as count from lake_lots where owner = ${id}`;
  return known?.count ?? 0;
}

/** By this name a lot waits for whoever is paying for it. */
export function lotHold(id: number) {
  return `lake lot ${id}`;
}

export async function giveLot(call: Call, owner: string, id: number, built: Pick<Lot, 'design' | 'spent'>) {
  return call.one`insert into lake_lots (id, owner, land, design, spent, changed_at)
    values (${id}, ${owner}, ${LOT_WORTH}, ${built.design && JSON.stringify(built.design)}, ${built.spent}, ${call.now})
    on conflict do nothing returning id`;
}

/** What visitors of the lakes come for: the houses, not the land below them. */
export async function builtAtLakes(call: Reading, { id }: Player) {
  const built = await call.one<{ worth: number }>`select coalesce(sum(spent), 0)::bigint as worth
    from lake_lots where owner = ${id}`;
  return built?.worth ?? 0;
}

export const lakeLots = measure({
  tells: ['maps'],
  look: async (call, me) => ({ maps: Math.min(1, await lotsOf(call, me)) }),
  most: () => 1,
});
