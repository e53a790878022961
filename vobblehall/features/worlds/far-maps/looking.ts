import { type FarMap, XO, type XSpot, XWORLD } from '../../../../records/worlds/far-maps/layout.ts';
import { showPlot } from '../../land/show-plot.ts';
import { middleOf, plotOf } from './buildings.ts';
import { xFree } from './state.ts';

/** Goes to a lot or a spot, and shows its card. */
export function showSpot(map: FarMap, spot: XSpot) {
  const [u, v] = middleOf(spot);
  const middle = { x: XO + u, y: XO + v };
  showPlot(plotOf(spot), { zoom: 1, middle, world: XWORLD[map] });
}

/** The way to a place where something can be built; none when all are taken. */
export function wayToFree(map: FarMap, landmark?: string) {
  const [spot] = xFree(map, landmark);
  return spot && (() => showSpot(map, spot));
}
