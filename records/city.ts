/** Types of the shared city, as the page reads it from the server. Features add fields by declaration merging. */
import type { BuildJob } from './building-time.ts';

/** Owns the city's own plots and buildings. */
export const CITY_ACCOUNT = 'deduvevu';

/** An owned plot in the main city (x and y from 0) or on Zare Vurez (from 100). */
export interface PlotTile {
  x: number;
  y: number;
  /** The owner. */
  handle: string;
  /** The building's code. Missing on empty land. */
  item?: string | null;
  /** The owner's level, clan tag, and whether they are in debt. */
  level?: number | null;
  clan?: string | null;
  debt?: boolean | null;
  /** The rotation, 0 to 3. If missing, the building faces the street. */
  rot?: number | null;
  skin?: string | null;
  design?: HouseDesign | null;
  /** The player who drew a painted house, if known. */
  designer?: string | null;
  /** Upgrades, 0 to 3. */
  upg?: number | null;
  built_at?: string | null;
  /** The construction under way. The page adds it from a list of its own. */
  job?: BuildJob | undefined;
  /** Set until the damage is repaired. */
  damaged_at?: string | null;
  damage_kind?: string | null;
  /** The vehicle on a driveway, and its skin. */
  car?: string | null;
  car_skin?: string | null;
}

/** A house that a player designed. Each design tool merges in the fields of its format. */
export interface HouseDesign {
  /** The version of the format. Missing for houses painted on 8 × 8 cells. */
  v?: number;
}

export interface CatalogItem {
  code: string;
  name: string;
  kind: 'home' | 'biz' | 'deco';
  /** The service for the plots around it. */
  svc: 'police' | 'fire' | 'hospital' | 'school' | 'park' | 'transit' | 'industry' | null;
  /** The service's reach in plots. */
  radius: number;
  /** The level that unlocks it. From 99, it isn't for sale. */
  lvl: number;
  cost: number;
  /** Coins a day, before bonuses. */
  rent: number;
  /** In hundredths of a per cent: the comfort of a home, or the bonus of a decoration for each shop next to it. */
  perk: number;
  /** $KORL that the owner has to hold. */
  hold_min: number;
  /** Plots per side. */
  size: 1 | 2 | 3;
  /** The only zone that allows it. "green" means suburbs and hills. */
  zone: 'industrial' | 'harbor' | 'island' | 'green' | null;
  sort: number;
  blurb: string;
}

export interface ClanDistrict {
  block: number;
  tag: string;
  name: string;
  hq_level: number;
  /** Coins that the members have given for their headquarters. */
  hq: number;
}

/** The signed-in player's own record. */
export interface MeRecord {
  handle: string;
  /** City coins. Negative in debt. */
  balance: number;
  level: number;
  /** The empire's value, in coins. */
  value: number;
  /** Owned plots, and the limit at this level. */
  tiles: number;
  max_tiles: number;
  debt_since: string | null;
  /** From `empire_level_info`: the empire's value, and where this level and the next one begin. */
  built?: number;
  cur?: number | null;
  next?: number | null;
}

export interface LevelInfo {
  built: number | null;
  level: number;
  cur: number | null;
  next: number | null;
}

/** A row of the list of the wealthiest players. */
export interface BoardRow {
  handle: string;
  level: number;
  value: number;
  clan?: string | null;
  debt?: boolean | null;
  /** Whether it is any AI player, not only an AI trader. */
  is_bot?: boolean | null;
}

/** "water" stands for jet skis and other small craft. */
export type VehicleKind = 'car' | 'boat' | 'jet' | 'water';

export interface CarModel {
  code: string;
  name: string;
  kind: VehicleKind;
  cost: number;
  /** The price of vehicles that coins can't buy. */
  korl: number | null;
  lvl: number;
  blurb: string;
}

export interface TrafficRow {
  handle: string;
  model: string;
  skin: string | null;
  kind: VehicleKind;
  /** The owner's first plot. */
  x: number | null;
  y: number | null;
}
