/** Who may own which land on Zare Vurez. */

import { distance } from '../../../records/land/land-sale.ts';
import { ISLAND } from '../../../records/plots.ts';
import { ISLAND_LEVEL, ISLAND_PLOTS } from '../../../records/worlds/island.ts';
import type { Player, Reading } from '../../define.ts';
import { orderedLand } from '../coins/orders.ts';
import type { Point } from '../plots/ground.ts';

export function ownedOnIsland(call: Reading, player: Player) {
  return call.all<Point>`select x, y from plots where owner = ${player.id} and x >= ${ISLAND} and deed is null`;
}

/** With what they have ordered there, beside the plots that they ask for now. */
export async function islandPlotsOf(call: Reading, player: Player, now: readonly Point[] = []) {
  return [
    ...(await ownedOnIsland(call, player)),
    ...(await orderedLand(call, player, now)).filter(({ x }) => x >= ISLAND),
  ];
}

/** The code of what stands between a player with some plots there and more of them. */
export function whyNotOnIsland(points: Point[], own: Point[], { level }: { level: number }) {
  if (level < ISLAND_LEVEL) return 'island_locked';
  if (own.length + points.length > ISLAND_PLOTS) return 'island_full';
  const isBeside = own.some((mine) => points.some((point) => distance(mine, point) <= 1));
  return !own.length || isBeside ? null : 'island_apart';
}
