/** The kind of each cell in the Village. Where kinds overlap, the first one wins. */
import { FIELDS, fromLake, isLake, STRIP, villageFeatures, villageLanes, vPaths } from './land.ts';
import { type Cell, VN, vLots } from './layout.ts';

/** Open land, a home's lot, the yard around a lot, road, water, shore, field, an object, or airstrip. */
export type CellKind = 0 | `L${number}` | 'y' | 'r' | 'w' | 's' | 'f' | 'x' | 'a';

const GRID = layOutCells();

/** Row by row. */
export function vGrid() {
  return GRID;
}

export function vAt(u: number, v: number): CellKind {
  return isInside(u, v) ? (GRID[v * VN + u] as CellKind) : 0;
}

function isInside(u: number, v: number) {
  return u >= 0 && v >= 0 && u < VN && v < VN;
}

function layOutCells() {
  const grid = new Array<CellKind>(VN * VN).fill(0);
  const put = (kind: CellKind, ...cells: readonly Cell[]) => {
    for (const [u, v] of cells.map((cell) => cell.map(Math.round) as [u: number, v: number]))
      if (isInside(u, v)) grid[v * VN + u] ||= kind;
  };
  for (const { id, u0, w, v0, v1 } of vLots()) {
    put(`L${id}`, ...cellsIn(u0, v0, w, v1 - v0 + 1));
    put('y', ...cellsIn(u0 - 1, v0 - 1, w + 2, v1 - v0 + 3));
  }
  for (const [u, v] of [...vPaths(), ...villageLanes()].flat())
    put('r', [u, v], [u + 0.6, v], [u - 0.6, v], [u, v + 0.6], [u, v - 0.6]);
  const near = cellsIn(0, 0, VN, VN).filter((cell) => fromLake(...cell) < 1.6);
  for (const cell of near) put(isLake(...cell) ? 'w' : 's', cell);
  for (const [u, v, w, h] of FIELDS) put('f', ...cellsIn(u, v, w, h));
  put('x', ...villageFeatures().map(({ u, v }): Cell => [u, v]));
  put('a', ...cellsIn(...STRIP));
  return grid;
}

function cellsIn(u0: number, v0: number, w: number, h: number) {
  return Array.from({ length: w * h }, (_, index): Cell => [u0 + (index % w), v0 + Math.floor(index / w)]);
}
