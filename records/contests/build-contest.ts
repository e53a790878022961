/** Every week, players enter what they have made on a theme, and vote for the best. */

import type { CreationRecord } from '../creations/creation.ts';

/** Coins for the first, the second and the third place. */
export const contestPrizes = [25_000, 10_000, 5_000];
/** Votes of each player a week. */
export const CONTEST_VOTES = 3;

interface Theme {
  /** Its icon. */
  i: string;
  t: string;
}

export interface ContestEntry extends Pick<CreationRecord, 'name' | 'kind' | 'data' | 'thumb'> {
  id: number;
  /** Who made it. */
  by: string;
  /** Those of persons, as only they decide. */
  votes: number;
  /** The caller's own entry. */
  mine: boolean;
  /** The caller has voted for it. */
  voted: boolean;
}

/** The answer of `empire_contest`. */
export interface ContestWeek {
  theme: Theme;
  ends: string;
  votes_left: number;
  /** The caller's votes decide, and their entry can win; null for guests. */
  counts: boolean | null;
  entries: ContestEntry[];
  /** The week before, the best first. */
  last: { theme: Theme; top: Pick<ContestEntry, 'name' | 'by' | 'votes'>[] } | null;
}
