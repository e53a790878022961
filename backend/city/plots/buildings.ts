import { needsRoad, suitsZone } from '../../../records/buildings.ts';
import type { CatalogItem, HouseDesign } from '../../../records/city.ts';
import { asDesigned } from '../../../records/houses/painted-houses.ts';
import { adjacentPlots } from '../../../records/land/land-sale.ts';
import { ISLAND, isRoad } from '../../../records/plots.ts';
import { suitsIsland } from '../../../records/worlds/island.ts';
import { type Call, need, type Player, type Reading, Refused } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { type Construction, isOpen, NO_CONSTRUCTION } from './construction.ts';
import { keyOf, type Point, squareBehind, squareFrom } from './ground.ts';

/** Everything that a building keeps when it moves. */
export interface BuildingState extends Construction {
  item: string;
  /** A permanent number, assigned by the database. */
  building: number | null;
  upg: number;
  rot: number | null;
  skin: string | null;
  design: HouseDesign | null;
  /** The price of the design. */
  custom_cost: number | null;
  /** The player who drew the house. */
  designer: string | null;
  award: number | null;
  /** The number of the limited building. */
  edition: number | null;
  built_at: Date | null;
  rent_from: Date | null;
  damaged_at: Date | null;
  damage_kind: string | null;
}

export function newBuilding(item: CatalogItem, now: Date, award: number | null = null): BuildingState {
  const plain = {
    ...NO_CONSTRUCTION,
    building: null,
    upg: 0,
    rot: null,
    skin: null,
    design: null,
    custom_cost: null,
    designer: null,
    edition: null,
    damaged_at: null,
    damage_kind: null,
  };
  return { ...plain, item: item.code, award, built_at: now, rent_from: item.kind === 'biz' ? now : null };
}

export type Plot = Point & { owner: string; paid: number; listing: number | null; deed?: number | null } & (
    | BuildingState
    | { item: null }
  );
export type BuiltPlot = Point & { owner: string } & BuildingState;

export type CustomDesign = Pick<BuildingState, 'design' | 'custom_cost'>;

/** Designed houses have their own price and comfort. */
export function itemOn(plot: Partial<CustomDesign> & { item: string | null }) {
  const item = itemByCode.get(plot.item ?? '');
  return item && asDesigned(item, plot);
}

/** Refuses during construction. Pass `stays` for painting and rotating, which a deed allows, too. */
export async function ownPlot(call: Reading, player: Player, { x, y }: Point, stays = false) {
  const plot = await call.one<Plot>`select * from plots where x = ${x} and y = ${y} and owner = ${player.id}`;
  need(plot, 'not_yours');
  need(plot.item === null || isOpen(plot, call.now), 'still_building');
  need(plot.listing === null, 'listed');
  need(stays || !plot.deed, 'deed_onchain');
  return plot;
}

/** `whenEmpty` is the refusal for an empty plot. */
export async function ownBuilding(
  call: Reading,
  player: Player,
  point: Point,
  whenEmpty: string,
  stays = false,
) {
  const plot = await ownPlot(call, player, point, stays);
  need(plot.item !== null, whenEmpty);
  const front = await frontOf(call, plot);
  need(front, whenEmpty);
  need(isOpen(front, call.now), 'still_building');
  return front;
}

/** The plot that holds the code of a building. */
export async function frontOf(call: Reading, plot: BuiltPlot) {
  if (plot.item !== 'big_part') return plot;
  const candidates = await call.all<BuiltPlot>`select * from plots where owner = ${plot.owner}
    and x between ${plot.x} and ${plot.x + 2} and y between ${plot.y} and ${plot.y + 2}`;
  return candidates.find(({ x, y, item }) => {
    const size = itemByCode.get(item)?.size ?? 0;
    return x - plot.x < size && y - plot.y < size;
  });
}

function sizeOf({ item }: { item: string }) {
  return itemByCode.get(item)?.size ?? 1;
}

/** The plot that holds the building's code comes first. */
export function footprint(building: BuiltPlot) {
  return squareBehind(building, sizeOf(building));
}

/** Returns all free squares around a plot. Those in `moving` count as free. */
export async function roomFor(call: Reading, player: Player, size: number, at: Point, moving: Point[] = []) {
  const reach = size - 1;
  const near = await call.all<Plot>`select x, y, item, listing from plots where owner = ${player.id}
    and x between ${at.x - reach} and ${at.x + reach} and y between ${at.y - reach} and ${at.y + reach}`;
  const own = new Set(moving.map(keyOf));
  const open = new Set(
    near.filter((plot) => (plot.item === null && plot.listing === null) || own.has(keyOf(plot))).map(keyOf),
  );
  const squares = squareFrom(at, size).map((front) => squareBehind(front, size));
  return squares.filter((square) => square.every((point) => open.has(keyOf(point))));
}

/** `x` and `y` are the smallest coordinates of the square. */
export async function emptySquare(call: Reading, player: Player, { x, y }: Point, size: number) {
  await ownPlot(call, player, { x, y });
  const reach = size - 1;
  const empty = await call.all<{ listing: number | null }>`select listing from plots
    where owner = ${player.id} and item is null
      and x between ${x} and ${x + reach} and y between ${y} and ${y + reach}`;
  need(empty.length === size ** 2, 'need_parcel');
  need(
    empty.every(({ listing }) => listing === null),
    'listed',
  );
  return squareFrom({ x, y }, size);
}

/** Also removes parked cars. Skips other owners' plots, as AI players may have sold a part of a large building. */
export async function clear(call: Call, building: BuiltPlot) {
  const points = JSON.stringify(footprint(building));
  const cleared =
    await call.all<Point>`update plots set item = null, upg = 0, rot = null, skin = null, design = null, custom_cost = null, designer = null,
      award = null, edition = null, built_at = null, rent_from = null, damaged_at = null, damage_kind = null, listing = null,
      works = null, works_from = null, ready_at = null
    where owner = ${building.owner} and (x, y) in (select x, y from json_to_recordset(${points}) as cleared (x int, y int))
    returning x, y`;
  await call.all`update vehicles set x = null, y = null
    where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(cleared)}) as cleared (x int, y int))`;
}

/** The first plot gets the building's code. */
export async function placeBuilding(call: Call, [front, ...parts]: Point[], building: BuildingState) {
  if (!front) return;
  const { item, building: number, upg, rot, skin, design, custom_cost, designer, award, edition } = building;
  const { built_at, rent_from, damaged_at, damage_kind, works, works_from, ready_at } = building;
  await call.all`update plots set item = ${item}, upg = ${upg}, rot = ${rot}, skin = ${skin}, design = ${design}, custom_cost = ${custom_cost},
      designer = ${designer}, award = ${award}, edition = ${edition},
      building = ${number}, built_at = ${built_at}, rent_from = ${rent_from}, damaged_at = ${damaged_at},
      damage_kind = ${damage_kind}, works = ${works}, works_from = ${works_from}, ready_at = ${ready_at},
      stands_since = ${call.now}
    where x = ${front.x} and y = ${front.y}`;
  if (!parts.length) return;
  await call.all`update plots set item = 'big_part', built_at = ${built_at}
    where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(parts)}) as built (x int, y int))`;
}

/** Whether a street or a player's road runs next to one of the plots. */
export async function touchesRoad(call: Reading, points: Point[]) {
  // Zare Vurez needs no roads: people walk over the sand.
  if (points.every(({ x }) => x >= ISLAND)) return true;
  const sides = points.flatMap(adjacentPlots);
  if (sides.some(({ x, y }) => isRoad(x, y))) return true;
  const road = await call.one`select x from plots where item = 'road'
    and (x, y) in (select x, y from json_to_recordset(${JSON.stringify(sides)}) as sides (x int, y int))`;
  return road !== undefined;
}

const REFUSALS: Record<string, string> = { industrial: 'industry_zone', green: 'house_zone' };

/** Returns the code of a refusal, or null. */
async function whyNotThere(call: Reading, item: CatalogItem, points: Point[]) {
  const fits = ({ x, y }: Point) => (x >= ISLAND ? suitsIsland(item) : suitsZone(item, x, y));
  if (!points.every(fits)) return REFUSALS[item.zone ?? ''] ?? 'wrong_zone';
  return !needsRoad(item) || (await touchesRoad(call, points)) ? null : 'no_road';
}

/** The first of these places where the building can stand. */
export async function needPlace(call: Reading, item: CatalogItem, ...places: Point[][]) {
  let refusal: string | undefined;
  for (const points of places) {
    const code = await whyNotThere(call, item, points);
    if (!code) return points;
    refusal ??= code;
  }
  throw new Refused(refusal ?? 'move_blocked');
}
