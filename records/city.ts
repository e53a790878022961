/** What the page and the server tell each other about the shared city. A feature merges its own fields in. */
import type { BuildJob } from './building-time.ts';

/** The owner of everything that is the city's own. */
export const CITY_ACCOUNT = 'deduvevu';

/** A plot that somebody owns, in the main city (x and y from 0) or on Zare Vurez (from 100). */
export interface PlotTile {
  x: number;
  y: number;
  /** The owner. */
  handle: string;
  /** The building's code; none on empty land. */
  item?: string | null;
  /** The owner's level, clan tag and whether they are in debt. */
  level?: number | null;
  clan?: string | null;
  debt?: boolean | null;
  /** The way the building was turned, 0 to 3; none: it faces the street by itself. */
  rot?: number | null;
  skin?: string | null;
  design?: HouseDesign | null;
  /** Who drew a painted house; none where nobody remembers. */
  designer?: string | null;
  /** Upgrades, 0 to 3. */
  upg?: number | null;
  built_at?: string | null;
  /** What is being built there; the page adds it from its own list. */
  job?: BuildJob | undefined;
  /** Set until the damage is repaired. */
  damaged_at?: string | null;
  damage_kind?: string | null;
  /** What is parked on a driveway, and its look. */
  car?: string | null;
  car_skin?: string | null;
}

/** A house that a player designed. Each designer merges in the fields of its own format. */
export interface HouseDesign {
  /** The format; none for a house painted on 8 × 8 cells. */
  v?: number;
}

/** What can be built. */
export interface CatalogItem {
  code: string;
  name: string;
  kind: 'home' | 'biz' | 'deco';
  /** What it does for the plots around it. */
  svc: 'police' | 'fire' | 'hospital' | 'school' | 'park' | 'transit' | 'industry' | null;
  /** How many plots away that reaches. */
  radius: number;
  /** The level that unlocks it; from 99 it is never for sale. */
  lvl: number;
  cost: number;
  /** Coins a day before any bonus. */
  rent: number;
  /** Hundredths of a per cent: a home's comfort, or what a decoration adds to each shop beside it. */
  perk: number;
  /** $KORL that the owner must hold. */
  hold_min: number;
  /** Plots a side. */
  size: 1 | 2 | 3;
  /** The only zone where it may stand; "green" are those of houses with gardens. */
  zone: 'industrial' | 'harbor' | 'island' | 'green' | null;
  sort: number;
  blurb: string;
}

/** A block that belongs to a clan. */
export interface ClanDistrict {
  block: number;
  tag: string;
  name: string;
  hq_level: number;
  /** What the members have given for their headquarters, in coins. */
  hq: number;
}

/** The signed-in player's empire. */
export interface MeRecord {
  handle: string;
  /** City coins; below 0 in debt. */
  balance: number;
  level: number;
  /** The empire's worth. */
  value: number;
  /** Plots owned, and allowed at this level. */
  tiles: number;
  max_tiles: number;
  debt_since: string | null;
  /** What is built is worth this much; the level began at `cur`, and the next one begins at `next`. */
  built?: number;
  cur?: number | null;
  next?: number | null;
}

/** The answer of `empire_level_info`. */
export interface LevelInfo {
  built: number | null;
  level: number;
  cur: number | null;
  next: number | null;
}

/** A player on the list of the wealthiest. */
export interface BoardRow {
  handle: string;
  level: number;
  value: number;
  clan?: string | null;
  debt?: boolean | null;
  is_bot?: boolean | null;
}

/** "water": jet skis and other small craft. */
export type VehicleKind = 'car' | 'boat' | 'jet' | 'water';

/** A car, boat or jet that can be bought. */
export interface CarModel {
  code: string;
  name: string;
  kind: VehicleKind;
  cost: number;
  /** The price in $KORL of one that coins don't buy. */
  korl: number | null;
  lvl: number;
  blurb: string;
}

/** A player's car, boat or jet on the map. */
export interface TrafficRow {
  handle: string;
  model: string;
  skin: string | null;
  kind: VehicleKind;
  /** The plot that it belongs to. */
  x: number | null;
  y: number | null;
}
