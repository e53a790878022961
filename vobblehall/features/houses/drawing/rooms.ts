import {
  type Direction,
  type Floor,
  type HouseLevel,
  SIDE,
  type Wall,
} from '../../../../records/houses/house-design.ts';

export interface Rooms {
  /** Whether walls enclose the cell. */
  isRoom(x: number, y: number): boolean;
  hasWall(x: number, y: number, direction: Direction): boolean;
}

type Cell = readonly [x: number, y: number];

/** For each side of a cell: the step to its neighbour, and the wall between them. */
const SIDES: readonly [step: Cell, wall: Cell, direction: Direction][] = [
  [[1, 0], [1, 0], 'v'],
  [[0, 1], [0, 1], 'h'],
  [[-1, 0], [0, 0], 'v'],
  [[0, -1], [0, 0], 'h'],
];

/**
 * Returns a number for each cell on and around the lot. With strings, painting hundreds of houses would take longer.
 */
function placeOf(x: number, y: number) {
  return 16 * (x + 2) + y + 2;
}

/**
 * Finds the rooms: cells that can't be reached from outside. If the walls enclose nothing, all cells between them
 * count.
 */
export function lkInside({ w = [] }: HouseLevel): Rooms {
  const walls = { h: new Set<number>(), v: new Set<number>() };
  for (const [x, y, direction] of w) walls[direction].add(placeOf(x, y));
  const hasWall = (x: number, y: number, direction: Direction) => walls[direction].has(placeOf(x, y));
  const outside = new Set<number>();
  const queue: Cell[] = [[-1, -1]];
  for (const [x, y] of queue) {
    const isFar = x < -1 || y < -1 || x > SIDE || y > SIDE;
    const place = placeOf(x, y);
    if (isFar || outside.has(place)) continue;
    outside.add(place);
    for (const [[dx, dy], [wx, wy], direction] of SIDES)
      if (!hasWall(x + wx, y + wy, direction)) queue.push([x + dx, y + dy]);
  }
  const enclosed = allCells().map(([x, y]) => !outside.has(placeOf(x, y)));
  const isInGrid = (x: number, y: number) => x >= 0 && y >= 0 && x < SIDE && y < SIDE;
  const isEnclosed = (x: number, y: number) => isInGrid(x, y) && enclosed[SIDE * y + x] === true;
  if (enclosed.includes(true)) return { isRoom: isEnclosed, hasWall };
  const [left, right] = [
    Math.min(...w.map(([x]) => x)),
    Math.max(...w.map(([x, , d]) => x + Number(d === 'h'))),
  ];
  const [top, bottom] = [
    Math.min(...w.map(([, y]) => y)),
    Math.max(...w.map(([, y, d]) => y + Number(d === 'v'))),
  ];
  return { isRoom: (x, y) => x >= left && x < right && y >= top && y < bottom, hasWall };
}

/** Whether no room lies behind a wall, so that the wall hides nothing. */
export function isBackWall({ isRoom }: Rooms, [x, y, direction]: Wall) {
  return direction === 'h' ? !isRoom(x, y - 1) : !isRoom(x - 1, y);
}

/** Returns the neighbours of a cell that no wall separates from it. */
export function openSides({ hasWall }: Rooms, x: number, y: number): Cell[] {
  return SIDES.flatMap(([[dx, dy], [wx, wy], direction]) =>
    hasWall(x + wx, y + wy, direction) ? [] : [[x + dx, y + dy] as const],
  );
}

/** Returns the neighbours of a terrace cell without a floor. There is a railing towards them. */
export function openEnds({ f, rooms }: { f: readonly Floor[]; rooms: Rooms }, x: number, y: number) {
  if (rooms.isRoom(x, y)) return [];
  return openSides(rooms, x, y).filter(([u, v]) => !f.some(([fx, fy]) => fx === u && fy === v));
}

const CELLS: readonly Cell[] = Array.from(
  { length: SIDE * SIDE },
  (_, cell) => [cell % SIDE, Math.floor(cell / SIDE)] as const,
);

export function allCells() {
  return CELLS;
}

export type Box = readonly [left: number, top: number, right: number, bottom: number];

/** Covers cells with boxes. A simple search, which doesn't always find the smallest number. */
export function lkRects(isCovered: (x: number, y: number) => boolean): Box[] {
  const boxes: Box[] = [];
  const isTaken = (x: number, y: number) =>
    boxes.some(([left, top, right, bottom]) => x >= left && x < right && y >= top && y < bottom);
  const isFree = (x: number, y: number) => isCovered(x, y) && !isTaken(x, y);
  for (const [x, y] of allCells()) {
    if (!isFree(x, y)) continue;
    let right = x + 1;
    while (right < SIDE && isFree(right, y)) right++;
    const columns = Array.from({ length: right - x }, (_, column) => x + column);
    let bottom = y + 1;
    while (bottom < SIDE && columns.every((column) => isFree(column, bottom))) bottom++;
    boxes.push([x, y, right, bottom]);
  }
  return boxes;
}
