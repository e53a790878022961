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

/** A furrowed field, `reach` from its middle to its sides. */
function drawField(surface: Surface, x: number, y: number, reach: number, h: number) {
  const [field, furrow] = CROPS[h % 4] as [Rgb, Rgb];
  const at = (u: number, v: number): Point => [x + (u - v) * reach, y + ((u + v - 1) * reach) / 2];
  area(surface, css(furrow, 0.7), at(-0.03, -0.03), at(1.03, -0.03), at(1.03, 1.03), at(-0.03, 1.03));
  area(surface, css(field, 0.7), at(0, 0), at(1, 0), at(1, 1), at(0, 1));
  for (let row = 1; row < 12; row++) line(surface, css(furrow, 0.7), 1.3, at(0, row / 12), at(1, row / 12));
}
