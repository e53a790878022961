import {
  type ParkCatalogItem,
  type ParkKind,
  pricesOf,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import {
  type Cell,
  keyOf,
  PARK_SIDE,
  PARK_START,
  pkAnchor,
  pkFit,
  pkFits,
  pkGrid,
} from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { parkWays } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { toast } from '../../../../core/message.ts';
import { slot } from '../../../../core/slot.ts';
import { zezoDraw } from '../../../../map/showing.ts';
import { cv, plotUnder } from '../../../../map/view/camera.ts';
import { TOUCH } from '../../../../map/view/touch.ts';
import { PARK } from '../state.ts';

export const SHELVES: [kind: ParkKind, icon: string, label: string][] = [
  ['path', '🟫', 'Paths'],
  ['ride', '🎢', 'Rides'],
  ['stall', '🍔', 'Shops'],
  ['decor', '🌳', 'Scenery'],
];

/** Where an object would be built, even if there is no room for it. */
export interface Plan {
  entry: ParkCatalogItem;
  /** The first cell of its footprint. */
  at: Cell;
  fits: boolean;
}

/** What the player is doing, besides the tool and the selection. */
export const hand = {
  plan: null as Plan | null,
  /** A suggested place for the tool. It stays visible while the mouse is elsewhere. */
  advice: null as Plan | null,
  path: [] as Cell[],
  shelf: 'path' as ParkKind | null,
  /** Whether the menu is open on the map. Only for screens without the panel beside it. */
  chooses: false,
};

export const handChanged = slot(() => zezoDraw());

export const handMoved = slot(() => zezoDraw());

/** Returns what a tap builds, if anything. */
export function toolInHand() {
  return PARK.view?.mine && PARK.tool ? PARK.byCode.get(PARK.tool) : undefined;
}

/** Picks what to build, or nothing. Closes the menu unless `chooses` is set. */
export function takeTool(code: string | null, chooses = false) {
  Object.assign(PARK, { tool: code, sel: null });
  hand.chooses = chooses;
  const entry = toolInHand();
  if (entry) hand.shelf = entry.kind;
  Object.assign(hand, { plan: null, advice: entry ? planBesidePath(entry) : null });
  if (entry?.kind === 'path' && TOUCH) toast('👆 Draw the path with one finger, move the map with two');
  handChanged();
}

/** Lets the player build the same again, without suggesting a place for it. */
export function keepTool() {
  Object.assign(hand, { plan: null, advice: null });
  handChanged();
}

export function openShelf(kind: ParkKind | null) {
  hand.shelf = kind;
  takeTool(null, true);
}

export function selectItem(item?: ParkItem) {
  Object.assign(PARK, { tool: null, sel: item?.id ?? null });
  Object.assign(hand, { plan: null, advice: null, chooses: false });
  handChanged();
}

/** Returns the object on each cell, without one that is being moved. */
export function gridNow(without?: ParkItem) {
  const items = PARK.view?.items ?? [];
  return pkGrid(without ? items.filter(({ id }) => id !== without.id) : items, PARK.byCode);
}

export function planAt(entry: ParkCatalogItem, [u, v]: Cell, moved?: ParkItem): Plan {
  const spot = pkFit(entry, u, v, gridNow(moved));
  return {
    entry,
    at: spot ?? pkAnchor(entry, u, v),
    fits: Boolean(spot),
  };
}

/** Whether guests can't reach a ride or stall there, although the gate has a path. */
export function isLostAt(entry: ParkCatalogItem, [x, y]: Cell) {
  if (!pricesOf(entry)) return false;
  const placed = { code: entry.code, x, y };
  const routes = parkWays([...(PARK.view?.items ?? []), placed], PARK.byCode);
  return Boolean(routes.entry) && !routes.doors.some(({ item }) => item === placed);
}

/** The middle of the map that the tools don't cover, as a fraction of its height. */
const IN_SIGHT = 0.38;
/** Each side at a path is worth this many cells of distance. */
const PER_DOOR = 2;
/** A penalty for places at the fence behind the gate, in cells of distance. */
const HIDDEN_PENALTY = 12;

/** Suggests a place for a ride or stall: at a path, close to the middle of the view. */
function planBesidePath(entry: ParkCatalogItem): Plan | null {
  if (!PARK.view || (entry.kind !== 'ride' && entry.kind !== 'stall')) return null;
  const grid = gridNow();
  const canvas = cv();
  const middle = plotUnder((canvas?.clientWidth ?? 0) / 2, (canvas?.clientHeight ?? 0) * IN_SIGHT);
  if (!middle) return null;
  const doors = new Map<string, number>();
  for (const key of parkWays(PARK.view.items, PARK.byCode).paths)
    for (const spot of spotsAround(entry, cellOf(key))) doors.set(spot, (doors.get(spot) ?? 0) + 1);
  const cost = ([spot, count]: [string, number]) => {
    const [u, v] = cellOf(spot);
    return (
      Math.hypot(u + entry.w / 2 + PARK_START - middle.x, v + entry.h / 2 + PARK_START - middle.y) -
      PER_DOOR * count +
      (v + entry.h === PARK_SIDE ? HIDDEN_PENALTY : 0)
    );
  };
  const [best] = [...doors]
    .filter(([spot]) => pkFits(entry, ...cellOf(spot), grid))
    .sort((one, other) => cost(one) - cost(other));
  return best ? { entry, at: cellOf(best[0]), fits: true } : null;
}

function cellOf(key: string) {
  return key.split(',').map(Number) as [u: number, v: number];
}

/** Returns all positions in which an object touches this cell. */
function spotsAround({ w, h }: ParkCatalogItem, [u, v]: Cell) {
  const across = Array.from({ length: w }, (_, index) => u - index);
  const down = Array.from({ length: h }, (_, index) => v - index);
  return [
    ...across.flatMap((x) => [keyOf(x, v + 1), keyOf(x, v - h)]),
    ...down.flatMap((y) => [keyOf(u + 1, y), keyOf(u - w, y)]),
  ];
}
