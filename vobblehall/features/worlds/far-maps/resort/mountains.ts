import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { litc } from '../../../../map/light/colours.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { area, type Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { objectAt, xP } from '../places.ts';

const RANGES = 5;
/** The distance between two mountains and between two ranges, in cells across the screen and up. */
const [APART, BEHIND] = [17, 13];
/** Mountains on each side of the map. */
const MOUNTAINS_PER_SIDE = 7;
/** Few sizes, as each needs a large picture of its own. */
const SIZES = [2.7, 3.3];
/** Behind everything on the map. */
const BACK_DEPTH = -1000;

/** Mountain ranges along both far edges of the map, with haze between them. */
export function mountains(): StaticObject[] {
  return Array.from({ length: RANGES }, (_, range) => [
    ...Array.from({ length: 2 * MOUNTAINS_PER_SIDE + 1 }, (_, index) =>
      mountain(range, index - MOUNTAINS_PER_SIDE),
    ),
    haze(range),
  ]).flat();
}

/** Ranges follow the edges of the map down to its corners. */
function placeOf(range: number, across: number): Cell {
  const down = Math.max(0, Math.min(Math.abs(across), 48) - 12) - 9 - BEHIND * range;
  return [(down + across) / 2, (down - across) / 2];
}

function mountain(range: number, index: number): StaticObject {
  const h = hsh(index + 40, range + 3);
  const size = SIZES[h % SIZES.length] as number;
  const draw = (surface: Surface, x: number, y: number) => {
    if (spr(surface, `snow_peak_${(index + 2 * range + 30) % 3}`, x, y, size)) return;
    area(surface, litc([214, 226, 244], 1), [x - 170 * size, y], [x, y - 180 * size], [x + 170 * size, y]);
  };
  const [u, v] = placeOf(range, APART * (index + (range % 2) / 2) + ((h % 9) - 4));
  const mountain = objectAt([u, v], draw, { wide: 180 * size, tall: 250 * size });
  return { ...mountain, depth: BACK_DEPTH - 10 * range + (u + v) / 100 };
}

/** Covers a range and everything behind it, down to the feet of the range in front. */
function haze(range: number): StaticObject {
  const feet = [-300, -48, -12, 12, 48, 300].map((across) => xP(...placeOf(range - 1, across)));
  const lowest = Math.max(...feet.map(([, y]) => y));
  const draw = (surface: Surface) => {
    const { d, f } = surface.getTransform();
    if (-f / d > lowest) return;
    area(surface, litc([212, 228, 248], 1, 0.2), [9600, -9999], [-9600, -9999], ...feet);
  };
  return { ...objectAt([0, 0], draw, { wide: 1e5, tall: 1e5 }), depth: BACK_DEPTH - 10 * range + 5 };
}
