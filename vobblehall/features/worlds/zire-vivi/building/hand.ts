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
import { slot } from '../../../../core/slot.ts';
import { zezoDraw } from '../../../../map/showing.ts';
import { cv, plotUnder } from '../../../../map/view/camera.ts';
import { PARK } from '../state.ts';

/** What can be built, as players look for it. */
export const SHELVES: [kind: ParkKind, icon: string, label: string][] = [
  ['path', '🟫', 'Paths'],
  ['ride', '🎢', 'Rides'],
  ['stall', '🍔', 'Shops'],
  ['decor', '🌳', 'Scenery'],
];

/** Where something would stand, or would if there were room. */
export interface Plan {
  entry: ParkCatalogItem;
  /** The first cell of its footprint. */
  at: Cell;
  fits: boolean;
  /** No path leads guests there. */
  isLost?: boolean;
}

/** What the player is doing, beside the tool and the selection. */
export const hand = {
  plan: null as Plan | null,
  /** A good place for what is in hand. It stays in sight while the mouse comes from elsewhere. */
  advice: null as Plan | null,
  /** The path under the finger. */
  way: [] as Cell[],
  /** What the player chooses from; nothing while the shelf is closed. */
  shelf: 'path' as ParkKind | null,
  /** The shelves are open on the map, where the panel doesn't stand beside it. */
  chooses: false,
};

/** The player has taken or selected something else: the tools on the map and the panel follow. */
export const handChanged = slot(() => zezoDraw());

/** A finger moves on with it. */
export const handMoved = slot(() => zezoDraw());

/** What a tap builds. */
export function toolInHand() {
  return PARK.view?.mine && PARK.tool ? PARK.byCode.get(PARK.tool) : undefined;
}

/** Takes something in hand to build it, or nothing any more. Either way the map is needed more than the shelves. */
export function takeTool(code: string | null, chooses = false) {
  Object.assign(PARK, { tool: code, sel: null });
  hand.chooses = chooses;
  const entry = toolInHand();
  if (entry) hand.shelf = entry.kind;
  Object.assign(hand, { plan: null, advice: entry ? besideAPath(entry) : null });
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

/** What covers each cell now, without something that is about to move. */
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
    isLost: Boolean(spot && isLostAt(entry, spot)),
  };
}

/** Whether guests, who have a path from the gate, get to no ride or stall there. */
export function isLostAt(entry: ParkCatalogItem, [x, y]: Cell) {
  if (!pricesOf(entry)) return false;
  const placed = { code: entry.code, x, y };
  const ways = parkWays([...(PARK.view?.items ?? []), placed], PARK.byCode);
  return Boolean(ways.entry) && !ways.doors.some(({ item }) => item === placed);
}

/** The middle of what the tools leave of the map, from its upper edge. */
const IN_SIGHT = 0.38;
/** Each side of a building that lies at a path counts as much as so many cells that it is further away. */
const PER_DOOR = 2;
/** And so many that it stands at the fence, behind the gate. */
const HIDDEN = 12;

/** A good place for a ride or a stall: along a path, close to what the player looks at. */
function besideAPath(entry: ParkCatalogItem): Plan | null {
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
      (v + entry.h === PARK_SIDE ? HIDDEN : 0)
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

/** Where something could stand that has this cell at one of its sides. */
function spotsAround({ w, h }: ParkCatalogItem, [u, v]: Cell) {
  const across = Array.from({ length: w }, (_, index) => u - index);
  const down = Array.from({ length: h }, (_, index) => v - index);
  return [
    ...across.flatMap((x) => [keyOf(x, v + 1), keyOf(x, v - h)]),
    ...down.flatMap((y) => [keyOf(u + 1, y), keyOf(u - w, y)]),
  ];
}
