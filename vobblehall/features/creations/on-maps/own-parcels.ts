import type { PlotTile } from '../../../../records/city.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { isFixed, onRoad } from '../../land/building-rules.ts';
import { offsetsIn, type Parcel } from '../../land/parcels/parcel-plots.ts';

/** Returns a parcel of the player's empty plots that contains this one. Prefers parcels beside a road. */
export function ownParcel({ x, y }: Plot, n: number): Parcel | undefined {
  const parcels = offsetsIn(n)
    .map(([dx, dy]) => ({ x: x - dx, y: y - dy, n }))
    .filter((parcel) => plotsIn(parcel).every((plot) => isOpen(tileAt(plot.x, plot.y))));
  return parcels.find(touchesRoad) ?? parcels[0];
}

/** Returns such a parcel anywhere. Prefers the map that is shown, and parcels beside a road. */
export function anyParcel(sizes: readonly number[]) {
  const isHere = ({ x }: Plot) => x >= 100 === (ZEZO.world === 1);
  const open = Object.values(ZEZO.map)
    .filter(isOpen)
    .sort((one, other) => Number(isHere(other)) - Number(isHere(one)));
  for (const n of sizes) {
    const parcels = open.flatMap((plot) => ownParcel(plot, n) ?? []);
    const [first] = parcels;
    if (!first) continue;
    const onSameMap = parcels.filter((parcel) => isHere(parcel) === isHere(first));
    return onSameMap.find(touchesRoad) ?? first;
  }
  return undefined;
}

export function touchesRoad(parcel: Parcel) {
  return plotsIn(parcel).some(({ x, y }) => onRoad(x, y));
}

function plotsIn({ x, y, n }: Parcel) {
  return offsetsIn(n).map(([dx, dy]) => ({ x: x + dx, y: y + dy }));
}

function isOpen(tile: PlotTile | null): tile is PlotTile {
  return v3Mine(tile) && !tile?.item && !isFixed(tile as PlotTile);
}
