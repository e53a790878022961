export interface PrettyBlock {
  block: number;
  score: number;
  /** The players who have built most there come first. */
  owners: string[];
}

export interface BeautyBoard {
  ends: string;
  live: PrettyBlock[];
  last: { rank: number; block: number; prize: number }[];
}

/** Coins that the owners in each of the first three neighbourhoods share. */
export const beautyPrizes = [30_000, 18_000, 9_000];

/** Neighbourhoods with fewer buildings of players aren't judged. */
export const JUDGED_FROM = 8;
