import {
  type Floor,
  type HouseDesign,
  type HouseLevel,
  type Item,
  ROOF_COLOUR,
  SIDE,
  storeysOf,
  WALL_COLOUR,
  type Wall,
} from '../../../../records/houses/house-design.ts';
import { type Rgb, rgb } from '../../../map/light/colours.ts';
import { CUR, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { chimneyOn, drawChimney, fireplacesIn } from './chimney.ts';
import { drawStairwell, lkFloor } from './floors.ts';
import { STOREY } from './grid.ts';
import { drawGlow, drawShadows, litWindows, warmFloors } from './lamplight.ts';
import { accentOf } from './openings.ts';
import { drawPorch } from './porch.ts';
import { lkRoof } from './roof.ts';
import { highestBuilt, isUnderRoof, type RoofPlan, roofsOf } from './roof-shape.ts';
import { allCells, isBackWall, lkInside, openEnds, type Rooms } from './rooms.ts';
import { drawThing, isFlat } from './things.ts';
import { drawLowWall, drawRailing, drawWall } from './walls.ts';

/** The height of walls in the open storey. */
const LOW_WALL = 13;

/** A part of a house or its garden. Higher layers are drawn later, and within a layer those that are nearer. */
interface HousePart {
  layer: number;
  near: number;
  draw(surface: Surface): void;
}

/** Layers above each storey's floor: for flat things, and for all others. */
const FLAT_LAYER = 1;
const UPRIGHT_LAYER = 2;
const LAYERS = 3;
/** Draws floors right after the walls behind them. */
const FLOORS = -0.45;
/** Draws things on a terrace after the floor beside them, which they overlap. */
const ON_TERRACES = 0.58;
/** The layer of trees in front of a house, which hide its roof. */
const BEFORE_THE_HOUSE = 100;

export interface Storey extends Required<HouseLevel> {
  index: number;
  rooms: Rooms;
  base: number;
  /** Whether the next storey has a floor above a cell. */
  isBelowFloor(x: number, y: number): boolean;
}

interface House {
  design: HouseDesign;
  /** All storeys up to the open one. */
  storeys: Storey[];
  roofs: RoofPlan<Storey>[];
  /** The storey that is shown without its ceiling. */
  open?: Storey | undefined;
}

interface View {
  /** The storey to show without its ceiling and with low walls. Everything above it is left out. */
  open?: number | undefined;
  /** Keeps walls high that hide no room. */
  hasBackWalls?: boolean;
  drawItem?: typeof drawThing;
  lightsGarden?: boolean;
}

/** Draws a designed house with its garden. The lot's back corner is at the origin of the surface. */
export function lkHouse(
  surface: Surface,
  design: HouseDesign,
  { open, hasBackWalls = false, drawItem = drawThing, lightsGarden = true }: View = {},
) {
  const levels = storeysOf(design);
  const top = Math.min(open ?? levels.length, levels.length - 1);
  const all = levels.map(({ w = [], o = [], f = [], g = [] }, index): Storey => {
    const floors = new Set(index < top ? levels[index + 1]?.f?.map(([x, y]) => SIDE * y + x) : []);
    return {
      ...{ index, w, o, f, g },
      rooms: lkInside({ w }),
      base: STOREY * index,
      isBelowFloor: (x, y) => floors.has(SIDE * y + x),
    };
  });
  const [ground] = all;
  if (!ground) return;
  const storeys = all.slice(0, top + 1);
  const opened = open === undefined ? undefined : all[top];
  // If the open storey has no walls yet, its floor takes the place of the roof.
  const roofless = opened && highestBuilt(storeys);
  const roofs = roofsOf(design, all).filter(({ storey }) => storeys.includes(storey) && storey !== roofless);
  const house: House = { design, storeys, roofs, open: opened };
  drawShadows(surface, storeys);
  const isCovered = coveredIn(house);
  // Holes in the open storey's floor also reveal the cells beside them, so the storey below is drawn completely.
  const isHidden = (storey: Storey, floor: Floor) =>
    storey.index + 1 !== opened?.index && isCovered(storey, floor);
  for (const floor of ground.f)
    if (!isHidden(ground, floor)) inside(ground, floor, () => lkFloor(surface, floor, 0));
  if (lightsGarden) drawGlow(surface, ground, opened === ground);
  const parts = storeys.flatMap((storey) => [
    ...(storey.index ? slabs(storey, (floor) => isHidden(storey, floor)) : []),
    ...(storey === opened ? stairwells(storey, storeys[storey.index - 1]) : []),
    // A closed room hides the walls behind it.
    ...wallParts(house, storey, (wall) => isCovered(storey, wall), hasBackWalls),
    ...storey.g
      .filter((item) => storey === opened || !isCovered(storey, item))
      .map((item) => thingPart(storey, item, isBefore(storeys, item), drawItem)),
  ]);
  if (opened)
    parts.push({ layer: LAYERS * opened.index + 0.5, near: 0, draw: () => warmFloors(surface, opened) });
  parts.push(...porches(house), ...roofs.flatMap((roof) => roofParts(house, roof)));
  // From outside, whole cells are sorted from back to front, however high their parts are.
  const order = opened
    ? (one: HousePart, other: HousePart) => one.layer - other.layer || one.near - other.near
    : (one: HousePart, other: HousePart) =>
        Number(one.layer === BEFORE_THE_HOUSE) - Number(other.layer === BEFORE_THE_HOUSE) ||
        one.near - other.near ||
        one.layer - other.layer;
  parts.sort(order);
  for (const { draw } of parts) draw(surface);
}

/** Returns a function that tells whether a cell is hidden by a roof or by the storey above. */
function coveredIn({ storeys, roofs, open }: House) {
  return (storey: Storey, [x, y]: readonly [x: number, y: number, ...rest: unknown[]]) =>
    storey !== open &&
    (isUnderRoof(roofs, storey, x, y) ||
      (storey.rooms.isRoom(x, y) &&
        (storey.isBelowFloor(x, y) ||
          storeys[storey.index + 1]?.rooms.isRoom(x, y) ||
          roofs.some((roof) => roof.storey === storey && roof.covers(x, y)))));
}

function inside(
  { rooms }: Storey,
  [x, y]: readonly [x: number, y: number, ...rest: unknown[]],
  draw: () => void,
) {
  if (rooms.isRoom(x, y)) withLamplight(draw);
  else draw();
}

/** Lights rooms at night, whatever the weather. Lamps are weaker than the sun. */
function withLamplight(draw: () => void) {
  const night = 0.42 * CUR.night;
  inLight({ ...CUR, day: 1 - night, night, dusk: 0, gray: 0, sunX: 0.3 }, draw);
}

/** The floors of an upper storey. Terraces have a railing. */
function slabs(storey: Storey, isCovered: (floor: Floor) => boolean): HousePart[] {
  const { f, rooms, base, index } = storey;
  return f
    .filter((floor) => !isCovered(floor))
    .flatMap((floor) => {
      const [x, y] = floor;
      const slab: HousePart = {
        layer: LAYERS * index,
        near: x + y + FLOORS,
        draw: (surface) => inside(storey, floor, () => lkFloor(surface, floor, base)),
      };
      if (rooms.isRoom(x, y)) return slab;
      const sides = openEnds(storey, x, y);
      const railing = (isFront: boolean): HousePart => ({
        layer: LAYERS * index + (isFront ? UPRIGHT_LAYER : FLAT_LAYER),
        near: x + y + (isFront ? ON_TERRACES : -0.4),
        draw: (surface) => {
          for (const [u, v] of sides)
            if (isFront === u + v > x + y) drawRailing(surface, [x, y], [u, v], base);
        },
      });
      return [slab, railing(false), railing(true)];
    });
}

/** The holes above stairs, as seen from the open storey. */
function stairwells({ index, base, f }: Storey, below?: Storey): HousePart[] {
  const isLaid = ([x, y]: Item) => f.some(([u, v]) => u === x && v === y);
  const stairs = below?.g.filter((item) => item[2] === 'stairs' && !isLaid(item)) ?? [];
  return stairs.map(([x, y]) => ({
    layer: LAYERS * index,
    near: x + y,
    draw: (surface) => withLamplight(() => drawStairwell(surface, [x, y], base)),
  }));
}

/** Whether no part of the house is in front of a garden cell. */
function isBefore(storeys: Storey[], [x, y]: Item) {
  const isBuilt = (u: number, v: number) =>
    storeys.some(({ rooms, isBelowFloor }) => rooms.isRoom(u, v) || isBelowFloor(u, v));
  return !allCells().some(([u, v]) => u >= x && v >= y && isBuilt(u, v));
}

function wallParts(
  { design, open }: House,
  storey: Storey,
  isCovered: (wall: Wall) => boolean,
  hasBackWalls: boolean,
): HousePart[] {
  const { w, o, rooms, base, index } = storey;
  const isOpen = storey === open;
  const visible = isOpen ? w : w.filter((wall) => !isCovered(wall));
  const opening = ([x, y, direction]: Wall) =>
    o.find(([ox, oy, od]) => ox === x && oy === y && od === direction) ?? [];
  const isLit = litWindows(visible.filter((wall) => opening(wall)[3]));
  return visible.map((wall) => {
    const [x, y, direction, paint = design.wc ?? WALL_COLOUR] = wall;
    const [, , , code, work] = opening(wall);
    const isLow = isOpen && !(hasBackWalls && isBackWall(rooms, wall));
    const [dx, dy] = direction === 'h' ? [1, 0] : [0, -1];
    const look = {
      ...{ height: isLow ? LOW_WALL : STOREY, base, colour: rgb(paint), opening: code, work },
      isInside: isOpen,
      accent: isOpen ? undefined : accentOf(design),
      isLit: isLit(wall),
      hasBox: !index && !isOpen && (x + 2 * y) % 3 !== 1,
      corners: [
        !rooms.hasWall(x - dx, y - dy, direction),
        !rooms.hasWall(x + dx, y + dy, direction),
      ] as const,
    };
    return {
      layer: LAYERS * index + UPRIGHT_LAYER,
      near: x + y - 0.5,
      draw: (surface) => {
        if (!isLow) drawWall(surface, wall, look);
        // Lamps only light the sides that face a room.
        else if (rooms.isRoom(x, y)) withLamplight(() => drawLowWall(surface, wall, look));
        else drawLowWall(surface, wall, look);
      },
    };
  });
}

function porches({ design, storeys: [ground], open }: House): HousePart[] {
  if (!ground || open === ground) return [];
  const { o, f, rooms } = ground;
  const tiles = tilesOf(design);
  return o.flatMap(([x, y, direction, code]) => {
    const isFront =
      !rooms.isRoom(x, y) && rooms.hasWall(x, y, direction) && !isBackWall(rooms, [x, y, direction]);
    if (!isFront || !(code === 'door' || code === 'door2')) return [];
    const isOnFloor = f.some(([u, v]) => u === x && v === y);
    return {
      layer: UPRIGHT_LAYER,
      near: x + y + (ground.isBelowFloor(x, y) ? FLOORS : 0.55),
      draw: (surface) => drawPorch(surface, [x, y, direction], { tiles, isOnFloor }),
    };
  });
}

function thingPart(storey: Storey, item: Item, isInFront: boolean, drawItem: typeof drawThing): HousePart {
  const [x, y] = item;
  const layer = LAYERS * storey.index + (isFlat(item) ? FLAT_LAYER : UPRIGHT_LAYER);
  const onGround = isFlat(item) ? -0.7 : 0;
  const inTheOpen = storey.index ? ON_TERRACES - 0.01 : onGround;
  return {
    layer: isInFront && !isFlat(item) ? BEFORE_THE_HOUSE : layer,
    near: x + y + (storey.isBelowFloor(x, y) ? Math.min(FLOORS, inTheOpen) : inTheOpen),
    draw: (surface) => inside(storey, item, () => drawItem(surface, item, storey.rooms, storey.base)),
  };
}

const SNOW: Rgb = [232, 238, 248];

function tilesOf({ roof }: HouseDesign) {
  return CUR.w === 'snow' ? SNOW : rgb(roof?.c ?? ROOF_COLOUR);
}

function roofParts({ design, storeys, roofs }: House, plan: RoofPlan<Storey>): HousePart[] {
  const { storey, covers } = plan;
  const height = storey.base + STOREY;
  const drawCell = lkRoof({
    ...plan,
    ...{ height, tiles: tilesOf(design), walls: rgb(design.wc ?? WALL_COLOUR) },
  });
  const layer = LAYERS * (storey.index + 1);
  const cells = allCells()
    .filter(([x, y]) => covers(x, y))
    .map(([x, y]): HousePart => ({ layer, near: x + y + 0.6, draw: (surface) => drawCell(surface, x, y) }));
  const chimney = chimneyOn(plan, fireplacesIn(storeys), plan === roofs.at(-1));
  if (!chimney) return cells;
  const near = chimney[0] + chimney[1] + 0.7;
  return [...cells, { layer, near, draw: (surface) => drawChimney(surface, chimney, plan, height) }];
}
