/** AI players make room when land runs out, so that new players find a place. */

import { buildingRefund } from '../../../records/buildings.ts';
import { land, landInBlock } from '../../../records/land/land-sale.ts';
import { blockOf, LAND } from '../../../records/plots.ts';
import type { Call } from '../../define.ts';
import { landRefund, SCARCE_LAND_SHARE } from '../economy/land.ts';
import { itemOn, type Plot } from '../plots/buildings.ts';
import type { Point } from '../plots/ground.ts';
import { leaveLand } from '../plots/take-down.ts';

/** The lowest share of free land in a neighbourhood. */
const MIN_FREE_SHARE = 0.05;

/** The neighbourhood that needs room the most. */
async function fullestNeighbourhood(call: Call, aiPlayers: string[]) {
  const counts = await call.all<Point & { plots: number; theirs: number }>`
    select 8 * (x / 8) as x, 8 * (y / 8) as y, count(*) as plots,
      count(*) filter (where owner = any(${aiPlayers})) as theirs
    from plots where x < ${LAND} group by 1, 2`;
  const districts = await call.all<{ block: number }>`select block from clans where block is not null`;
  const closed = new Set(districts.map(({ block }) => block));
  const [fullest] = counts
    .filter(({ x, y, theirs }) => theirs && !closed.has(blockOf(x, y)))
    .map(({ x, y, plots }) => ({ x, y, free: 1 - plots / (landInBlock.get(blockOf(x, y)) ?? 1) }))
    .sort((a, b) => a.free - b.free);
  const owned = counts.reduce((sum, { plots }) => sum + plots, 0);
  const isScarce = 1 - owned / land.length < SCARCE_LAND_SHARE;
  return fullest && (isScarce || fullest.free < MIN_FREE_SHARE) ? fullest : undefined;
}

/** The AI player with the fewest plots sells their land there. */
export async function makeRoom(call: Call, aiPlayers: string[]) {
  const short = await fullestNeighbourhood(call, aiPlayers);
  if (!short) return false;
  const leaver = await call.one<{ owner: string }>`select owner from plots where owner = any(${aiPlayers})
    group by owner having bool_or(x / 8 = ${short.x / 8} and y / 8 = ${short.y / 8}) order by count(*), owner limit 1`;
  if (!leaver) return false;
  const sold = await call.all<Plot>`select * from plots
    where owner = ${leaver.owner} and x / 8 = ${short.x / 8} and y / 8 = ${short.y / 8}`;
  const buildings = await leaveLand(call, sold);
  const coins =
    sold.reduce((sum, { paid }) => sum + landRefund(paid), 0) +
    buildings.reduce((sum, building) => sum + buildingRefund(itemOn(building) ?? { cost: 0 }), 0);
  if (coins) await call.pay(leaver.owner, coins, 'moved away');
  await deleteVehicles(call, leaver.owner);
  return true;
}

/** AI players without land don't drive through the city any more. */
export function deleteVehicles(call: Call, aiPlayer: string) {
  return call.all`delete from vehicles where owner = ${aiPlayer}
    and not exists (select from plots where plots.owner = vehicles.owner)`;
}
