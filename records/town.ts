/** What the whole town shares besides its map. */
import type { OrdinanceCode } from './ordinances.ts';

export type StyleKind = 'skin' | 'hat' | 'shirt' | 'name' | 'carskin';

/** A style that gems buy. */
export interface Style {
  code: string;
  kind: StyleKind;
  name: string;
  gems: number;
}

/** A line in the newspaper. */
export interface NewsItem {
  /** What happened, which gives the line its icon. */
  kind: string;
  text: string;
  at: string;
  /** Where it happened. */
  x: number | null;
  y: number | null;
}

/** The mood of the day, which every rent follows. */
export interface MarketDay {
  label: string;
  /** The move of the Nasdaq, in percent. */
  pct: number;
  /** What all rents are multiplied by. */
  mult: number;
}

/** How many likes a player has got this week. */
export interface LikesRow {
  handle: string;
  likes: number;
}

/** What a clan has built in a block that clans fight for. */
export interface InfluenceRow {
  block: number;
  tag: string;
  influence: number;
}

/** The clan that holds such a block. */
export interface BlockHolder {
  block: number;
  tag: string | null;
}

export interface ZezoHall {
  mayor: string | null;
  ordinance: OrdinanceCode | null;
  /** The Mayor has signed nothing this week. */
  is_waiting: boolean;
}

declare module './wallet/holdings.ts' {
  interface Perks {
    /** Whose cities the player has liked this week. */
    liked?: string[];
  }
}

/** What a player wears, by the codes of the styles. Whoever gives players a look merges it in. */
export interface Avatar {
  hat?: string | null;
  shirt?: string | null;
  /** The colour of the name. */
  name?: string | null;
}

export interface AvatarRow {
  handle: string;
  avatar: Avatar | null;
}

/** A plot that a player offers to others with what stands on it, or that is rented out. */
export interface PlotListing {
  id: number;
  /** "rent" is an offer, and "lease" one that somebody has taken. */
  kind: 'sale' | 'rent' | 'lease';
  x: number;
  y: number;
  /** The building's code; none on empty land. */
  item: string | null;
  seller: string;
  /** City coins; 0 when only $KORL buys it. */
  price: number;
  /** $KORL; null when only coins buy it. */
  korl: number | null;
  days: number | null;
  tenant: string | null;
  end_at: string | null;
  created_at: string;
  /** What partners get of its rent, in per cent. */
  shared?: number | null;
}

export interface HappyHour {
  active: boolean;
  label: string | null;
  /** What burns are multiplied by. */
  mult: number;
  ends: string | null;
}
