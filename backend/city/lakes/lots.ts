import { costOfHouse, type HouseDesign, piecesIn } from '../../../records/houses/house-design.ts';
import { COINS_PER_DOLLAR } from '../../../records/wallet/payments.ts';
import type { LakesLotState } from '../../../records/worlds/lakes/lakes.ts';
import { LOT_DOLLARS } from '../../../records/worlds/lakes/lakes.ts';
import { type Call, measure, type Player, type Reading } from '../../define.ts';

const LOT_WORTH = LOT_DOLLARS * COINS_PER_DOLLAR;

interface Lot extends Required<Omit<LakesLotState, 'mine'>> {
  changed_at: Date;
}

/** A lot on which a placed work may stand. */
export interface LotContent {
  design: HouseDesign | null;
  spent: number;
  work: number | null;
  given: number;
}

/** The worth that came with a placed work. Its owner doesn't pay for that part when changing the house. */
export function worthOfPlacedWork({ design, spent, work, given }: LotContent) {
  return work === null || !design ? 0 : Math.max(given, costOfHouse(design) - spent);
}

/** Removing everything leaves an empty design. */
export function isBuilt({ design }: Pick<Lot, 'design'>) {
  return Boolean(design && piecesIn(design).length);
}

export async function ownedLots(call: Reading) {
  const lots = await call.all<
    Omit<Lot, 'placed'> & LotContent
  >`select lake_lots.id, handle as owner, design, spent, changed_at,
      work, given, case when design::jsonb <> data - 'bp' then work end as changed
    from lake_lots join players on players.id = owner left join creations on creations.id = work order by id`;
  return lots.map(({ work, given, ...lot }): Lot => {
    const placed = work === null ? null : worthOfPlacedWork({ ...lot, work, given });
    return { ...lot, design: isBuilt(lot) ? lot.design : null, placed };
  });
}

export async function lotsOf(call: Reading, { id }: Player) {
  const owned = await call.one<{
    count: number;
  }>`select count(*) as count from lake_lots where owner = ${id}`;
  return owned?.count ?? 0;
}

/** The key for reserving a lot during a payment. */
export function reservationKey(id: number) {
  return `lake lot ${id}`;
}

export async function giveLot(call: Call, owner: string, id: number, built: Pick<Lot, 'design' | 'spent'>) {
  return call.one`insert into lake_lots (id, owner, land, design, spent, changed_at)
    values (${id}, ${owner}, ${LOT_WORTH}, ${built.design && JSON.stringify(built.design)}, ${built.spent}, ${call.now})
    on conflict do nothing returning id`;
}

/** Only the houses, as visitors don't pay for the land. */
export async function builtAtLakes(call: Reading, { id }: Player) {
  const built = await call.one<{ worth: number }>`select coalesce(sum(spent), 0)::bigint as worth
    from lake_lots where owner = ${id}`;
  return built?.worth ?? 0;
}

export const lakeLots = measure({
  stateEvents: ['maps'],
  readProgress: async (call, me) => ({ maps: Math.min(1, await lotsOf(call, me)) }),
  most: () => 1,
});
