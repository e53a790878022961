/** A weekly contest. Players enter their creations for a theme, and vote for the best. */

import type { CreationRecord } from '../creations/creation.ts';

export const contestPrizes = [25_000, 10_000, 5_000];
/** Votes per player and week. */
export const CONTEST_VOTES = 3;

interface Theme {
  /** An emoji. */
  i: string;
  t: string;
}

export interface ContestEntry extends Pick<CreationRecord, 'name' | 'kind' | 'data' | 'thumb'> {
  id: number;
  by: string;
  /** Votes of players with enough days of play, as others don't count. */
  votes: number;
  mine: boolean;
  voted: boolean;
}

export interface ContestWeek {
  theme: Theme;
  ends: string;
  votes_left: number;
  /** Whether the player's votes count and their entry can win. Null for guests. */
  counts: boolean | null;
  entries: ContestEntry[];
  /** The winners of last week, best first. */
  last: { theme: Theme; top: Pick<ContestEntry, 'name' | 'by' | 'votes'>[] } | null;
}
