/** Who watches what is for sale, by the names that the Marketplace gives to offers. */
export interface Watching {
  /** How many players watch an offer; those that nobody watches are left out. */
  counts: Record<string, number>;
  /** What the player watches. */
  mine: string[];
}

/** So many offers a player can watch. */
export const MOST_WATCHED = 200;
