/*
 * Turns one storey into lists of instances, each list under a name that spells out the shape: the
 * floor's code, a wall's opening and outdoor faces, and whether the storey is above the ground
 * floor. Whatever differs between copies of one shape travels on the instance instead, such as
 * place, turn, tint and wall groups. Heights start from the storey's base.
 */
import {
  type HouseDesign,
  type Item,
  isStandingWork,
  WALL_COLOUR,
  type Wall,
} from '../../../../records/houses/house-design.ts';
import { rgb } from '../../../map/light/colours.ts';
import { openEnds, type Rooms } from '../drawing/rooms.ts';
import { middleOf, pictureOf } from '../drawing/things.ts';
import { workBlocks } from '../drawing/works.ts';
import { BOARDS } from './floors.ts';
import { CELL, LVH } from './heights.ts';
import { COAT, DYE, type Instance } from './instances.ts';
import { groupOf, postsOf } from './open-walls.ts';
import type { Storey } from './storeys.ts';

/** Returns the instances of all shapes in a storey, by the shapes' names. */
export function instancesIn(storey: Storey, design: HouseDesign) {
  const copies = new Map<string, Instance[]>();
  const add = (name: string, copy: Instance) => {
    const others = copies.get(name);
    if (others) others.push(copy);
    else copies.set(name, [copy]);
  };
  const { index, w, o, f, g, rooms } = storey;
  const base = index * LVH;
  for (const [x, y, code] of f) add(`floor ${code} ${index ? 1 : 0}`, { x: x + 0.5, y: base, z: y + 0.5 });
  // Only upper storeys get railings. The larger coordinate of two neighbours is their shared edge:
  // from cell 3 2, an open end at 2 2 puts the railing at x 3, and one at 4 2 puts it at x 4. A
  // neighbour in the same row needs the quarter turn.
  for (const [x, y] of index ? f : [])
    for (const [u, v] of openEnds(storey, x, y))
      add('railing', { x: Math.max(x, u), y: base, z: Math.max(y, v), quarters: v === y ? -1 : 0 });
  const openings = new Map(o.map(([x, y, direction, code]) => [`${x} ${y} ${direction}`, code]));
  for (const wall of w) {
    const [x, y, direction, paint = design.wc ?? WALL_COLOUR] = wall;
    const opening = openings.get(`${x} ${y} ${direction}`) ?? '';
    const faces = facesOf(wall, rooms).map((isOutside) => (isOutside ? 1 : 0));
    const side = groupOf(storey, wall);
    add(`wall ${opening} ${faces.join(' ')} ${index ? 1 : 0}`, {
      ...{ x, y: base, z: y },
      quarters: direction === 'h' ? 0 : -1,
      tint: tintOf(paint, COAT),
      sides: [side, side],
    });
  }
  for (const { x, y, sides } of postsOf(storey)) add('post', { x, y: base, z: y, sides });
  const floored = new Set(f.map(([x, y]) => `${x} ${y}`));
  for (const item of g) {
    const [x, y, code] = item;
    // Ground-floor items on a floored cell are raised by the thickness of the boards, converted to
    // cells.
    const height = index || !floored.has(`${x} ${y}`) ? 0 : BOARDS / CELL;
    const copy = instanceOf(item, base + height, rooms);
    // Standing works that aren't built from blocks get no instance here.
    if (!isStandingWork(code)) add(nameOf(item), copy);
    else if (isOfBlocks(item)) add(`work ${item[4]}`, { ...copy, quarters: item[3] ?? 0 });
  }
  return copies;
}

/** Whether an object is built from its blocks. All others are shown as pictures. */
export function isOfBlocks([, , code, , id]: Item) {
  return code === 'obj' && workBlocks(id) !== undefined;
}

/** Whether the front and the back of a wall are outdoors. */
function facesOf([x, y, direction]: Wall, { isRoom }: Rooms) {
  // A `v` wall is the `h` shape turned by -1 quarter, which points its front to smaller x. So its
  // front cell is x - 1, while an `h` wall's front cell is its own.
  return direction === 'h' ? [!isRoom(x, y), !isRoom(x, y - 1)] : [!isRoom(x - 1, y), !isRoom(x, y)];
}

export function nameOf([, , code, , extra]: Item) {
  return code === 'g_car' ? `car_${extra ?? 'suv'}` : code;
}

/** Places and turns a piece as on the map. */
function instanceOf(item: Item, y: number, rooms: Rooms): Instance {
  const [x, z] = middleOf(item, rooms);
  // The turn is the digit that ends the picture's name: `_3` gives three quarters, no such ending
  // gives 0.
  const [, quarters = 0] = /_(\d)$/.exec(pictureOf(item) ?? '') ?? [];
  const colour = item[5];
  return { x, y, z, rooms, quarters: Number(quarters), ...(colour && { tint: tintOf(colour, DYE) }) };
}

function tintOf(colour: string, kind: number) {
  const [red, green, blue] = rgb(colour);
  return [red / 255, green / 255, blue / 255, kind] as const;
}
