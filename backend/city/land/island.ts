/** Who may own which land on Zare Vurez. */

import { distance } from '../../../records/land/land-sale.ts';
import { ISLAND } from '../../../records/plots.ts';
import { ISLAND_LEVEL, ISLAND_PLOTS } from '../../../records/worlds/island.ts';
import type { Player, Reading } from '../../define.ts';
import { orderedLand } from '../coins/orders.ts';
import type { Point } from '../plots/ground.ts';

export interface IslandPlots {
  owned: Point[];
  /** What they may still pay for, beside the plots that they ask for now. */
  ordered: Point[];
}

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

/** The code of what stands between a player with some plots there and more of them. */
export function whyNotOnIsland(
  points: Point[],
  { owned, ordered }: IslandPlots,
  { level }: { level: number },
) {
  if (level < ISLAND_LEVEL) return 'island_locked';
  if (owned.length + ordered.length + points.length > ISLAND_PLOTS) return 'island_full';
  // What is never paid for joins nothing.
  const own = owned.length ? owned : ordered;
  const isBeside = own.some((mine) => points.some((point) => distance(mine, point) <= 1));
  return !own.length || isBeside ? null : 'island_apart';
}
