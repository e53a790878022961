import { litc } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { area, type Point, type Surface } from '../../../map/shapes/paint.ts';

/** The height, width and colour of each ridge, from back to front. */
const HILLS = [
  [240, 560, [158, 212, 128]],
  [180, 430, [140, 204, 98]],
  [120, 330, [126, 194, 76]],
] as const;

/** Draws green hills behind a map. `foot` is the y position of its farthest corner. */
export function drawHills(surface: Surface, foot: number, left: number, right: number) {
  if (CUR.w === 'snow') return;
  for (const [ridge, [height, width, colour]] of HILLS.entries()) {
    const base = foot - 90 + 50 * ridge;
    const line: Point[] = [];
    for (let x = Math.floor((left - 40) / 20) * 20; x <= right + 40; x += 20) {
      const rise = 0.6 + 0.26 * Math.sin(x / width + 2 * ridge) + 0.14 * Math.sin((2.7 * x) / width + ridge);
      line.push([x, base - height * rise]);
    }
    const slope = surface.createLinearGradient(0, base - height, 0, base + 60);
    slope.addColorStop(0, litc(colour, 1));
    slope.addColorStop(0.5, litc(colour, 0.94, 0.6));
    slope.addColorStop(1, litc(colour, 0.9, 0));
    area(surface, slope, [left - 40, base + 60], ...line, [right + 40, base + 60]);
  }
}
