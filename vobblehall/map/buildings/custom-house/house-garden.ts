import { litc, type Rgb } from '../../light/colours.ts';
import { CUR } from '../../light/light.ts';
import { line, type Surface, spot } from '../../shapes/paint.ts';
import { at, face, type Plan } from './house-cells.ts';

const FLOWERS: Rgb[] = [
  [255, 116, 150],
  [255, 214, 92],
  [250, 246, 240],
];

function cell(surface: Surface, colour: string, column: number, row: number) {
  const [u, v] = [column + 1, row + 1];
  face(surface, colour, at(column, row), at(u, row), at(u, v), at(column, v));
}

export function drawGarden(surface: Surface, column: number, row: number) {
  cell(surface, litc(CUR.w === 'snow' ? [236, 242, 250] : [116, 192, 69], 1), column, row);
  const [x, y] = at(column + 0.5, row + 0.5);
  if ((3 * column + row) % 3 === 0) {
    spot(surface, litc([40, 98, 44], 1, 0.5), x + 0.4, y + 0.4, 2.4, 1.2);
    spot(surface, litc([58, 138, 58], 1), x, y - 1.4, 2.2, 1.9);
    spot(surface, litc([104, 178, 74], 1), x - 0.5, y - 2, 1.2, 0.9);
    return;
  }
  const colour = FLOWERS[(column + row) % FLOWERS.length];
  if ((column + 2 * row) % 3 || !colour) return;
  for (const [right, down] of [
    [-1.3, 0],
    [0, -0.6],
    [0.2, 0.7],
    [1.4, 0],
  ] as const)
    spot(surface, litc(colour, 1), x + right, y + down, 0.45);
}

export function drawPool(surface: Surface, plan: Plan, column: number, row: number) {
  const isLit = CUR.night > 0.4;
  cell(surface, isLit ? 'rgba(60,200,255,1)' : litc([74, 192, 240], 1), column, row);
  const ripple = isLit ? 'rgba(210,246,255,.8)' : 'rgba(255,255,255,.55)';
  const shift = ((column + 2 * row) % 3) / 5;
  line(surface, ripple, 0.3, at(column + 0.2 + shift, row + 0.5), at(column + 0.6 + shift, row + 0.5));
  const [u, v] = [column + 1, row + 1];
  const edges = [
    [plan(column, row - 1), at(column, row), at(u, row)],
    [plan(column - 1, row), at(column, row), at(column, v)],
    [plan(column, v), at(column, v), at(u, v)],
    [plan(u, row), at(u, row), at(u, v)],
  ] as const;
  for (const [neighbour, from, to] of edges)
    if (neighbour !== 'p') line(surface, litc([250, 246, 236], 1), 0.9, from, to);
}
