/** Houses that players paint on 8 × 8 cells: allowed parts, price and comfort. */
import type { CatalogItem, HouseDesign, PlotTile } from '../city.ts';
import { TOWN_HOUSE, townHouseComfort } from './town-houses.ts';

declare module '../city.ts' {
  interface PlotTile {
    custom_cost?: number | null;
  }

  interface HouseDesign {
    /** The 8 × 8 cells of the plot, row by row from the back: "." empty, "g" garden, "p" pool, "r" room. */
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
/** The fee for each redesign, on top of any increase in price. */
export const REDESIGN = 1_000;
export const MIN_ROOMS = 4;
const BASE = 5_000;
const ROOM = 400;
export const CHEAPEST_HOUSE = BASE + ROOM * MIN_ROOMS;
/** In hundredths of a per cent. */
const MAX_COMFORT = 1_500;

/** Houses that are ordered with a design. They aren't for sale in the catalogue. */
export function isDesigned({ code }: Pick<CatalogItem, 'code'>) {
  return code === 'custom' || code === TOWN_HOUSE;
}

/** Picks a design from untrusted input. Returns null if it is invalid. */
export function readDesign(input: unknown): SimpleHouseDesign | null {
  const { g, f, w, r } = Object(input) as Record<string, unknown>;
  const hasCells = typeof g === 'string' && /^[.rgp]{64}$/.test(g);
  if (!hasCells || !FLOORS.includes(f as number)) return null;
  if (!WALLS.includes(w as string) || !ROOFS.includes(r as string)) return null;
  return { g, f: f as number, w: w as string, r: r as string };
}

/** Only the other design tools set a format. */
export function isSimpleHouse(design: HouseDesign | null | undefined): design is HouseDesign {
  return Boolean(design && !design.v);
}

export function cellsOf({ g = '' }: HouseDesign, kind: string) {
  return g.split(kind).length - 1;
}

export function isTooSmall(design: HouseDesign) {
  return cellsOf(design, 'r') < MIN_ROOMS;
}

export function houseCost(design: SimpleHouseDesign) {
  const { f: floors } = design;
  return BASE + ROOM * cellsOf(design, 'r') * floors + 300 * cellsOf(design, 'p') + 50 * cellsOf(design, 'g');
}

/** Added to all rents of the owner, in hundredths of a per cent. */
export function houseComfort(design: HouseDesign) {
  return Math.min(MAX_COMFORT, 12 * cellsOf(design, 'r') * (design.f ?? 0));
}

/** The price of a new design on a plot where a designed house may already stand. */
export function housePrice(cost: number, { custom_cost }: Pick<PlotTile, 'custom_cost'>) {
  return custom_cost == null ? cost : Math.max(0, cost - custom_cost) + REDESIGN;
}

/** The catalogue item with the price and the comfort of this designed house. */
export function asDesigned(item: CatalogItem, { custom_cost, design }: Partial<PlotTile>): CatalogItem {
  if (custom_cost == null || !design) return item;
  const perk = item.code === TOWN_HOUSE ? townHouseComfort(custom_cost) : houseComfort(design);
  return { ...item, cost: custom_cost, perk };
}
