import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Point } from '../../../map/shapes/paint.ts';
import { allCells, lkInside } from './rooms.ts';

/** The number of cells behind a house that it hides. */
const HIDDEN_DEPTH = 5;

export function cellsOfHouse({ w = [] }: HouseDesign): Point[] {
  const { isRoom } = lkInside({ w });
  return allCells().filter(([x, y]) => w.length > 0 && isRoom(x, y));
}

/** Whether a cell of the garden lies within or behind a building on these cells. */
export function isHidden(cells: readonly Point[], x: number, y: number, hides = HIDDEN_DEPTH) {
  return cells.some(([u, v]) => u >= x && v >= y && u - x < hides && v - y < hides);
}
