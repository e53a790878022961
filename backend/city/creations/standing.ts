/** Players' works on the maps. They belong to the player whose wallet holds the token. */
import type { WorkKind } from '../../../records/creations/creation.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { pictureAt } from '../furnishing/nft-studio/editions.ts';
import type { BuiltPlot } from '../plots/buildings.ts';
import { takeDown } from '../plots/take-down.ts';

export interface OwnWork {
  id: number;
  kind: WorkKind;
  data: Record<string, unknown>;
  made_at: Date;
}

export async function ownWork(call: Reading, { id: player }: Player, id: number) {
  const work = await call.one<OwnWork>`select creations.id, kind, data, made_at from creations
    join tokens on contract = 'creations' and tokens.token = creations.token
    join wallets on address = holder
    where creations.id = ${id} and player = ${player}`;
  need(work, 'not_owner');
  return work;
}

export async function needOwnWorks(call: Reading, { id: player }: Player, works: readonly number[]) {
  if (!works.length) return;
  const own = await call.all<{ id: number }>`select creations.id from creations
    join tokens on contract = 'creations' and tokens.token = creations.token
    join wallets on address = holder
    where player = ${player}
      and creations.id in (select value::bigint from json_array_elements_text(${JSON.stringify(works)}))`;
  need(own.length === new Set(works).size, 'not_owner');
}

/** Only includes works that the players still own. */
export async function picturesShown(call: Reading, shown: { owner: string | null; works: number[] }[]) {
  const all = shown.flatMap(({ works }) => works);
  if (!all.length) return {};
  const owned = await call.all<{
    id: number;
    picture: string;
    handle: string;
  }>`select creations.id, picture, handle
    from creations join tokens on contract = 'creations' and tokens.token = creations.token
      join wallets on address = holder join players on players.id = player
    where creations.id in (select value::bigint from json_array_elements_text(${JSON.stringify(all)}))`;
  const isShown = ({ id, handle }: (typeof owned)[number]) =>
    shown.some(({ owner, works }) => owner === handle && works.includes(id));
  return Object.fromEntries(owned.filter(isShown).map(({ id, picture }) => [id, pictureAt(picture)]));
}

/** Removes a work from the maps, and restores what its owner had there before. */
export async function removeWork(call: Call, work: number) {
  const building = await call.one<BuiltPlot>`select * from plots where design ->> 'cr' = ${String(work)}`;
  if (building) await takeDown(call, building);
  await call.all`update village_homes set work = null where work = ${work}`;
  await call.all`update lake_lots set design = own_design, own_design = null, work = null, given = 0, changed_at = ${call.now}
    where work = ${work}`;
}

/** Removes works that have a new owner. The land stays with the old one. */
export async function settleWorks(call: Call, tokens: number[]) {
  const sold = await call.all<{ id: number }>`select creations.id from creations
    cross join lateral (
      select owner from plots where design ->> 'cr' = creations.id::text
      union all select owner from village_homes where work = creations.id
      union all select owner from lake_lots where work = creations.id
    ) stands
    left join tokens on contract = 'creations' and tokens.token = creations.token
    left join wallets on address = holder
    where creations.token = any(${tokens}) and player is distinct from stands.owner order by creations.id`;
  for (const { id } of sold) await removeWork(call, id);
}
