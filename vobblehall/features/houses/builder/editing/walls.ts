/*
 * Draws, paints, removes and finds walls, and puts openings into them. Drags between two corners
 * are split into segments of one cell's length, and only those not yet in the design are added.
 * Walls and openings both start with x, y and direction, so `isAt` matches either by its place. An
 * opening has to stand on an existing wall: `putOpening` refuses others, and `removeWall` takes
 * the opening away with its wall.
 */
import {
  type HouseDesign,
  type Opening,
  SIDE,
  type Wall,
} from '../../../../../records/houses/house-design.ts';
import { pieceOf } from '../../../../../records/houses/pieces.ts';
import { type Corner, type Edit, isAt, isNotAt, levelOf, type Segment, withLevel } from './edit.ts';
import { layFloor } from './floors.ts';

/** Returns the end of a wall that is being drawn, which goes straight along the longer axis. */
export function straightEnd([x, y]: Corner, [toX, toY]: Corner): Corner {
  // A tie goes to the horizontal.
  return Math.abs(toX - x) >= Math.abs(toY - y) ? [toX, y] : [x, toY];
}

export function addWalls(design: HouseDesign, storey: number, from: Corner, to: Corner): Edit {
  return addMissing(design, storey, wallsTo(from, straightEnd(from, to)));
}

export function addRoom(design: HouseDesign, storey: number, from: Corner, to: Corner, floor: string): Edit {
  const [left, right] = [Math.min(from[0], to[0]), Math.max(from[0], to[0])];
  const [top, bottom] = [Math.min(from[1], to[1]), Math.max(from[1], to[1])];
  if (left === right || top === bottom) return 'Drag a box of at least 1 × 1.';
  const around = [
    ...wallsTo([left, top], [right, top]),
    ...wallsTo([left, bottom], [right, bottom]),
    ...wallsTo([left, top], [left, bottom]),
    ...wallsTo([right, top], [right, bottom]),
  ];
  // Corners lie on the grid lines and cells between them, so a room from corner 2 to corner 6
  // covers cells 2 to 5.
  return layFloor(addMissing(design, storey, around), storey, [left, top], [right - 1, bottom - 1], floor);
}

function wallsTo([x, y]: Corner, [toX, toY]: Corner): Segment[] {
  const direction = y === toY ? 'h' : 'v';
  const [first, last] = direction === 'h' ? [x, toX] : [y, toY];
  return Array.from({ length: Math.abs(last - first) }, (_, step) => {
    // A segment is named by its lower end, whichever way it is drawn. From 6 to 2, this gives 2,
    // 3, 4 and 5, so that the same wall always has the same entry.
    const along = Math.min(first, last) + step;
    return direction === 'h' ? [along, y, direction] : [x, along, direction];
  });
}

function addMissing(design: HouseDesign, storey: number, segments: Segment[]) {
  const { w } = levelOf(design, storey);
  // Only the place is compared, so existing walls keep their paint.
  const missing = segments.filter((segment) => !w.some(isAt(segment)));
  if (!missing.length) return design;
  return withLevel(design, storey, { w: [...w, ...missing.map(([...wall]): Wall => wall)] });
}

/** Puts a door, a window or a player's picture into a wall, in place of the last one. */
export function putOpening(
  design: HouseDesign,
  storey: number,
  place: Segment | null,
  code: string,
  work = 0,
): Edit {
  const { w, o } = levelOf(design, storey);
  const name = pieceOf(code)?.name.toLowerCase() ?? 'picture';
  if (!place || !w.some(isAt(place))) return `Tap a wall to put a ${name} in it.`;
  const opening: Opening = code === 'artw' ? [...place, code, work] : [...place, code];
  // Here the whole opening is compared, with its code and work, and not just its place. The same
  // one again changes nothing, while another one replaces it below.
  if (o.some(isAt(opening as unknown as Segment))) return design;
  return withLevel(design, storey, { o: [...o.filter(isNotAt(place)), opening] });
}

/** Paints a wall. Without `colour`, it gets the colour of the whole house. */
export function paintWall(design: HouseDesign, storey: number, place: Segment | null, colour?: string): Edit {
  const { w } = levelOf(design, storey);
  const wall = place && w.find(isAt(place));
  if (!wall) return 'Tap a wall to paint it.';
  // An unpainted wall has no fourth part, so this also covers removing paint where there is none.
  if (wall[3] === colour) return design;
  const painted: Wall = colour ? [...place, colour] : [...place];
  return withLevel(design, storey, { w: w.map((each) => (each === wall ? painted : each)) });
}

export function removeWall(design: HouseDesign, storey: number, place: Segment): Edit {
  const { w, o } = levelOf(design, storey);
  if (!w.some(isAt(place))) return design;
  return withLevel(design, storey, { w: w.filter(isNotAt(place)), o: o.filter(isNotAt(place)) });
}

/** Returns the wall nearest to a point, as fingers rarely hit one exactly. Null if none is within reach. */
export function wallNear(design: HouseDesign, storey: number, place: Corner, reach: number): Segment | null {
  const walls = levelOf(design, storey).w.map(([...wall]) => ({ wall, away: awayFrom(wall, place) }));
  const [nearest] = walls.filter(({ away }) => away < reach).sort((one, other) => one.away - other.away);
  // Leaves out the paint. `isAt` compares all parts of a place, so a fourth one would keep it from
  // matching openings.
  return nearest ? [nearest.wall[0], nearest.wall[1], nearest.wall[2]] : null;
}

/** Where walls meet, the one whose middle is nearer wins. */
function awayFrom([wallX, wallY, direction]: Wall, [x, y]: Corner) {
  const [along, across] = direction === 'h' ? [x - wallX, y - wallY] : [y - wallY, x - wallX];
  // Measures to the nearest point of the wall, which is an end if `along` is outside 0 to 1. The
  // small second term breaks ties at a shared end. From [2.8, 0.9], the walls 'h' and 'v' at [3,
  // 1] are both 0.224 away, but the terms 0.007 and 0.006 let 'v' win.
  return Math.hypot(Math.max(-along, along - 1, 0), across) + Math.abs(along - 0.5) / 100;
}

export function cornerNear([x, y]: Corner): Corner {
  // Points outside the lot snap to its edge, so a drag may leave the lot and still end on a valid
  // corner.
  const within = (value: number) => Math.min(SIDE, Math.max(0, Math.round(value)));
  return [within(x), within(y)];
}
