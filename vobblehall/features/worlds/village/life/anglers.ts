import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { litc } from '../../../../map/light/colours.ts';
import { line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { person } from '../../../../map/street-life/person.ts';
import { facingOf, moverAt, onLake, vP } from '../places.ts';

/** The direction of each angler from the middle of the lake, in radians. */
const PLACES = [0.5, 1.9, 3.35, 5.3];
/** The height of the hand and of the rod's tip, in world pixels. */
const HAND_HEIGHT = 8;
const TIP_HEIGHT = 21;

export function anglers(seconds: number): Moving[] {
  return PLACES.map((angle, index) => {
    const [u, v] = onLake(1.1, angle);
    const [floatX, floatY] = vP(...onLake(0.8, angle));
    const facing = facingOf(-Math.cos(angle), -Math.sin(angle));
    const bob = 1.2 * Math.sin(1.7 * seconds + 2 * index);
    const draw = (surface: Surface, x: number, y: number) => {
      person(surface, x, y, { key: `angler ${index}`, facing, ph: 0, colour: '#2fbf71' });
      const tipX = x + 0.4 * (floatX - x);
      line(
        surface,
        litc([120, 78, 40], 1),
        0.9,
        [x + 0.06 * (floatX - x), y - HAND_HEIGHT],
        [tipX, y - TIP_HEIGHT],
      );
      line(surface, 'rgba(255,255,255,.55)', 0.4, [tipX, y - TIP_HEIGHT], [floatX, floatY + bob]);
      spot(surface, 'rgba(255,255,255,.3)', floatX, floatY + 1, 4 + bob, 1.6);
      spot(surface, '#e84142', floatX, floatY + bob, 1.3);
    };
    return moverAt([u, v], draw, { nearer: 0.25, height: 90 });
  });
}
