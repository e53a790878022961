import { adjacentPlots } from '../../../records/land/land-sale.ts';
import { isRoad, plotKey } from '../../../records/plots.ts';

export { worthOfLand } from '../../../records/land/land-price.ts';

export interface Point {
  x: number;
  y: number;
}

export function keyOf({ x, y }: Point) {
  return plotKey(x, y);
}

/** Whether a street or a player's road runs next to one of the plots. */
export function isBesideStreet(points: Point[], roads: { has(key: string): boolean }) {
  return points.flatMap(adjacentPlots).some((side) => isRoad(side.x, side.y) || roads.has(keyOf(side)));
}

/** The plots of a large building. The first one holds its code, and has the largest x and y. */
export function squareBehind({ x, y }: Point, size: number): Point[] {
  return Array.from({ length: size * size }, (_, index) => ({
    x: x - (index % size),
    y: y - Math.floor(index / size),
  }));
}

/** The same, from the corner with the smallest x and y. */
export function squareFrom({ x, y }: Point, size: number) {
  return squareBehind({ x: x + size - 1, y: y + size - 1 }, size);
}
