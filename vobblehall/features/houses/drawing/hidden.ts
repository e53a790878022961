import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Point } from '../../../map/shapes/paint.ts';
import { allCells, lkInside } from './rooms.ts';

/** So many cells behind a house nobody sees what is there. */
const HIDES = 5;

/** The cells that a house covers. */
export function cellsOfHouse({ w = [] }: HouseDesign): Point[] {
  const { isRoom } = lkInside({ w });
  return allCells().filter(([x, y]) => w.length > 0 && isRoom(x, y));
}

/** Whether something in the garden is behind what stands on these cells, such as the house, or within. */
export function isHidden(cells: readonly Point[], x: number, y: number, hides = HIDES) {
  return cells.some(([u, v]) => u >= x && v >= y && u - x < hides && v - y < hides);
}
