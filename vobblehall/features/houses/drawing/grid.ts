import { TH, TW } from '../../../map/plots/grid.ts';
import type { Point } from '../../../map/shapes/paint.ts';

/** Of a storey, in world pixels: cells are 1.7 m wide. */
export const STOREY = 60;

/** Where a corner of the grid is seen from the corner farthest away, some pixels above the ground. */
export function at(x: number, y: number, height = 0): Point {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2 - height];
}
