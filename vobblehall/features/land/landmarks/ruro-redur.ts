import { drawTile } from '../../../map/buildings/buildings.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { hasPicture, spr } from '../../../map/pictures/sprite-drawing.ts';

/** The number of frames. After them, each cabin has moved two places, and the animation repeats. */
const STEPS = 24;
/** In rotations a second. */
const ROTATIONS_PER_SECOND = 0.4 / (2 * Math.PI);
const TURNS = 6;

/** Draws the wheel on the funfair's roof, with its name in front. */
export function install() {
  drawTile.after('wheel of Ruro Redur', (surface, { item }, sx, sy) => {
    if (item !== 'bullparks') return;
    const step = Math.floor(clockSeconds() * ROTATIONS_PER_SECOND * TURNS * STEPS) % STEPS;
    const wheel = `ruro_wheel_${step}`;
    // The other frames are loaded after the first view.
    spr(surface, hasPicture(wheel) ? wheel : 'ruro_wheel_0', sx, sy);
    spr(surface, 'ruro_sign', sx, sy);
  });
}
