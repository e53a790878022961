/** The player's plots in the main city. Leaves out the beach, the sea and other maps. */
import { needsRoad } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { LAND } from '../../../../records/plots.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { ownPlots } from '../../../map/plots/own-plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { itemOf, onRoad } from '../../land/building-rules.ts';

export function ownLand() {
  return ownPlots().filter(({ x }) => x < LAND);
}

/** Whether the building needs a road. For large buildings, only true on their front plot. */
export function wantsRoad({ item }: PlotTile) {
  return Boolean(item && ZEZO.byCode[item] && needsRoad(itemOf(item)));
}

/** The plots that a building covers. Its record belongs to the one with the largest x and y. */
export function coveredBy(tile: PlotTile): Plot[] {
  const size = sizeOf(tile);
  return Array.from({ length: size * size }, (_, index) => ({
    x: tile.x - (index % size),
    y: tile.y - Math.floor(index / size),
  }));
}

export function hasRoad(tile: PlotTile) {
  return coveredBy(tile).some(({ x, y }) => onRoad(x, y));
}
