import type { OrdinanceCode } from './ordinances.ts';

export type StyleKind = 'skin' | 'hat' | 'shirt' | 'name' | 'carskin';

export interface Style {
  code: string;
  kind: StyleKind;
  name: string;
  gems: number;
}

export interface NewsItem {
  /** The type of event, which selects the line's icon. */
  kind: string;
  text: string;
  at: string;
  x: number | null;
  y: number | null;
}

/** The stock market's mood of the day, which affects all rents. */
export interface MarketDay {
  label: string;
  /** The change of the Nasdaq, in per cent. */
  pct: number;
  /** The factor for all rents. */
  mult: number;
}

export interface LikesRow {
  handle: string;
  likes: number;
}

/** A clan's influence in a contested block, from what it has built there. */
export interface InfluenceRow {
  block: number;
  tag: string;
  influence: number;
}

export interface BlockHolder {
  block: number;
  tag: string | null;
}

export interface ZezoHall {
  mayor: string | null;
  ordinance: OrdinanceCode | null;
  /** Whether the Mayor still has to sign an ordinance this week. */
  is_waiting: boolean;
}

declare module './wallet/holdings.ts' {
  interface Perks {
    /** Players whose cities the player has liked this week. */
    liked?: string[];
  }
}

/** The styles that a player wears, by code. Features merge in their own. */
export interface Avatar {
  hat?: string | null;
  shirt?: string | null;
  name?: string | null;
}

export interface AvatarRow {
  handle: string;
  avatar: Avatar | null;
}

/** A plot that a player offers for sale or rent, or that is rented out. */
export interface PlotListing {
  id: number;
  /** "rent" is an offer, "lease" a rented plot. */
  kind: 'sale' | 'rent' | 'lease';
  x: number;
  y: number;
  /** The building's code. Null on empty land. */
  item: string | null;
  seller: string;
  /** City coins. 0 if only $KORL is accepted. */
  price: number;
  /** $KORL. Null if only coins are accepted. */
  korl: number | null;
  days: number | null;
  tenant: string | null;
  end_at: string | null;
  created_at: string;
  /** The partners' share of the rent, in per cent. */
  shared?: number | null;
}

export interface HappyHour {
  active: boolean;
  label: string | null;
  /** The factor by which burned $KORL counts more. */
  mult: number;
  ends: string | null;
}
