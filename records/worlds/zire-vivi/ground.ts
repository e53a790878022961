/** The cells of a park: what stands on them, and where new items fit. */
import type { ParkItem } from './park.ts';

/** The first cell in the coordinates of the main city, and the cells per side. */
export const PARK_START = 300;
export const PARK_SIDE = 48;

export type Cell = readonly [u: number, v: number];

/** Cells along u and v. */
export interface Footprint {
  w: number;
  h: number;
}

export type ItemPosition = Pick<ParkItem, 'code' | 'x' | 'y'>;

/** The item on each cell, by `keyOf`. */
type Grid<Item = ItemPosition> = ReadonlyMap<string, Item>;

/** The largest distance from the requested place at which an item may be built, in squared cells. */
const NEARBY = 10;

export function keyOf(u: number, v: number) {
  return `${u},${v}`;
}

export function cellsOf({ x, y }: Pick<ItemPosition, 'x' | 'y'>, { w, h }: Footprint): Cell[] {
  return Array.from({ length: w * h }, (_, index): Cell => [x + Math.floor(index / h), y + (index % h)]);
}

/** Ignores items that aren't in the catalogue. */
export function pkGrid<Item extends ItemPosition>(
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

/** The first cell of a footprint with this cell in its middle. */
export function pkAnchor({ w, h }: Footprint, u: number, v: number): Cell {
  return [u - Math.floor((w - 1) / 2), v - Math.floor((h - 1) / 2)];
}

/** Whether a footprint that starts at (au, av) lies in the park and is free, even of paths. */
export function pkFits(size: Footprint, au: number, av: number, grid: Grid<unknown>) {
  if (au < 0 || av < 0 || au + size.w > PARK_SIDE || av + size.h > PARK_SIDE) return false;
  return cellsOf({ x: au, y: av }, size).every((cell) => !grid.has(keyOf(...cell)));
}

/** The first cell for an item that is requested at (u, v). Larger items may move to a free place nearby. */
export function pkFit(size: Footprint, u: number, v: number, grid: Grid<unknown>): Cell | null {
  const reach = size.w * size.h > 1 ? NEARBY : 0;
  return nearestFit(size, pkAnchor(size, u, v), grid, reach);
}

/** The first cell of the nearest free place, by default in the whole park. */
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
