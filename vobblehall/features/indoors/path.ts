import type { Front } from '../../../records/fronts.ts';

export interface Tile {
  x: number;
  y: number;
}

export interface Plan {
  /** Also true for seats. */
  canStand(x: number, y: number): boolean;
  /** The direction that a seat faces. Undefined if there is none. */
  seatAt(x: number, y: number): Front | undefined;
}

export const AHEAD: Record<Front, readonly [x: number, y: number]> = {
  px: [1, 0],
  nz: [0, -1],
  nx: [-1, 0],
  pz: [0, 1],
};

const STEPS = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
  [1, 1],
  [-1, -1],
  [1, -1],
  [-1, 1],
] as const;

function keyOf({ x, y }: Tile) {
  return `${x},${y}`;
}

/** Finds a path around furniture and seats; only the last tile may be a seat. The result leaves out the first tile. */
export function pathBetween(plan: Plan, from: Tile, to: Tile): Tile[] | undefined {
  const isFree = (x: number, y: number) =>
    plan.canStand(x, y) && (!plan.seatAt(x, y) || (x === to.x && y === to.y));
  const cameFrom = new Map<string, Tile | undefined>([[keyOf(from), undefined]]);
  const reached = [from];
  for (const tile of reached) {
    if (tile.x === to.x && tile.y === to.y) return pathTo(tile, cameFrom);
    for (const [i, j] of STEPS) {
      const next = { x: tile.x + i, y: tile.y + j };
      if (cameFrom.has(keyOf(next)) || !isFree(next.x, next.y)) continue;
      const cutsCorner = i && j && !(isFree(next.x, tile.y) && isFree(tile.x, next.y));
      if (cutsCorner || isOverBack(plan, tile, next) || isOverBack(plan, next, tile)) continue;
      cameFrom.set(keyOf(next), tile);
      reached.push(next);
    }
  }
}

function pathTo(end: Tile, cameFrom: Map<string, Tile | undefined>) {
  const path: Tile[] = [];
  for (let tile: Tile | undefined = end; tile; tile = cameFrom.get(keyOf(tile))) path.unshift(tile);
  return path.slice(1);
}

/** Whether a step leads over the back of a seat. */
function isOverBack({ seatAt }: Plan, seat: Tile, other: Tile) {
  const front = seatAt(seat.x, seat.y);
  if (!front) return false;
  const [x, y] = AHEAD[front];
  return x * (other.x - seat.x) + y * (other.y - seat.y) < 0;
}
