import type { Wall } from '../../../../records/houses/house-design.ts';
import type { Storey } from './storeys.ts';

/**
 * Lowers walls that hide a room from the camera. Walls are lowered in groups, of which each storey has seven: walls
 * with a room behind them as seen from greater y, from smaller y, and from both; the same for x; and walls that are
 * always open.
 */
const GROUPS = 7;
const ALONG_X = 0;
const ALONG_Y = 3;
const ALWAYS_OPEN = 6;
/** The last group, for things that are never lowered. */
export const NEVER_OPEN = 4 * GROUPS;

export type WallMode = 'up' | 'cut' | 'down';

/** Returns the group of a wall. */
export function groupOf({ index, rooms: { isRoom } }: Storey, [x, y, direction]: Wall) {
  const isAlongX = direction === 'h';
  const hidesBefore = isAlongX ? isRoom(x, y - 1) : isRoom(x - 1, y);
  const hidesAfter = isRoom(x, y);
  const side = hidesBefore && hidesAfter ? 2 : hidesAfter ? 1 : 0;
  return GROUPS * index + (isAlongX ? ALONG_X : ALONG_Y) + side;
}

/** Returns the posts at corners and ends of walls. Each is as high as the highest wall there. */
export function postsOf(storey: Storey) {
  const ends = new Map<string, { x: number; y: number; walls: Wall[] }>();
  for (const wall of storey.w) {
    const [x, y, direction] = wall;
    const far = direction === 'h' ? [x + 1, y] : [x, y + 1];
    for (const [endX = 0, endY = 0] of [[x, y], far]) {
      const end = ends.get(`${endX} ${endY}`) ?? { x: endX, y: endY, walls: [] };
      ends.set(`${endX} ${endY}`, end);
      end.walls.push(wall);
    }
  }
  return [...ends.values()].flatMap(({ x, y, walls }) => {
    const along = walls.filter(([, , direction]) => direction === 'h');
    const across = walls.filter(([, , direction]) => direction === 'v');
    if (along.length === 2 || across.length === 2) return [];
    const sides = [along[0], across[0]].map((wall) =>
      wall ? groupOf(storey, wall) : GROUPS * storey.index + ALWAYS_OPEN,
    );
    return { x, y, sides: sides as [number, number] };
  });
}

/** Returns how far each group of all storeys is open. Only the given storey's walls are lowered. */
export function opennessOfAll(storey: number, mode: WallMode, side: readonly [number, number]) {
  return [...[0, 1, 2, 3].flatMap((index) => opennessOf(index === storey ? mode : 'up', side)), 0];
}

/** Returns how far each group of a storey is open, from 0 to 1. The direction leads from the house to the camera. */
export function opennessOf(mode: WallMode, [x, z]: readonly [number, number]) {
  if (mode !== 'cut') return [...new Array<number>(ALWAYS_OPEN).fill(mode === 'up' ? 0 : 1), 1];
  const open = (towards: number) => {
    const share = Math.min(1, Math.max(0, (towards - 0.2) / 0.2));
    return share * share * (3 - 2 * share);
  };
  return [open(z), open(-z), open(Math.abs(z)), open(x), open(-x), open(Math.abs(x)), 1];
}
