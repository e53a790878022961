import { CN, isBridge, isCanal, isRail, isRoad, LAND, RIVER_Y } from '../../../../records/plots.ts';

export type RoadKind =
  | 'canal'
  | 'bridge'
  | 'rail'
  | 'round'
  | 'cross'
  /** Along the coast. */
  | 'blvd'
  | 'ave'
  | 'ring'
  /** In the outskirts. */
  | 'street'
  | 'road';

/** The roundabouts. */
export const RB = new Set('39,15 39,55 15,31 55,31 39,31 15,15 55,15 15,55 55,55'.split(' '));

export function isRound(x: number, y: number) {
  return RB.has(`${x},${y}`);
}

/** The kind of street on a plot, or null if there is none. */
export function roadKind(x: number, y: number) {
  return KINDS[x * CN + y] ?? null;
}

/** Computed once, as every frame needs it for every plot. */
const KINDS = Array.from({ length: LAND * CN }, (_, index) => kindAt(Math.floor(index / CN), index % CN));

function kindAt(x: number, y: number): RoadKind | null {
  if (!isRoad(x, y)) return null;
  if (isCanal(x, y)) return 'canal';
  if (isRail(x, y)) return 'rail';
  const isAlongY = x % 8 === 7;
  if (isAlongY && y % 8 === 7) {
    if (isBridge(x, y)) return 'bridge';
    return isRound(x, y) ? 'round' : 'cross';
  }
  return isAlongY ? kindAlongY(x, y) : kindAlongX(x, y);
}

function kindAlongY(x: number, y: number) {
  if (x === 63) return 'blvd';
  if (x === 39) return 'ave';
  if ((x === 15 || x === 55) && y > 15 && y < 55) return 'ring';
  return isOutside(x, y) ? 'street' : 'road';
}

function kindAlongX(x: number, y: number) {
  if (y === 31) return 'ave';
  if ((y === 15 || y === 55) && x > 15 && x < 55) return 'ring';
  return isOutside(x, y) ? 'street' : 'road';
}

function isOutside(x: number, y: number) {
  return y < 16 || x < 16 || y >= 56;
}

/** Whether a street ends at the river, without one on the other bank. Cars would have to turn round there. */
export function isDeadEnd(x: number, y: number) {
  if (x % 8 !== 7 || y < RIVER_Y - 7 || y > RIVER_Y + 7 || y === RIVER_Y) return false;
  return !isRoad(x, y < RIVER_Y ? RIVER_Y + 1 : RIVER_Y - 1);
}
