import type { Need, ParkCatalogItem } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { cellsOf, keyOf } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { type Door, parkWays } from '../../../../../records/worlds/zire-vivi/ways.ts';
import type { Cell } from '../../rotatable-grid.ts';

/** A ride or stall that guests can reach, and the places of its queue. The first one is at the door. */
export interface Stop {
  item: ParkItem;
  entry: ParkCatalogItem;
  line: readonly Cell[];
}

export interface Grounds {
  /** The first cell behind the gate, or null if guests can't enter. */
  entry: Cell | null;
  /** All cells of paths that guests can reach. */
  paths: readonly Cell[];
  /** Some of them, for guests who look around. Not all, as each destination costs time and memory. */
  views: readonly Cell[];
  rides: readonly Stop[];
  stalls: readonly Stop[];
  /** Benches and tables beside the paths, each with the place in front of it. */
  seats: readonly Stop[];
  isPath(u: number, v: number): boolean;
  /** Returns the next cell on the shortest path to a goal, or undefined without a path. */
  nextTo(from: Cell, goal: Cell): Cell | undefined;
}

const STEPS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;
/** The distance between two people in a queue, and from the middle of a path to its edge, in cells. */
const PERSON_SPACING = 0.25;
const EDGE = 0.34;
const [MAX_QUEUE, MAX_ROPED_QUEUE] = [7, 18];
const CUSTOMERS = 3;
const VIEWS = 16;
const SEATS = ['p_bench', 'p_picnic'];

export function groundsOf(items: readonly ParkItem[], byCode: ReadonlyMap<string, ParkCatalogItem>): Grounds {
  const { entry, paths: reached, doors } = parkWays(items, byCode);
  const paths = [...reached].map((key) => key.split(',').map(Number) as [number, number]);
  const roped = new Set(items.flatMap(({ code, x, y }) => (code === 'path_queue' ? [keyOf(x, y)] : [])));
  const isPath = (u: number, v: number) => reached.has(keyOf(Math.round(u), Math.round(v)));
  // Grouped once, as a full park has hundreds of objects and doors.
  const doorsOf = new Map<ParkItem, Door<ParkItem>[]>();
  for (const door of doors) doorsOf.set(door.item, [...(doorsOf.get(door.item) ?? []), door]);
  const stopsOf = (kind: 'ride' | 'stall') =>
    items.flatMap((item): Stop[] => {
      const own = (doorsOf.get(item) ?? []).filter((door) => door.kind === kind);
      const door = own.find(({ cell }) => roped.has(keyOf(...cell))) ?? own[Math.floor(own.length / 2)];
      const entryOf = byCode.get(item.code);
      return door && entryOf ? [{ item, entry: entryOf, line: lineAt(door, entryOf, isPath, roped) }] : [];
    });
  const routes = new Map<string, ReadonlyMap<string, Cell>>();
  return {
    entry,
    paths,
    views: paths.filter((_, index) => index % Math.ceil(paths.length / VIEWS) === 0),
    rides: stopsOf('ride'),
    stalls: stopsOf('stall'),
    seats: items.flatMap((item): Stop[] => {
      const seat = SEATS.includes(item.code) && byCode.get(item.code);
      const side = STEPS.find(([du, dv]) => isPath(item.x + du, item.y + dv));
      return seat && side
        ? [{ item, entry: seat, line: [[item.x + 0.62 * side[0], item.y + 0.62 * side[1]]] }]
        : [];
    }),
    isPath,
    nextTo(from, goal) {
      const key = keyOf(...goal);
      const route = routes.get(key) ?? waysTo(goal, isPath);
      routes.set(key, route);
      return route.get(keyOf(...from));
    },
  };
}

export function stallsSelling({ stalls }: Grounds, need: Need) {
  return stalls.filter(({ entry }) => entry.need === need);
}

/** A breadth-first search. Returns the next cell towards the goal, for every other cell. */
function waysTo(goal: Cell, isPath: Grounds['isPath']) {
  const next = new Map<string, Cell>([[keyOf(...goal), goal]]);
  const found: Cell[] = [goal];
  for (const [u, v] of found)
    for (const [du, dv] of STEPS) {
      const key = keyOf(u + du, v + dv);
      if (next.has(key) || !isPath(u + du, v + dv)) continue;
      next.set(key, [u, v]);
      found.push([u + du, v + dv]);
    }
  return next;
}

/** Queues follow the ropes. Without ropes, they run along the building as far as the path does. */
function lineAt(
  { cell, item, kind }: Door<ParkItem>,
  size: ParkCatalogItem,
  isPath: Grounds['isPath'],
  roped: ReadonlySet<string>,
): Cell[] {
  const [u, v] = cell;
  const neighbour = cellsOf(item, size).find(([x, y]) => Math.abs(x - u) + Math.abs(y - v) === 1) ?? cell;
  const [toU, toV] = [neighbour[0] - u, neighbour[1] - v];
  const first: Cell = [u + EDGE * toU, v + EDGE * toV];
  if (roped.has(keyOf(u, v))) return ropedLine(cell, first, roped);
  const along = (direction: number, place: number): Cell => [
    first[0] + direction * place * PERSON_SPACING * toV,
    first[1] + direction * place * PERSON_SPACING * toU,
  ];
  const most = kind === 'ride' ? MAX_QUEUE : CUSTOMERS;
  const lines = [1, -1].map((direction) => {
    const line = Array.from({ length: most }, (_, place) => along(direction, place));
    const end = line.findIndex((place) => !isPath(...place));
    return end < 0 ? line : line.slice(0, end);
  });
  return lines.reduce((longest, line) => (line.length > longest.length ? line : longest));
}

function ropedLine(door: Cell, first: Cell, roped: ReadonlySet<string>) {
  const corners: Cell[] = [first, door];
  const visited = new Set([keyOf(...door)]);
  for (let [u, v] = door; ; ) {
    const next = STEPS.map(([du, dv]): Cell => [u + du, v + dv]).find(
      (cell) => roped.has(keyOf(...cell)) && !visited.has(keyOf(...cell)),
    );
    if (!next) break;
    visited.add(keyOf(...next));
    corners.push(next);
    [u, v] = next;
  }
  const line: Cell[] = [];
  let left = 0;
  for (const [index, [toU, toV]] of corners.slice(1).entries()) {
    const [u, v] = corners[index] as Cell;
    const long = Math.hypot(toU - u, toV - v);
    for (; left < long && line.length < MAX_ROPED_QUEUE; left += PERSON_SPACING)
      line.push([u + ((toU - u) * left) / long, v + ((toV - v) * left) / long]);
    left -= long;
  }
  return line;
}
