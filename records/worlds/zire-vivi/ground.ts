/** The cells of a park: what stands on them, and where something new fits. */
import type { ParkItem } from './park.ts';

/** The world's first cell, as the main city counts plots, and its cells a side. */
export const PARK_START = 300;
export const PARK_SIDE = 48;

export type Cell = readonly [u: number, v: number];

/** Cells along u and v. */
export interface Footprint {
  w: number;
  h: number;
}

export type Placed = Pick<ParkItem, 'code' | 'x' | 'y'>;

/** What covers each cell, by `keyOf`. */
export type Grid<Item = Placed> = ReadonlyMap<string, Item>;

/** How far a building may land from where it was asked for, squared. */
const NEARBY = 10;

export function keyOf(u: number, v: number) {
  return `${u},${v}`;
}

export function cellsOf({ x, y }: Pick<Placed, 'x' | 'y'>, { w, h }: Footprint): Cell[] {
  return Array.from({ length: w * h }, (_, index): Cell => [x + Math.floor(index / h), y + (index % h)]);
}

/** Leaves out what the catalogue doesn't know. */
export function pkGrid<Item extends Placed>(
  items: readonly Item[],
  byCode: ReadonlyMap<string, Footprint>,
): Grid<Item> {
  const grid = new Map<string, Item>();
  for (const item of items) {
    const size = byCode.get(item.code);
    if (size) for (const cell of cellsOf(item, size)) grid.set(keyOf(...cell), item);
  }
  return grid;
}

/** The first cell of a footprint whose middle is in a cell. */
export function pkAnchor({ w, h }: Footprint, u: number, v: number): Cell {
  return [u - Math.floor((w - 1) / 2), v - Math.floor((h - 1) / 2)];
}

/** All cells of a footprint from (au, av) on lie in the park, and nothing stands there, not even a path. */
export function pkFits(size: Footprint, au: number, av: number, grid: Grid<unknown>) {
  if (au < 0 || av < 0 || au + size.w > PARK_SIDE || av + size.h > PARK_SIDE) return false;
  return cellsOf({ x: au, y: av }, size).every((cell) => !grid.has(keyOf(...cell)));
}

/** The first cell of something built around (u, v): there, or close by when it is larger than a cell. */
export function pkFit(size: Footprint, u: number, v: number, grid: Grid<unknown>): Cell | null {
  const reach = size.w * size.h > 1 ? NEARBY : 0;
  return nearestFit(size, pkAnchor(size, u, v), grid, reach);
}

/** The free place nearest to a first cell, wherever in the park it is. */
export function nearestFit(
  size: Footprint,
  [au, av]: Cell,
  grid: Grid<unknown>,
  squaredReach = 2 * PARK_SIDE ** 2,
): Cell | null {
  const most = Math.floor(Math.sqrt(squaredReach));
  let best: Cell | null = null;
  let nearest = squaredReach + 1;
  for (let du = -most; du <= most; du++)
    for (let dv = -most; dv <= most; dv++) {
      const distance = du ** 2 + dv ** 2;
      if (distance >= nearest || !pkFits(size, au + du, av + dv, grid)) continue;
      best = [au + du, av + dv];
      nearest = distance;
    }
  return best;
}
