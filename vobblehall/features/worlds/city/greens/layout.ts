import { blockOf, CN, DT, isLand, isRoad, zoneXY } from '../../../../../records/plots.ts';
import { isReserved } from '../../../../../records/reserved-land.ts';
import { bigAnchor } from '../../../../map/buildings/large-buildings.ts';
import { myRoad } from '../../../../map/ground/streets.ts';
import { isPlaza, SIDES, tileAt } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { v3Mine } from '../../../../map/plots/identity.ts';
import { cachedPerCity } from '../../../../map/plots/signatures.ts';
import { qOf } from '../districts/quarters.ts';
import { COURTS } from './courts.ts';
import { GARDENS } from './gardens.ts';
import type { Green } from './green.ts';

/** A green on the map, at the plot of its corner. */
export interface PlacedGreen {
  green: Green;
  x: number;
  y: number;
  /** Whether its sides are swapped. */
  isTurned: boolean;
  /** Differs from that of any other green at the same place. */
  id: string;
}

const ZONES = new Set(['zezo', 'downtown', 'suburbs', 'south']);
/** Plots along each side of a block. Greens don't extend beyond it, as the ground is painted by blocks. */
const SIDE = 8;

export function greenAt(x: number, y: number) {
  const [left, top] = [x - (x % SIDE), y - (y % SIDE)];
  const block = left * CN + top;
  const places = cache().get(block) ?? layOut(left, top);
  cache().set(block, places);
  return places.get(x * CN + y);
}

const cache = cachedPerCity(() => new Map<number, Map<number, PlacedGreen>>());

/** Fills the free land of a block: first with large greens in the middle, then with smaller ones. */
function layOut(left: number, top: number) {
  const places = new Map<number, PlacedGreen>();
  if (!ZONES.has(zoneXY(left, top))) return places;
  const block = blockOf(left, top);
  const { large, medium, small, lawns } = block === DT || qOf(block) === 'fin' ? COURTS : GARDENS;
  const free = plotsWithin(left, top, SIDE, SIDE).filter(([x, y]) => isFree(x, y));
  const inner = new Set(free.filter(([x, y]) => !isForSale(x, y)).map(([x, y]) => x * CN + y));
  const away = ([x, y]: readonly [number, number]) => Math.abs(x - left - 2) + Math.abs(y - top - 2);
  const corners = free.toSorted((one, other) => away(one) - away(other));
  const find = (green: Green) =>
    [false, true]
      .map((isSwapped) => isSwapped === hsh(left, top) % 2 > 0)
      .flatMap((isTurned) => corners.map(([x, y]) => placed(green, x, y, isTurned)))
      .find((place) =>
        plotsOf(place).every(([x, y]) => inner.has(x * CN + y) && x - left < SIDE && y - top < SIDE),
      );
  const placeGreen = (place: PlacedGreen) => {
    for (const [x, y] of plotsOf(place)) {
      places.set(x * CN + y, place);
      inner.delete(x * CN + y);
    }
  };
  const blockIndex = (left + top) / SIDE;
  for (const green of large[blockIndex % 2] as readonly Green[]) {
    const place = find(green);
    if (place) placeGreen(place);
  }
  for (let next = blockIndex, missing = 0; missing < medium.length; next++) {
    const place = find(medium[next % medium.length] as Green);
    if (place) placeGreen(place);
    missing = place ? 0 : missing + 1;
  }
  for (const [x, y] of free) {
    if (places.has(x * CN + y)) continue;
    const kinds = inner.has(x * CN + y) ? small : lawns;
    const green = kinds[hsh(x, y) % kinds.length] as Green;
    places.set(x * CN + y, placed(green, x, y, hsh(y, x) % 2 > 0));
  }
  return places;
}

function placed(green: Green, x: number, y: number, isTurned: boolean): PlacedGreen {
  return { green, x, y, isTurned, id: [x, y, isTurned, green.size, green.things.length].join() };
}

function plotsOf({ green: { size }, x, y, isTurned }: PlacedGreen) {
  const [across, down] = isTurned ? [size[1], size[0]] : size;
  return plotsWithin(x, y, across, down);
}

function plotsWithin(left: number, top: number, across: number, down: number) {
  return Array.from(
    { length: across * down },
    (_, index) => [left + Math.floor(index / down), top + (index % down)] as const,
  );
}

function isFree(x: number, y: number) {
  return isLand(x, y) && !isReserved(x, y) && !tileAt(x, y) && !isPlaza(x, y) && !bigAnchor({ x, y });
}

/** Whether the player may want to buy a plot: beside a street, or next to their own land. Such plots only get lawns. */
function isForSale(x: number, y: number) {
  const isStreet = ([dx, dy]: readonly [number, number]) => isRoad(x + dx, y + dy) || myRoad(x + dx, y + dy);
  return SIDES.some(isStreet) || plotsWithin(x - 1, y - 1, 3, 3).some(([px, py]) => v3Mine(tileAt(px, py)));
}

/** Whether a plot is the last of its green to be painted. The ground of the whole green is drawn with it. */
export function isLastOf(place: PlacedGreen, x: number, y: number) {
  const last = plotsOf(place).at(-1);
  return last?.[0] === x && last[1] === y;
}
