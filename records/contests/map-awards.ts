/** What the first three of a week on another map win, in coins. */
export const mapAwards = [40_000, 25_000, 15_000];

/** The answer of `empire_map_awards_me`: the best of last week on the other maps. */
export interface MapAwards {
  /** By map and place. */
  board: MapAwardRow[];
}

export interface MapAwardRow {
  map: 'lakes' | 'village';
  /** From 1. */
  place: number;
  handle: string;
  /** Likes of the house, or truck orders filled. */
  n: number;
  /** In coins. */
  prize: number;
  mine: boolean;
  claimed: boolean;
}
