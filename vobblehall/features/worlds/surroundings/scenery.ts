import { css, litc, type Rgb } from '../../../map/light/colours.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { area, line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import { scatter } from './chance.ts';

const TREES = ['t_round', 'tree', 't_pine', 't_round'] as const;

/** A few trees around (x, y). */
export function drawTrees(surface: Surface, x: number, y: number, h: number, count: number) {
  // The more they are, the further apart they stand.
  const apart = Math.max(1, count / 3);
  const trees = Array.from({ length: count }, (_, index) => ({
    left: x + apart * ((scatter(h, index) % 50) - 25),
    top: y + apart * ((scatter(index, h) % 26) - 13),
    size: Math.round(12 * (0.75 + (scatter(index, index + h) % 40) / 100)) / 12,
    code: TREES[(h + index) % 4] as string,
  }));
  for (const { left, top, size, code } of trees.sort((one, other) => one.top - other.top)) {
    spot(surface, 'rgba(0,24,10,.16)', left + 5, top + 1, 10 * size, 3.6 * size);
    if (spr(surface, code, left, top, size)) continue;
    spot(surface, litc([47, 107, 58], 1), left, top - 14, 9);
  }
}

export function drawBush(surface: Surface, x: number, y: number) {
  if (spr(surface, 't_bush', x, y, 0.9)) return;
  spot(surface, litc([59, 122, 66], 1), x, y - 5, 7);
}

const CROPS: [field: Rgb, furrow: Rgb][] = [
  [
    [201, 180, 88],
    [181, 159, 69],
  ],
  [
    [122, 160, 74],
    [106, 143, 62],
  ],
  [
    [168, 115, 74],
    [148, 97, 64],
  ],
  [
    [156, 191, 90],
    [136, 170, 76],
  ],
];

/** Four fields side by side, together so wide, in the colours of the day. */
export function drawFields(surface: Surface, x: number, y: number, width: number, h: number) {
  const reach = width / 4;
  for (const [index, [dx, dy]] of [
    [0, -0.5],
    [-1, 0],
    [1, 0],
    [0, 0.5],
  ].entries())
    drawField(
      surface,
      x + (dx as number) * reach,
      y + (dy as number) * reach,
      0.96 * reach,
      h + index * (1 + (h % 3)),
    );
}

/** Where its crops thin out, in shares of a field, and how densely each layer of them grows. */
const THINS_OUT = [1.16, 1.1, 1.04, 0.98, 0.92, 0.86, 0.8, 0.74];
const LAYER = 0.13;
/** A square with round corners, from its middle. */
const OUTLINE = Array.from({ length: 28 }, (_, index): Point => {
  const [across, along] = [Math.cos((index * Math.PI) / 14), Math.sin((index * Math.PI) / 14)];
  return [0.5 * Math.sign(across) * Math.abs(across) ** 0.5, 0.5 * Math.sign(along) * Math.abs(along) ** 0.5];
});

/** A furrowed field, `reach` from its middle to its sides. Its crops thin out into the meadow around. */
function drawField(surface: Surface, x: number, y: number, reach: number, h: number) {
  const [field, furrow] = CROPS[h % 4] as [Rgb, Rgb];
  const at = (u: number, v: number): Point => [x + (u - v) * reach, y + ((u + v) * reach) / 2];
  for (const share of THINS_OUT)
    area(surface, css(field, LAYER), ...OUTLINE.map(([u, v]) => at(share * u, share * v)));
  for (let row = -5; row <= 5; row++) {
    const end = Math.abs(row) === 5 ? 0.34 : 0.41;
    line(surface, css(furrow, 0.4), 1.3, at(-end, row / 12), at(end, row / 12));
  }
}
