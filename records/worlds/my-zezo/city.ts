/** My Zezo, a small city that every player builds for themselves, as page and server tell each other of it. */
import { cityCodes } from './menu.ts';

declare module '../../city.ts' {
  interface MeRecord {
    /** Something has been built there. */
    has_city: boolean;
  }
}

/** Tiles along each side of the land that everybody begins with. */
export const FIRST_SIZE = 24;

/**
 * In the weekly race, growth counts from the score that a city has after its first days: an empty field can't win by moving
 * a whole town in.
 */
export const FIRST_DAYS = 3;

/** One built tile, counted from 0. It faces ↙ ↘ ↗ ↖ on a map that isn't turned. */
export type MyZezoCell = [x: number, y: number, code: string, facing: number];

/** All that stands there, in the order in which it was built. */
export interface MyZezoDocument {
  c: MyZezoCell[];
}

export interface MyZezoStats {
  /** People, and the jobs for them. */
  pop: number;
  jobs: number;
  /** In percent. */
  happy: number;
  greens: number;
  services: number;
  /** Homes, shops and the like, and how many of them stand next to a road. */
  buildings: number;
  connected: number;
}

/** The score `s` pays `c` coins once. */
export interface Milestone {
  s: number;
  c: number;
  badge: string | null;
}

export interface MyZezoRules {
  /** Sides of the land in tiles, and the score that opens each. */
  sizes: number[];
  unlock: number[];
  ms: Milestone[];
  /** What a like adds to the score. */
  like: number;
}

/** The answer of `empire_mycity_get`. */
export interface MyZezoCity {
  handle: string;
  mine: boolean;
  /** Tiles along each side of the land. */
  size: number;
  data: MyZezoDocument;
  /** Counted up by every save, from 0 for a city that hasn't been saved yet. */
  version: number;
  /** The last saves by the names that pages gave them; of one's own city only. */
  saves: string[];
  /** The Zezo Score, and what of it comes from the buildings. */
  score: number;
  base: number;
  /** By how much the score has grown since Monday. */
  week: number;
  stats: MyZezoStats;
  likes: number;
  /** The caller likes it. */
  liked: boolean;
  /** How often other players came. */
  views: number;
  /** How much stands there. */
  n: number;
  /** What the next tax brings, in coins, and from when on. */
  tax: number;
  tax_ready: boolean;
  tax_next: string | null;
  /** The scores whose coins were paid. */
  ms_done: number[];
  badges: string[];
  rules: MyZezoRules;
}

/**
 * The answer of `empire_mycity_save`, which gets the whole document in `p_data`, and in `p_version` the version that was
 * changed. `p_save` names the save, for a page that gets no answer. It refuses with `city_changed` when another device has
 * saved since: what was changed here then goes into the city as it is now.
 */
export interface MyZezoSaved
  extends Pick<
    MyZezoCity,
    'version' | 'score' | 'base' | 'week' | 'stats' | 'tax' | 'tax_ready' | 'tax_next'
  > {
  /** Those that this save has reached. */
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

/** The cells of a document; nothing where one of them can't stand on such land, or two stand on the same tile. */
export function readCells(data: unknown, size: number) {
  const cells = (data as Partial<MyZezoDocument> | null)?.c;
  if (!Array.isArray(cells) || !cells.every((cell) => isCell(cell, size))) return undefined;
  const tiles = new Set(cells.map(([x, y]) => x * size + y));
  return tiles.size === cells.length ? cells : undefined;
}

/** So many are told of at once. */
export const KNOWN_CITIES = 100;

/** A line of `empire_mycity_list`, the best city first. */
export interface MyZezoRow {
  handle: string;
  score: number;
  likes: number;
  views: number;
}

/** The answer of `empire_mycity_board`: whose score grows most in a week. */
export interface MyZezoRace {
  ends: string;
  /** Coins for the first, the second and the third place. */
  prizes: number[];
  /** This week, the fastest first. */
  now: { handle: string; growth: number }[];
  /** Who won last week. */
  last: { rank: number; handle: string; growth: number; prize: number }[];
  /** The caller can win; null for guests. */
  can_win: boolean | null;
  /** From when on the growth of the caller's city counts; null once it does, and for guests. */
  counts_from: string | null;
}
