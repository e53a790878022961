/** The ground as the city sells it: plots, what lies beside them, and what land is worth. */
import { isKept } from '../../records/kept-land.ts';
import { blockOf, CN, isLand, isRoad, plotKey, zoneXY } from '../../records/plots.ts';
import { landWorth } from './economy/land.ts';

export interface Point {
  x: number;
  y: number;
}

export function keyOf({ x, y }: Point) {
  return plotKey(x, y);
}

/** Land is dearer with every plot towards Wall Street. */
export function worthOfLand(point: Point) {
  return landWorth(zoneXY(point.x, point.y), distance(point, { x: 35, y: 35 }));
}

/** The plots beside one, where a street must run. */
export function beside({ x, y }: Point): Point[] {
  return [
    { x: x + 1, y },
    { x, y: y + 1 },
    { x: x - 1, y },
    { x, y: y - 1 },
  ];
}

/** Whether a street, or one of the roads that were laid, runs beside one of the plots. */
export function isBesideStreet(points: Point[], laid: { has(key: string): boolean }) {
  return points.flatMap(beside).some((side) => isRoad(side.x, side.y) || laid.has(keyOf(side)));
}

/** The eight plots around one, and itself. */
export function nextDoor({ x, y }: Point): Point[] {
  return [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dy) => ({ x: x + dx, y: y + dy })));
}

/** How many plots apart two places are, counted as players see it: a corner is next door. */
export function distance(a: Point, b: Point) {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}

/** The plots of a large building, the one with its code first: that has the largest x and y. */
export function squareBehind({ x, y }: Point, size: number): Point[] {
  return Array.from({ length: size * size }, (_, index) => ({
    x: x - (index % size),
    y: y - Math.floor(index / size),
  }));
}

/** The same for a square given by its corner with the smallest x and y. */
export function squareFrom({ x, y }: Point, size: number) {
  return squareBehind({ x: x + size - 1, y: y + size - 1 }, size);
}

/** Every plot that the city sells. */
export const land: Point[] = Array.from({ length: CN * CN }, (_, index) => ({
  x: index % CN,
  y: Math.floor(index / CN),
})).filter(({ x, y }) => isLand(x, y) && !isKept(x, y));

/** How many of them lie in each neighbourhood. */
export const landInBlock = new Map<number, number>();
for (const { x, y } of land) landInBlock.set(blockOf(x, y), (landInBlock.get(blockOf(x, y)) ?? 0) + 1);
