import { isKept } from '../../../../records/kept-land.ts';
import { blockOf, isLand, sbKey } from '../../../../records/plots.ts';
import { isPlaza, tileAt } from '../../../map/plots/grid.ts';
import type { Plot } from '../../../map/state.ts';

/** A square of plots, by its corner with the smallest x and y, and its side. */
export type Square = Plot & { n: number };

/** Steps to every plot of a square from its first one. */
export function stepsIn(n: number) {
  return Array.from({ length: n * n }, (_, index) => [Math.floor(index / n), index % n] as const);
}

/** The plots of a square that are sold with it: the city's own stay the city's. */
export function parcelPlots({ x, y, n }: Square) {
  return stepsIn(n).filter(([dx, dy]) => isFree(x + dx, y + dy));
}

/**
 * The first square of free land around a plot, all in one block. One without anything of the city's in it is taken
 * before one around that.
 */
export function parcelAt({ x, y }: Plot, n: number): Square | undefined {
  const block = blockAt(x, y);
  const isInBlock = (square: Square) =>
    blockAt(square.x, square.y) === block && blockAt(square.x + n - 1, square.y + n - 1) === block;
  const squares = stepsIn(n)
    .map(([dx, dy]) => ({ x: x - dx, y: y - dy, n }))
    .filter(isInBlock);
  const withAll = (fits: (x: number, y: number) => boolean) =>
    squares.find((square) => stepsIn(n).every(([dx, dy]) => fits(square.x + dx, square.y + dy)));
  return withAll(isFree) ?? withAll((px, py) => isFree(px, py) || isCityLand(px, py));
}

function blockAt(x: number, y: number) {
  return sbKey(x, y) ?? blockOf(x, y);
}

export function isFree(x: number, y: number) {
  return isLand(x, y) && !tileAt(x, y) && !isCityLand(x, y);
}

/** The square of Downtown or of a clan, and what the city keeps to build on. */
function isCityLand(x: number, y: number) {
  return isLand(x, y) && !tileAt(x, y) && (isPlaza(x, y) || isKept(x, y));
}
