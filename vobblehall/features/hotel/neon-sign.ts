import { HOTEL } from '../../../records/reserved-land.ts';
import { isHidden } from '../../map/buildings/occlusion.ts';
import { addP, isClose } from '../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../map/frame/layers.ts';
import { spr } from '../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../map/shapes/paint.ts';
import { GP } from '../../map/view/projection.ts';
import { isVisible, type View } from '../../map/view/view.ts';
import { lmFind } from '../land/landmarks/registry.ts';

/** The zoom from which the letters are legible. */
const MIN_ZOOM = 0.25;
/** Heights above the ground, in world pixels. */
const LETTERS = 150;
const LAMP = 200;
/** Letters lit in each step: the name writes itself, blinks twice and stays lit. */
const LIT = [1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 9, 0, 9, 9, 9, 9, 9, 9];
const STEPS_PER_SECOND = 3;

/** Draws the hotel's name above its roof. It faces the viewer from every side. */
export function install() {
  const { x, y } = HOTEL;
  UPRIGHT.diners.after('neon sign of the hotel', (_surface, view) => {
    if (isClose(view) && isInSight(view)) addP(x, y, (onto) => drawNeon(onto, view), { height: LAMP });
  });
  // When zoomed out, the sign is only hidden as a whole: finding the hidden parts would take longer than drawing the
  // city.
  UPRIGHT.cloudShadows.after('neon sign of the hotel', (surface, view) => {
    if (!isClose(view) && isInSight(view) && !isHidden(x, y, LETTERS)) drawNeon(surface, view);
  });
}

function isInSight(view: View) {
  const [x, y] = GP(HOTEL.x, HOTEL.y);
  return view.zoom >= MIN_ZOOM && isVisible(view, x, y - LETTERS) && Boolean(lmFind(HOTEL.item));
}

function drawNeon(surface: Surface, { seconds }: View) {
  const lit = LIT[Math.floor(seconds * STEPS_PER_SECOND) % LIT.length];
  spr(surface, `${HOTEL.item}_neon_${lit}`, ...GP(HOTEL.x, HOTEL.y));
}
