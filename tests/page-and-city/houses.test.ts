import { suitsZone } from '../../records/buildings.ts';
import type { HouseDesign } from '../../records/houses/house-design.ts';
import { FLOORS, ROOFS, WALLS } from '../../records/houses/painted-houses.ts';
import { townHouseCost } from '../../records/houses/town-houses.ts';
import { ISLAND } from '../../records/plots.ts';
import { bigSquare } from '../../vobblehall/features/building/big-buildings.ts';
import { whyNotBuilt, whyNotOn } from '../../vobblehall/features/building/house-designer/drawing-window.ts';
import { whyNotOn as whyNotOnSquare } from '../../vobblehall/features/houses/town/building.ts';
import { isFixed } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { compare } from './compare.ts';
import { at } from './state.ts';

/** Walls around a tiled floor. */
const HOUSE: HouseDesign = {
  w: [
    [1, 1, 'h'],
    [1, 2, 'h'],
    [1, 1, 'v'],
    [2, 1, 'v'],
  ],
  f: [1, 2, 3, 4].map((x) => [x, 1, 'f_wood']),
};

compare({
  empire_build_custom({ plot, one }) {
    if (plot.item || plot.x >= ISLAND) return;
    const g = 'r'.repeat(one([3, 4, 30])).padEnd(64, one(['.', 'p']));
    const design = { g, f: one(FLOORS), w: one(WALLS), r: one(ROOFS) };
    const closed = isFixed(plot) || whyNotOn(plot) || whyNotBuilt({ ...design, plot });
    return [closed, { ...at(plot), p_design: design, p_seen: {} }];
  },

  empire_build_house3d({ plot }) {
    if (plot.item || !suitsZone({ zone: 'green' }, plot.x, plot.y)) return;
    const square = bigSquare(plot.x, plot.y, 2, plot.handle);
    const closed = !square || whyNotOnSquare(square, plot) || whyNotPay(townHouseCost(HOUSE));
    return [closed, { ...at(square ?? plot), p_design: HOUSE, p_seen: {} }];
  },
});
