import type { PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../state.ts';

/** The price of the building on a plot, without upgrades. Designed houses have their own. */
export function buildingCost(tile: PlotTile | undefined) {
  return tile?.custom_cost ?? ZEZO.byCode[tile?.item ?? '']?.cost ?? 0;
}
