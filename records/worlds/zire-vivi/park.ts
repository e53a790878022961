/** Zire Vivi, every player's theme park, as the server tells of it. */

/** What stands in a park. */
export interface ParkItem {
  id: number;
  /** Its code in the catalogue. */
  code: string;
  /** The cell of its footprint with the lowest u and v. */
  x: number;
  y: number;
  /** 1 when it was turned. Its footprint stays, as only square ones turn. */
  rot: 0 | 1;
  /** What a guest pays there, from the first day on; null for paths and scenery, which are free. */
  price: number | null;
  /** The coins that its owner gets for taking it down. */
  back: number;
}

/** Numbers of a day, as the city counts them. */
export interface ParkStats {
  /** 0 to 100. */
  rating: number;
  /** Those that guests reach from the gate. */
  rides: number;
  guests: number;
  /** All income: the three below together. */
  per_day: number;
  tickets: number;
  ride_income: number;
  stall_income: number;
}

/** The answer of `empire_park_view`. */
export interface ParkView {
  /** A name as players write it. */
  owner: string;
  /** What its owner calls it; empty until then. */
  name: string;
  /** The ticket at the gate, in coins: guests of the city pay it, and players who visit. */
  fee: number;
  mine: boolean;
  /** How often other players came. */
  visits: number;
  items: ParkItem[];
  stats: ParkStats;
  /** Coins in the till for `empire_park_collect`; 0 for visitors. */
  till: number;
  /** From then on guests pay nothing until somebody empties it; null while nobody pays, and for visitors. */
  full_at: string | null;
}

/** So many are told of at once. */
export const KNOWN_PARKS = 60;

/** The answer of `empire_park_top`, the best first. */
export interface ParkRow {
  owner: string;
  name: string;
  /** 0 to 100. */
  rating: number;
  rides: number;
  visits: number;
  /** What the caller pays to come in now: nothing in the own park, nor for the second visit of a day. */
  fee: number;
}

/** A line in a park's guestbook. */
export interface ParkNote {
  id: number;
  handle: string;
  at: string;
  body: string;
  /** The caller wrote it, or owns the park. */
  can_del: boolean;
  /** What it costs the caller to visit the writer's park; null when there is none. */
  fee: number | null;
}

/** The answer of `empire_park_social`. */
export interface ParkSocial {
  /** Since the park opened, and in this week. */
  likes: number;
  week: number;
  /** The caller liked it today. */
  liked: boolean;
  /** The newest first, and how many there are. */
  notes: ParkNote[];
  signed: number;
  /** The parks most liked in the last seven days. */
  top: { handle: string; likes: number; fee: number }[];
}

/** Whoever reaches all three numbers of a goal claims its coins once. */
export interface ParkGoal {
  t: number;
  name: string;
  coins: number;
  rides: number;
  rating: number;
  guests: number;
}

/** The answer of `empire_park_awards_me`. */
export interface ParkAwards {
  goals: ParkGoal[];
  /** The numbers `t` of those that were claimed. */
  done: number[];
}

declare module '../../city.ts' {
  interface MeRecord {
    /** Coins that wait in the till of the player's park. */
    park_till: number;
  }
}
