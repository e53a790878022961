/** The prettiest neighbourhoods of the week. */

export interface PrettyBlock {
  block: number;
  score: number;
  /** By how much they have built there. */
  owners: string[];
}

/** The answer of `empire_beauty`. */
export interface BeautyBoard {
  ends: string;
  live: PrettyBlock[];
  last: { rank: number; block: number; prize: number }[];
}

/** What the owners of the first three share. */
export const beautyPrizes = [30_000, 18_000, 9_000];

/** Neighbourhoods are judged from so many buildings of players on. */
export const JUDGED_FROM = 8;
