import { HOTEL } from '../../../records/kept-land.ts';
import { addP } from '../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../map/frame/layers.ts';
import { spr } from '../../map/pictures/sprite-drawing.ts';
import { GP } from '../../map/view/projection.ts';
import { isSeen } from '../../map/view/view.ts';
import { lmFind } from '../land/landmarks/registry.ts';

/** From further away nobody could read it. */
const FARTHEST = 0.25;
/** World pixels from the ground to the lamp on the roof. */
const HEIGHT = 190;
/** How many letters are lit, one moment after the other: the name writes itself, blinks and stays for a while. */
const LIT = [1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 9, 0, 9, 9, 9, 9, 9, 9];
const MOMENTS_A_SECOND = 3;

/** The name of the hotel over its roof, in letters that can be read from every side. */
export function install() {
  UPRIGHT.diners.after('neon sign of the hotel', (_surface, view) => {
    const { item, x, y } = HOTEL;
    const [sx, sy] = GP(x, y);
    if (view.zoom < FARTHEST || !isSeen(view, sx, sy - HEIGHT) || !lmFind(item)) return;
    const lit = LIT[Math.floor(view.seconds * MOMENTS_A_SECOND) % LIT.length];
    addP(x, y, (surface) => spr(surface, `${item}_neon_${lit}`, sx, sy), { height: HEIGHT + 20 });
  });
}
