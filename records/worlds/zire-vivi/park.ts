/** Zire Vivi, the theme park of each player. */

export interface ParkItem {
  id: number;
  code: string;
  /** The cell with the lowest u and v. */
  x: number;
  y: number;
  /** 1 if it is rotated. The footprint stays the same, as only square items can be rotated. */
  rot: 0 | 1;
  /** The price for guests. Null for paths and scenery, which are free. */
  price: number | null;
  /** The refund in coins for removing it. */
  back: number;
}

export interface ParkStats {
  /** From 0 to 100. */
  rating: number;
  /** Rides that guests can reach from the gate. */
  rides: number;
  guests: number;
  per_day: number;
  tickets: number;
  ride_income: number;
  stall_income: number;
}

export interface ParkView {
  /** A handle with its at sign. */
  owner: string;
  /** The name that the owner has given it. Empty if there is none. */
  name: string;
  /** The price of a ticket in coins, for the city's guests and for visiting players. */
  fee: number;
  mine: boolean;
  /** Visits by other players. */
  visits: number;
  items: ParkItem[];
  stats: ParkStats;
  /** Coins in the till for `empire_park_collect`. 0 for visitors. */
  till: number;
  /** When the till is full, and guests stop paying until it is emptied. Null without income, and for visitors. */
  full_at: string | null;
}

/** The number of parks in the list. */
export const KNOWN_PARKS = 60;

/** A row of `empire_park_top`, the best park first. */
export interface ParkRow {
  owner: string;
  name: string;
  /** From 0 to 100. */
  rating: number;
  rides: number;
  visits: number;
  /** The player's entry fee now. Free in their own park, and for further visits on the same day. */
  fee: number;
}

export interface ParkNote {
  id: number;
  handle: string;
  at: string;
  body: string;
  can_del: boolean;
  /** The entry fee of the author's park for the player. Null if there is no park. */
  fee: number | null;
}

export interface ParkSocial {
  /** Likes since the park opened, and in this week. */
  likes: number;
  week: number;
  liked: boolean;
  /** The newest entries, and the number of all entries. */
  notes: ParkNote[];
  signed: number;
  /** The parks with the most likes in the last seven days. */
  top: { handle: string; likes: number; fee: number }[];
}

/** A goal that pays coins once, when the park reaches all three figures. */
export interface ParkGoal {
  t: number;
  name: string;
  coins: number;
  rides: number;
  rating: number;
  guests: number;
}

export interface ParkAwards {
  goals: ParkGoal[];
  /** The numbers `t` of claimed goals. */
  done: number[];
}

declare module '../../city.ts' {
  interface MeRecord {
    park_till: number;
  }
}
