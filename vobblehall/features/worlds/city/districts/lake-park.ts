import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { mLP } from '../plot-drawing.ts';
import { mBoat } from '../water/boat.ts';
import { distanceToLake, ISLAND, MIDDLE } from '../water/lake.ts';

type Thing = readonly [code: string, x: number, y: number, scale: number];

/** In plots from the middle of the park. */
const THINGS: readonly Thing[] = [
  ['t_round', ...ISLAND, 1.1],
  ['d_gazebo', -2.7, 2.6, 0.9],
  ['fountain', 2.75, -2.75, 0.8],
  ['d_playground', 2.8, 2.75, 0.8],
  ['d_bench', -2.75, -2.7, 0.7],
  ['d_foodcart', 0.55, 3, 0.7],
  ['flowers', 3, 0.6, 0.6],
  ['flowers', -3, -0.7, 0.6],
];
const BOATS = [
  [0.2, 1.35],
  [0.75, 1.2],
  [1.2, 0.5],
] as const;
/** Distances without trees, in plots: from objects, paths and the lake. */
const OBJECT_CLEARANCE = 0.8;
const PATH_CLEARANCE = 0.28;
const LAKE_CLEARANCE = 0.72;

export function drawParkPlot(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const [left, top] = [x - MIDDLE, y - MIDDLE];
  const isHere = (dx: number, dy: number) => Math.round(dx) === left && Math.round(dy) === top;
  for (const [index, [dx, dy]] of BOATS.entries())
    if (isHere(dx, dy)) mBoat(surface, ...mLP(sx, sy, dx - left, dy - top), index);
  for (const [code, dx, dy, scale] of THINGS)
    if (isHere(dx, dy)) spr(surface, code, ...mLP(sx, sy, dx - left, dy - top), scale);
  for (let grown = 0; grown < 5; grown++) {
    const [u, v] = [(hsh(9 * x + grown, y) % 90) / 100 - 0.45, (hsh(x, 9 * y + grown) % 90) / 100 - 0.45];
    if (!isMeadow(left + u, top + v)) continue;
    const h = hsh(x + grown, y + 3 * grown);
    tree(surface, ...mLP(sx, sy, u, v), h % 5 ? (h % 3 === 1 ? 2 : 0) : 1, 0.62 + (h % 34) / 100);
  }
}

function isMeadow(dx: number, dy: number) {
  const isWay = Math.min(Math.abs(dx), Math.abs(dy)) < PATH_CLEARANCE;
  const isTaken = THINGS.some(([, x, y]) => Math.hypot(dx - x, dy - y) < OBJECT_CLEARANCE);
  return !isWay && !isTaken && distanceToLake(MIDDLE + dx, MIDDLE + dy) > LAKE_CLEARANCE;
}
