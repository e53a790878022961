import { drawTile } from '../../../map/buildings/buildings.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { hasPicture, spr } from '../../../map/pictures/sprite-drawing.ts';

/** Pictures of the wheel until one cabin has taken the place of the next but one. */
const STEPS = 24;
/** Of a turn in a second. */
const PACE = 0.4 / (2 * Math.PI);
const TURNS = 6;

/** On the funfair's roof a wheel turns behind its name, which is read from every side. */
export function install() {
  drawTile.after('wheel of Ruro Redur', (surface, { item }, sx, sy) => {
    if (item !== 'bullparks') return;
    const step = Math.floor(clockSeconds() * PACE * TURNS * STEPS) % STEPS;
    const wheel = `ruro_wheel_${step}`;
    // It stands still until the city is seen.
    spr(surface, hasPicture(wheel) ? wheel : 'ruro_wheel_0', sx, sy);
    spr(surface, 'ruro_sign', sx, sy);
  });
}
