import { keyOf, mcCells, type Tile } from '../state.ts';

/** Towards larger x, larger y, smaller x and smaller y: each a quarter to the right of the one before. */
export const WAYS: readonly Tile[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

export interface Streets {
  tiles: readonly Tile[];
  has(x: number, y: number): boolean;
}

let known: { cells: unknown; streets: Streets } | undefined;

/** The streets of the city on screen. */
export function streets(): Streets {
  const cells = mcCells();
  if (known?.cells === cells) return known.streets;
  const tiles = cells.flatMap(([x, y, code]): Tile[] => (code === 'road' ? [[x, y]] : []));
  const keys = new Set(tiles.map(([x, y]) => keyOf(x, y)));
  known = { cells, streets: { tiles, has: (x, y) => keys.has(keyOf(x, y)) } };
  return known.streets;
}

/** Which of the four ways lead on from a piece of street. */
export function waysFrom(x: number, y: number) {
  const { has } = streets();
  return WAYS.flatMap(([dx, dy], way) => (has(x + dx, y + dy) ? [way] : []));
}
