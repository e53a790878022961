/** Houses that players paint on 8 × 8 cells: what they may be made of, what they cost, and the comfort they give. */
import type { CatalogItem, HouseDesign, PlotTile } from '../city.ts';
import { TOWN_HOUSE, townHouseComfort } from './town-houses.ts';

declare module '../city.ts' {
  interface PlotTile {
    /** What the design of a designed house has cost. */
    custom_cost?: number | null;
  }

  interface HouseDesign {
    /** The 8 × 8 cells of the plot, row by row from its back edge: "." empty, "g" garden, "p" pool, "r" room. */
    g?: string;
    /** Floors, 1 to 3. */
    f?: number;
    /** The colours of the walls and the roof. */
    w?: string;
    r?: string;
  }
}

export type SimpleHouseDesign = Required<Pick<HouseDesign, 'g' | 'f' | 'w' | 'r'>>;

export const WALLS = ['#f2ede4', '#ffffff', '#e8d3b0', '#c9a27e', '#9aa5b1', '#3b4252', '#e84142', '#8fd0c0'];
export const ROOFS = ['#3b4252', '#1d1d24', '#c0392b', '#8b5a2b', '#2f6f4f', '#f5c542', '#e9e9ea'];
export const FLOORS = [1, 2, 3];
/** What each redesign costs, beside whatever the new house is dearer by. */
const REDESIGN = 1_000;
const LEAST_ROOMS = 4;
/** In hundredths of a per cent. */
const MOST_COMFORT = 1_500;

/** Houses that are ordered with their design, and never from the catalogue. */
export function isDesigned({ code }: Pick<CatalogItem, 'code'>) {
  return code === 'custom' || code === TOWN_HOUSE;
}

/** The design in what came from outside, without anything else that came along. */
export function readDesign(given: unknown): SimpleHouseDesign | null {
  const { g, f, w, r } = Object(given) as Record<string, unknown>;
  const hasCells = typeof g === 'string' && /^[.rgp]{64}$/.test(g);
  if (!hasCells || !FLOORS.includes(f as number)) return null;
  if (!WALLS.includes(w as string) || !ROOFS.includes(r as string)) return null;
  return { g, f: f as number, w: w as string, r: r as string };
}

/** Houses of other designers say their format. */
export function isSimpleHouse(design: HouseDesign | null | undefined): design is HouseDesign {
  return Boolean(design && !design.v);
}

export function cellsOf({ g = '' }: HouseDesign, kind: string) {
  return g.split(kind).length - 1;
}

export function isTooSmall(design: HouseDesign) {
  return cellsOf(design, 'r') < LEAST_ROOMS;
}

export function houseCost(design: SimpleHouseDesign) {
  const { f: floors } = design;
  return 5_000 + 400 * cellsOf(design, 'r') * floors + 300 * cellsOf(design, 'p') + 50 * cellsOf(design, 'g');
}

/** What it adds to all rents of its owner, in hundredths of a per cent. */
export function houseComfort(design: HouseDesign) {
  return Math.min(MOST_COMFORT, 12 * cellsOf(design, 'r') * (design.f ?? 0));
}

/** What the player pays for a house that is worth so much, where a designed house may stand already. */
export function housePrice(cost: number, { custom_cost }: Pick<PlotTile, 'custom_cost'>) {
  return custom_cost == null ? cost : Math.max(0, cost - custom_cost) + REDESIGN;
}

/** The catalogue's entry as it stands on a plot: a designed house has its own price and its own comfort. */
export function asDesigned(item: CatalogItem, { custom_cost, design }: Partial<PlotTile>): CatalogItem {
  if (custom_cost == null || !design) return item;
  const perk = item.code === TOWN_HOUSE ? townHouseComfort(custom_cost) : houseComfort(design);
  return { ...item, cost: custom_cost, perk };
}
