/** My Zezo, a small city that every player builds for themselves. */
import { cityCodes } from './menu.ts';

declare module '../../city.ts' {
  interface MeRecord {
    /** Whether anything stands in it. */
    has_city: boolean;
  }
}

export const FIRST_SIZE = 24;

/** How far services and factories affect homes, in tiles. */
export const REACH = { service: 8, dirt: 3 };
/** Added to the score while there are about as many jobs as people, as a share. */
export const BALANCE_BONUS = 0.1;

/** The weekly race measures growth from the score after these days. Otherwise, the first large save would win. */
export const FIRST_DAYS = 3;

/** A built tile, with coordinates from 0. On a map that isn't rotated, `facing` 0 to 3 is ↙ ↘ ↗ ↖. */
export type MyZezoCell = [x: number, y: number, code: string, facing: number];

/** Everything in the city, in building order. */
interface MyZezoDocument {
  c: MyZezoCell[];
}

export interface MyZezoStats {
  pop: number;
  jobs: number;
  /** In per cent. */
  happy: number;
  greens: number;
  services: number;
  /** Buildings such as homes and shops, and how many of them are next to a road. */
  buildings: number;
  connected: number;
}

/** Reaching the score `s` pays `c` coins, once. */
export interface Milestone {
  s: number;
  c: number;
  badge: string | null;
}

export interface MyZezoRules {
  /** The possible sizes of the land in tiles per side, and the score that unlocks each. */
  sizes: number[];
  unlock: number[];
  ms: Milestone[];
  /** Points that a like adds to the score. */
  like: number;
}

/** The answer of `empire_mycity_get`. */
export interface MyZezoCity {
  handle: string;
  mine: boolean;
  size: number;
  data: MyZezoDocument;
  /** Increases with every save. 0 for a city that hasn't been saved. */
  version: number;
  /** Ids that pages gave to the last saves. Only for the player's own city. */
  saves: string[];
  /** The Zezo Score, and the part of it that comes from buildings. */
  score: number;
  base: number;
  /** Growth of the score since Monday. */
  week: number;
  stats: MyZezoStats;
  likes: number;
  liked: boolean;
  /** Visits by other players. */
  views: number;
  /** The number of built tiles. */
  n: number;
  /** The next tax in coins, and when it can be collected. */
  tax: number;
  tax_ready: boolean;
  tax_next: string | null;
  /** Scores whose milestone was paid. */
  ms_done: number[];
  badges: string[];
  rules: MyZezoRules;
}

/**
 * The answer of `empire_mycity_save`. `p_version` is the version that `p_data` is based on, and `p_save` an id by which
 * a page finds out whether a save without an answer arrived. Refuses with `city_changed` if another device has saved in
 * the meantime. The page then applies its changes to the current city.
 */
export interface MyZezoSaved
  extends Pick<
    MyZezoCity,
    'version' | 'score' | 'base' | 'week' | 'stats' | 'tax' | 'tax_ready' | 'tax_next'
  > {
  /** Milestones that this save has reached. */
  milestones: Milestone[];
}

function isTile(value: unknown, size: number): value is number {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) < size;
}

function isCell(value: unknown, size: number): value is MyZezoCell {
  if (!Array.isArray(value) || value.length !== 4) return false;
  const [x, y, code, facing] = value;
  return isTile(x, size) && isTile(y, size) && cityCodes.has(code) && isTile(facing, 4);
}

/** Reads the cells of a document. Returns undefined if one is invalid, or if two are on the same tile. */
export function readCells(data: unknown, size: number) {
  const cells = (data as Partial<MyZezoDocument> | null)?.c;
  if (!Array.isArray(cells) || !cells.every((cell) => isCell(cell, size))) return undefined;
  const tiles = new Set(cells.map(([x, y]) => x * size + y));
  return tiles.size === cells.length ? cells : undefined;
}

/** The number of cities in the list. */
export const KNOWN_CITIES = 100;

/** A row of `empire_mycity_list`, the best city first. */
export interface MyZezoRow {
  handle: string;
  score: number;
  likes: number;
  views: number;
}

/** The answer of `empire_mycity_board`: the race for the fastest growth in a week. */
export interface MyZezoRace {
  ends: string;
  prizes: number[];
  /** This week, the fastest first. */
  now: { handle: string; growth: number }[];
  last: { rank: number; handle: string; growth: number; prize: number }[];
  /** Whether the player can win. Null for guests. */
  can_win: boolean | null;
  /** When the growth of the player's city begins to count. Null if it already does, and for guests. */
  counts_from: string | null;
}
