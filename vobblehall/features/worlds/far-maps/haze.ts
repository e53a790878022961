import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { objectAt, xP } from './places.ts';

/** Where the haze begins and ends, in world pixels across the screen. Half as far vertically. */
const [NEAR, FAR] = [1500, 4300];
/** In front of everything on the map. */
const FRONT_DEPTH = 1e4;
const MIDDLE = [18, 18] as const;

/** Draws haze over the land around a map, so that the map stands out. */
export function haze(colour: (alpha: number) => string): StaticObject {
  const [x, y] = xP(...MIDDLE);
  const draw = (surface: Surface) => {
    const { a, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const [left, top, right, bottom] = [-e / a - x, -f / a - y, (width - e) / a - x, (height - f) / a - y];
    const reach = Math.hypot(Math.max(-left, right), 2 * Math.max(-top, bottom));
    if (reach < NEAR) return;
    surface.save();
    surface.translate(x, y);
    surface.scale(1, 0.5);
    const air = surface.createRadialGradient(0, 0, NEAR, 0, 0, FAR);
    for (const [share, alpha] of [
      [0, 0],
      [0.35, 0.4],
      [1, 0.94],
    ] as const)
      air.addColorStop(share, colour(alpha));
    surface.fillStyle = air;
    surface.fillRect(left, 2 * top, right - left, 2 * (bottom - top));
    surface.restore();
  };
  return { ...objectAt(MIDDLE, draw, { wide: 1e5, tall: 1e5 }), depth: FRONT_DEPTH };
}
