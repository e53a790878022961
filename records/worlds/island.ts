/** Zare Vurez: where its land, beach and paths lie, and who may build what there. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';
import { isWork } from '../creations/on-maps.ts';
import { distance } from '../land/land-sale.ts';
import { ISLAND } from '../plots.ts';

/** The number of its world. */
export const ZARE_VUREZ = 1;
/** Plots a side of the square that holds the island. */
export const ISLAND_SIDE = 32;
/** In the middle of the island, along x as along y. */
export const ISLAND_MIDDLE = ISLAND + (ISLAND_SIDE - 1) / 2;
/** The level from which on players may buy and build there. */
export const ISLAND_LEVEL = 9;
/** So many plots are allowed to each player, beside those in the main city. */
export const ISLAND_PLOTS = 8;

/** How deep the beach is, in plots. */
const BEACH = 1.7;

/** How far the shore is from the middle in some direction, in plots. */
export function shoreRadius(angle: number) {
  return 12.2 + 1.6 * Math.sin(3 * angle) + 0.8 * Math.cos(5 * angle);
}

/** How far inland a point lies, in plots; below 0 it is in the sea. */
function inland(x: number, y: number) {
  const [dx, dy] = [x - ISLAND_MIDDLE, y - ISLAND_MIDDLE];
  return shoreRadius(Math.atan2(dy, dx)) - Math.hypot(dx, dy);
}

export function isIslandLand(x: number, y: number) {
  const isInSquare = Math.max(Math.abs(x - ISLAND_MIDDLE), Math.abs(y - ISLAND_MIDDLE)) < ISLAND_SIDE / 2;
  return isInSquare && inland(x, y) >= 0;
}

export function isIslandBeach(x: number, y: number) {
  return isIslandLand(x, y) && inland(x, y) < BEACH;
}

/** Sandy paths run along every eighth row and column. */
export function isIslandPath(x: number, y: number) {
  return isIslandLand(x, y) && ((x - ISLAND) % 8 === 7 || (y - ISLAND) % 8 === 7);
}

/** What suits a garden by the sea. */
const GARDEN = ['palm', 'tree', 'flowers', 'pool', 'fountain', 'path'];

/** What was made for the island may stand there, so may gardens and whatever players win. */
export function suitsIsland({ code, zone, kind, lvl }: CatalogItem) {
  return (
    isWork(code) || zone === 'island' || GARDEN.includes(code) || (kind === 'deco' && lvl >= NOT_FOR_SALE)
  );
}

interface Point {
  x: number;
  y: number;
}

/** What a player has there. */
export interface IslandPlots {
  owned: readonly Point[];
  /** What they may still pay for, beside the plots that they ask for now. */
  ordered: readonly Point[];
}

/** The code of what stands between a player with some plots there and more of them. */
export function whyNotOnIsland(
  points: readonly Point[],
  { owned, ordered }: IslandPlots,
  { level }: { level: number },
) {
  if (level < ISLAND_LEVEL) return 'island_locked';
  if (owned.length + ordered.length + points.length > ISLAND_PLOTS) return 'island_full';
  // What is never paid for joins nothing.
  const own = owned.length ? owned : ordered;
  const isBeside = own.some((mine) => points.some((point) => distance(mine, point) <= 1));
  return !own.length || isBeside ? null : 'island_apart';
}
