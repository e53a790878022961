/** Which offers players watch, by the ids that the Marketplace gives them. */
export interface Watching {
  /** The number of players who watch an offer. Offers without any are left out. */
  counts: Record<string, number>;
  mine: string[];
}

/** Offers that a player can watch. */
export const MAX_WATCHED = 200;
