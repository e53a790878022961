import { type FarMap, XO, type XSpot, XWORLD } from '../../../../records/worlds/far-maps/layout.ts';
import { showPlot } from '../../land/show-plot.ts';
import { middleOf, plotOf } from './buildings.ts';
import { xFree } from './state.ts';

export function showSpot(map: FarMap, spot: XSpot) {
  const [u, v] = middleOf(spot);
  const middle = { x: XO + u, y: XO + v };
  showPlot(plotOf(spot), { zoom: 1, middle, world: XWORLD[map] });
}

/** Returns a function that shows a free lot or spot, or undefined if all are taken. */
export function showFreeAction(map: FarMap, landmark?: string) {
  const [spot] = xFree(map, landmark);
  return spot && (() => showSpot(map, spot));
}
