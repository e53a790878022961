import { TH, TW } from '../../../map/plots/grid.ts';
import type { Point } from '../../../map/shapes/paint.ts';

/** The height of a storey in world pixels. Cells are 1.7 m wide. */
export const STOREY = 60;

/** Projects a point of the grid, relative to its back corner. `height` is in pixels above the ground. */
export function at(x: number, y: number, height = 0): Point {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2 - height];
}
