import { keyOf, mcCells, type Tile } from '../state.ts';

/** +x, +y, -x and -y, clockwise. */
export const DIRECTIONS: readonly Tile[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

export interface Streets {
  tiles: readonly Tile[];
  has(x: number, y: number): boolean;
}

let cached: { cells: unknown; streets: Streets } | undefined;

export function streets(): Streets {
  const cells = mcCells();
  if (cached?.cells === cells) return cached.streets;
  const tiles = cells.flatMap(([x, y, code]): Tile[] => (code === 'road' ? [[x, y]] : []));
  const keys = new Set(tiles.map(([x, y]) => keyOf(x, y)));
  cached = { cells, streets: { tiles, has: (x, y) => keys.has(keyOf(x, y)) } };
  return cached.streets;
}

/** Returns the directions in which a street continues, as indices of `DIRECTIONS`. */
export function waysFrom(x: number, y: number) {
  const { has } = streets();
  return DIRECTIONS.flatMap(([dx, dy], direction) => (has(x + dx, y + dy) ? [direction] : []));
}
