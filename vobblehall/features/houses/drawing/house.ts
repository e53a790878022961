import {
  type Floor,
  type HouseDesign,
  type HouseLevel,
  type Item,
  ROOF_COLOUR,
  storeysOf,
  WALL_COLOUR,
  type Wall,
} from '../../../../records/houses/house-design.ts';
import { rgb } from '../../../map/light/colours.ts';
import { CUR, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawStairwell, lkFloor } from './floors.ts';
import { at, STOREY } from './grid.ts';
import { lkRoof } from './roof.ts';
import { allCells, isBackWall, lkInside, type Rooms } from './rooms.ts';
import { drawThing, isFlat } from './things.ts';
import { drawLowWall, drawWall } from './walls.ts';

/** Of the walls of a storey that is looked into. */
const LOW = 13;

/** Something of a house or its garden. What is laid later covers more, and within a layer what is nearer. */
interface Part {
  layer: number;
  near: number;
  draw(surface: Surface): void;
}

/** Over each storey's floor: what lies on it, and what stands there. */
const LYING = 1;
const STANDING = 2;
const LAYERS = 3;
/** Trees before a house hide its roof. */
const BEFORE_THE_HOUSE = 100;

interface Storey extends Required<HouseLevel> {
  index: number;
  rooms: Rooms;
  base: number;
  colour: string;
}

/**
 * Draws a designed house and its garden around the farthest corner of its lot: from outside, or with the storey that is
 * looked into open and nothing above it. Its walls are low there; with `hasBackWalls`, those that hide no room are not.
 * `drawItem` draws furniture and what stands in the garden.
 */
export function lkHouse(
  surface: Surface,
  design: HouseDesign,
  open?: number,
  hasBackWalls = false,
  drawItem = drawThing,
) {
  const storeys = storeysOf(design).map(
    ({ w = [], o = [], f = [], g = [] }, index): Storey => ({
      ...{ index, w, o, f, g },
      rooms: lkInside({ w }),
      base: STOREY * index,
      colour: design.wc ?? WALL_COLOUR,
    }),
  );
  const [ground] = storeys;
  if (!ground) return;
  drawShadows(surface, ground);
  const top = open === undefined ? storeys.length - 1 : Math.min(open, storeys.length - 1);
  const shown = storeys.slice(0, top + 1);
  const isCovered = coveredIn(shown, open === undefined && hasRoof(design));
  for (const floor of ground.f)
    if (!isCovered(ground, floor)) inside(ground, floor, () => lkFloor(surface, floor, 0));
  const parts = shown.flatMap((storey, index) => {
    const isOpen = open !== undefined && index === top;
    const isHidden = (x: number, y: number) =>
      !isOpen && storey.rooms.isRoom(x, y) && (index < top || hasRoof(design));
    return [
      ...(index ? slabs(storey, (floor) => isCovered(storey, floor)) : []),
      ...(isOpen ? stairwells(storey, shown[index - 1]) : []),
      // A closed room hides the walls behind it.
      ...storey.w
        .filter((wall) => !isCovered(storey, wall))
        .map((wall) => wallPart(storey, wall, isOpen && !(hasBackWalls && isBackWall(storey.rooms, wall)))),
      ...storey.g
        .filter(([x, y]) => !isHidden(x, y))
        .map((item) => thingPart(storey, item, isBefore(shown, item), drawItem)),
    ];
  });
  if (open === undefined && hasRoof(design)) parts.push(...roofParts(design, shown));
  parts.sort((one, other) => one.layer - other.layer || one.near - other.near);
  for (const { draw } of parts) draw(surface);
}

function hasRoof({ roof }: HouseDesign) {
  return roof?.s !== 'none';
}

/** Tells which rooms nobody can look into from above. */
function coveredIn(storeys: Storey[], hasRoof: boolean) {
  const floors = storeys.map(({ f }) => new Set(f.map(([x, y]) => `${x},${y}`)));
  return ({ index, rooms }: Storey, [x, y]: readonly [x: number, y: number, ...rest: unknown[]]) =>
    rooms.isRoom(x, y) && (floors[index + 1]?.has(`${x},${y}`) ?? hasRoof);
}

function inside(
  { rooms }: Storey,
  [x, y]: readonly [x: number, y: number, ...rest: unknown[]],
  draw: () => void,
) {
  if (rooms.isRoom(x, y)) byLamplight(draw);
  else draw();
}

/** In rooms it is nearly as bright as by day, whatever the hour. */
function byLamplight(draw: () => void) {
  inLight({ ...CUR, day: 1, night: 0, dusk: 0 }, draw);
}

function drawShadows(surface: Surface, { f }: Storey) {
  surface.fillStyle = 'rgba(10,30,5,.18)';
  surface.beginPath();
  for (const [x, y] of f) {
    const [u, v] = [x + 0.18, y + 0.12];
    for (const [index, [left, top]] of [at(u, v), at(u + 1, v), at(u + 1, v + 1), at(u, v + 1)].entries())
      if (index) surface.lineTo(left, top);
      else surface.moveTo(left, top);
    surface.closePath();
  }
  surface.fill();
}

/** The floors of an upper storey lie on what is below them. */
function slabs(storey: Storey, isCovered: (floor: Floor) => boolean): Part[] {
  return storey.f
    .filter((floor) => !isCovered(floor))
    .map((floor) => ({
      layer: LAYERS * storey.index,
      near: floor[0] + floor[1],
      draw: (surface) => inside(storey, floor, () => lkFloor(surface, floor, storey.base)),
    }));
}

/** Where stairs come up, seen from the storey that is looked into. */
function stairwells({ index, base, f }: Storey, below?: Storey): Part[] {
  const isLaid = ([x, y]: Item) => f.some(([u, v]) => u === x && v === y);
  const stairs = below?.g.filter((item) => item[2] === 'stairs' && !isLaid(item)) ?? [];
  return stairs.map(([x, y]) => ({
    layer: LAYERS * index,
    near: x + y,
    draw: (surface) => byLamplight(() => drawStairwell(surface, [x, y], base)),
  }));
}

/** Whether nothing of the house is nearer than a place in the garden. */
function isBefore(storeys: Storey[], [x, y]: Item) {
  return !allCells().some(([u, v]) => u >= x && v >= y && storeys.some(({ rooms }) => rooms.isRoom(u, v)));
}

function wallPart(storey: Storey, wall: Wall, isLow: boolean): Part {
  const [x, y, direction, paint = storey.colour] = wall;
  const [, , , opening, work] =
    storey.o.find(([ox, oy, od]) => ox === x && oy === y && od === direction) ?? [];
  const look = { height: isLow ? LOW : STOREY, base: storey.base, colour: rgb(paint), opening, work };
  return {
    layer: LAYERS * storey.index + STANDING,
    near: x + y - 0.5,
    draw: (surface) =>
      isLow ? byLamplight(() => drawLowWall(surface, wall, look)) : drawWall(surface, wall, look),
  };
}

function thingPart(storey: Storey, item: Item, isInFront: boolean, drawItem: typeof drawThing): Part {
  const [x, y] = item;
  const layer = LAYERS * storey.index + (isFlat(item) ? LYING : STANDING);
  return {
    layer: isInFront && !isFlat(item) ? BEFORE_THE_HOUSE : layer,
    near: x + y,
    draw: (surface) => inside(storey, item, () => drawItem(surface, item, storey.rooms, storey.base)),
  };
}

/** Over the highest storey that has walls, or over the whole floor of a house without any. */
function roofParts({ roof, wc = WALL_COLOUR }: HouseDesign, storeys: Storey[]): Part[] {
  const below = storeys.findLast(({ w }) => w.length) ?? storeys[0];
  if (!below) return [];
  const { w, f, rooms, base } = below;
  const covers = w.length
    ? rooms.isRoom
    : (x: number, y: number) => f.some(([fx, fy]) => fx === x && fy === y);
  const height = base + STOREY;
  const drawCell = lkRoof({
    covers,
    style: roof?.s ?? 'flat',
    height,
    tiles: rgb(roof?.c ?? ROOF_COLOUR),
    walls: rgb(wc),
  });
  return allCells()
    .filter(([x, y]) => covers(x, y))
    .map(([x, y]) => ({
      layer: LAYERS * storeys.length,
      near: x + y,
      draw: (surface) => drawCell(surface, x, y),
    }));
}
