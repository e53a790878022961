/** Land on Zare Vurez. */

import { ISLAND } from '../../../records/plots.ts';
import type { IslandPlots } from '../../../records/worlds/island.ts';
import type { Player, Reading } from '../../define.ts';
import { orderedLand } from '../coins/orders.ts';
import type { Point } from '../plots/ground.ts';

export async function islandPlotsOf(
  call: Reading,
  player: Player,
  now: readonly Point[] = [],
): Promise<IslandPlots> {
  const owned = await call.all<Point>`select x, y from plots
    where owner = ${player.id} and x >= ${ISLAND} and deed is null`;
  const ordered = await orderedLand(call, player, now);
  return { owned, ordered: ordered.filter(({ x }) => x >= ISLAND) };
}
