/** The ways of guests: from the gate along the paths, to the rides and stalls next to them. */
import type { ParkKind } from './catalogue.ts';
import { type Cell, type Footprint, type ItemPosition, keyOf } from './ground.ts';

/** Guests enter through the first of these cells that has a path. */
export const GATE: readonly Cell[] = [
  [23, 47],
  [24, 47],
];

const PKPATH = ['path', 'path_brick', 'path_tile', 'path_wood', 'path_queue'];
const STEPS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** A path cell from which guests enter a ride or buy at a stall. */
export interface Door<Item = ItemPosition> {
  cell: Cell;
  item: Item;
  kind: 'ride' | 'stall';
}

export interface Ways<Item = ItemPosition> {
  /** The cell where guests enter. Null while no path begins at the gate. */
  entry: Cell | null;
  /** Every path cell that they can reach from there, by `keyOf`. */
  paths: ReadonlySet<string>;
  /** Doors of the rides and stalls next to these paths. Large ones have several. */
  doors: Door<Item>[];
}

export function pkIsPath(code: string) {
  return PKPATH.includes(code);
}

export function parkWays<Item extends ItemPosition>(
  items: readonly Item[],
  byCode: ReadonlyMap<string, Footprint & { kind: ParkKind }>,
): Ways<Item> {
  const laid = new Set(items.flatMap(({ code, x, y }) => (pkIsPath(code) ? keyOf(x, y) : [])));
  const entry = GATE.find((cell) => laid.has(keyOf(...cell))) ?? null;
  const paths = entry ? walkFrom(entry, laid) : new Set<string>();
  const doors = items.flatMap((item) => {
    const entered = byCode.get(item.code);
    const kind = entered?.kind;
    if (!entered || (kind !== 'ride' && kind !== 'stall')) return [];
    return doorCells(item, entered, paths).map((cell) => ({ cell, item, kind }));
  });
  return { entry, paths, doors };
}

function walkFrom(entry: Cell, laid: ReadonlySet<string>) {
  const reached = new Set([keyOf(...entry)]);
  const next = [entry];
  for (const [u, v] of next)
    for (const [du, dv] of STEPS) {
      const key = keyOf(u + du, v + dv);
      if (!laid.has(key) || reached.has(key)) continue;
      reached.add(key);
      next.push([u + du, v + dv]);
    }
  return reached;
}

/** For each column around a building, the first path cell that touches one of its sides. */
function doorCells({ x, y }: ItemPosition, { w, h }: Footprint, paths: ReadonlySet<string>): Cell[] {
  return Array.from({ length: w + 2 }, (_, index) => index - 1).flatMap((column) => {
    const isBeside = column < 0 || column === w;
    const rows = isBeside ? Array.from({ length: h }, (_, row) => row) : [-1, h];
    const row = rows.find((each) => paths.has(keyOf(x + column, y + each)));
    return row === undefined ? [] : [[x + column, y + row] as const];
  });
}
