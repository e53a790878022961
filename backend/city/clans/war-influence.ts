/** Buildings around Downtown count for the clan that their owner was in at the time. */
import { LAND, WAR } from '../../../records/plots.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { influence } from '../economy/war.ts';
import { type BuiltPlot, itemOn } from '../plots/buildings.ts';

export interface Influence {
  block: number;
  clan: number;
  influence: number;
}

/** Counts each building from the day that its owner joined the clan. Leaves out AI players. */
export async function influenceBetween(
  call: Reading,
  began: Date,
  until: Date,
  player: string | null = null,
) {
  const buildings = await call.all<BuiltPlot & { block: number; clan: number; since: Date | null }>`
    select * from (
      select plots.*, x / 8 + 9 * (y / 8) as block, clan, greatest(stands_since, clan_since) as since
      from plots join players on players.id = owner
      where account is not null and not is_bot and clan is not null and item is not null and x < ${LAND}
        and (${player}::text is null or owner = ${player})
    ) built where block = any(${WAR}) order by clan, block`;
  return buildings.flatMap((building): Influence[] => {
    const { block, clan, upg, since } = building;
    const item = itemOn(building);
    const minutes = (until.getTime() - Math.max(began.getTime(), since?.getTime() ?? 0)) / 60_000;
    return item && minutes > 0
      ? [{ block, clan, influence: influence(buildingWorth(item, upg), minutes) }]
      : [];
  });
}

/** A clan keeps the influence of members who leave. Last week may not be closed yet. */
export async function keepInfluence(call: Call, { id }: Pick<Player, 'id'>) {
  const current = startOfWeek(call.now).getTime();
  for (const began of [new Date(current - WEEK), new Date(current)]) {
    const until = new Date(Math.min(call.now.getTime(), began.getTime() + WEEK));
    const built = await influenceBetween(call, began, until, id);
    await call.insert(
      'war_left',
      built.map((part) => ({ ...part, week: dateOf(began) })),
    );
  }
  await call.all`delete from war_left where week < ${dateOf(new Date(current - WEEK))}`;
}

export function influenceLeft(call: Reading, began: Date) {
  return call.all<Influence>`select block, clan, influence from war_left where week = ${dateOf(began)}`;
}
