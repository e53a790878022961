/** Coins for the first three places of a week on another map. */
export const mapAwards = [40_000, 25_000, 15_000];

/** The answer of `empire_map_awards_me`: last week's best players on the other maps. */
export interface MapAwards {
  /** Sorted by map and place. */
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
