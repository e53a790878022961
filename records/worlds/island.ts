/** Zare Vurez: its land, beach and paths, and who may build what there. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';
import { isWork } from '../creations/on-maps.ts';
import { distance } from '../land/land-sale.ts';
import { ISLAND } from '../plots.ts';

export const ZARE_VUREZ = 1;
/** Plots per side of the square around the island. */
export const ISLAND_SIDE = 32;
/** The centre of the island, in x as in y. */
export const ISLAND_MIDDLE = ISLAND + (ISLAND_SIDE - 1) / 2;
/** The level that unlocks buying and building there. */
export const ISLAND_LEVEL = 9;
/** Plots per player, not counting those in the main city. */
export const ISLAND_PLOTS = 8;

/** The width of the beach in plots. */
const BEACH = 1.7;

/** The distance from the centre to the shore in some direction, in plots. */
export function shoreRadius(angle: number) {
  return 12.2 + 1.6 * Math.sin(3 * angle) + 0.8 * Math.cos(5 * angle);
}

/** The distance of a point from the shore, in plots. Negative in the sea. */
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

/** Buildings of the main city that fit into a garden by the sea. */
const GARDEN = ['palm', 'tree', 'flowers', 'pool', 'fountain', 'path'];

/** Allows buildings made for the island, works of players, gardens, and decorations that players win. */
export function suitsIsland({ code, zone, kind, lvl }: CatalogItem) {
  return (
    isWork(code) || zone === 'island' || GARDEN.includes(code) || (kind === 'deco' && lvl >= NOT_FOR_SALE)
  );
}

interface Point {
  x: number;
  y: number;
}

export interface IslandPlots {
  owned: readonly Point[];
  /** Plots that the player has ordered and can still pay for, apart from the ones in question. */
  ordered: readonly Point[];
}

/** Returns an error code if the player can't have these plots. */
export function whyNotOnIsland(
  points: readonly Point[],
  { owned, ordered }: IslandPlots,
  { level }: { level: number },
) {
  if (level < ISLAND_LEVEL) return 'island_locked';
  if (owned.length + ordered.length + points.length > ISLAND_PLOTS) return 'island_full';
  // Ordered plots may never be paid for, so new ones can't rely on touching them.
  const own = owned.length ? owned : ordered;
  const isBeside = own.some((plot) => points.some((point) => distance(plot, point) <= 1));
  return !own.length || isBeside ? null : 'island_apart';
}
