/*
 * Draws a scooter that faces right, with its wheels centred on y 0. Later parts cover earlier
 * ones: the steering column and the wheels come first, then the body hides the lower end of the
 * column, and seat, lights and mirror go on top.
 */
import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid, tubeShape } from '../showroom/solid.ts';
import { painted } from './patterns.ts';
import { drawWheel } from './wheel.ts';

const METAL = '#c3c8d0';

export function drawScooter(surface: Surface, ride: Omit<Ride, 'bg'>) {
  // The body and the front mudguard share this paint, so the pattern runs on from one to the
  // other. Its box starts at y -100, so the leg shield, which rises to -150, stays mostly in `c1`
  // above that.
  const paint = painted(ride, [-150, -100], [300, 90]);
  solid(surface, tubeShape([92, -60], [112, -120], [118, -176], [14, 12]), METAL, { round: 5, gloss: 0.5 });
  solid(surface, tubeShape([122, -178], [104, -190], [78, -186], [10, 13]), '#2a2930', {
    round: 5,
    gloss: 0.5,
  });
  drawWheel(surface, -120, 7);
  drawWheel(surface, 120, 7);
  // Comes after the wheel, to lie over it down to the axle, and before the body, which covers its
  // top.
  solid(surface, tubeShape([96, -66], [116, -40], [120, 0], [14, 9]), METAL, { round: 4, gloss: 0.5 });
  // The rear, the floor for the feet, and the leg shield.
  const body = softShape(
    16,
    [-166, -44],
    [-150, -86],
    [-14, -88],
    [4, -50],
    [66, -48],
    [80, -62],
    [92, -150],
    [118, -150],
    [112, -44],
    [92, -24],
    [-78, -22],
    [-98, -46],
  );
  solid(surface, body, paint, { round: 14, gloss: 0.6 });
  // The middle of this arch lies at about y -43, so it just clears the top of the tyre at -34.
  solid(surface, tubeShape([84, -34], [120, -56], [156, -26], [13, 8]), paint, { round: 7, gloss: 0.5 });
  solid(surface, tubeShape([-128, -94], [-80, -106], [6, -92], [18, 22]), '#33262b', {
    round: 9,
    gloss: 0.4,
  });
  solid(surface, ovalShape([118, -158], [13, 15]), '#fff3bf', { round: 6, gloss: 0.8 });
  solid(surface, boxShape([-172, -74], [13, 17], 5), '#ff3b3b', { round: 4, gloss: 0.7 });
  solid(surface, tubeShape([104, -184], [96, -206], [88, -214], [4, 4]), METAL, { round: 2 });
  solid(surface, ovalShape([84, -220], [13, 10], -0.4), METAL, { round: 5, gloss: 0.7 });
}
