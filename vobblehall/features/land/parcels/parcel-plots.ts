import { blockOf, isLand, sbKey } from '../../../../records/plots.ts';
import { isReserved } from '../../../../records/reserved-land.ts';
import { isPlaza, tileAt } from '../../../map/plots/grid.ts';
import type { Plot } from '../../../map/state.ts';

/** The corner with the smallest x and y, and the number of plots along each side. */
export type Parcel = Plot & { n: number };

/** The offsets of all plots in a parcel from its corner. */
export function offsetsIn(n: number) {
  return Array.from({ length: n * n }, (_, index) => [Math.floor(index / n), index % n] as const);
}

/** The plots that are sold with a parcel. The city keeps its own. */
export function parcelPlots({ x, y, n }: Parcel) {
  return offsetsIn(n).filter(([dx, dy]) => isFree(x + dx, y + dy));
}

/** Returns a parcel of free land around a plot, within one block. Prefers one without land of the city. */
export function parcelAt({ x, y }: Plot, n: number): Parcel | undefined {
  const block = blockAt(x, y);
  const isInBlock = (parcel: Parcel) =>
    blockAt(parcel.x, parcel.y) === block && blockAt(parcel.x + n - 1, parcel.y + n - 1) === block;
  const parcels = offsetsIn(n)
    .map(([dx, dy]) => ({ x: x - dx, y: y - dy, n }))
    .filter(isInBlock);
  const withAll = (fits: (x: number, y: number) => boolean) =>
    parcels.find((parcel) => offsetsIn(n).every(([dx, dy]) => fits(parcel.x + dx, parcel.y + dy)));
  return withAll(isFree) ?? withAll((px, py) => isFree(px, py) || isCityLand(px, py));
}

function blockAt(x: number, y: number) {
  return sbKey(x, y) ?? blockOf(x, y);
}

export function isFree(x: number, y: number) {
  return isLand(x, y) && !tileAt(x, y) && !isCityLand(x, y);
}

/** The plazas of Downtown and of clans, and reserved land. */
function isCityLand(x: number, y: number) {
  return isLand(x, y) && !tileAt(x, y) && (isPlaza(x, y) || isReserved(x, y));
}
