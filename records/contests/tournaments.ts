/** The weekly tournaments that players enter with $KORL, and how their pots are shared. */
import { HOUR } from '../time.ts';

/**
 * In $KORL, where it is play money: so much a player may win in all from those at home. Less than half of what everybody
 * gets, and more than the best of ten neighbours win in eight weeks.
 */
export const MUCH_WON_AT_HOME = 120_000;

/** The growth of smaller empires counts as if they were worth so much: theirs would be the highest by far. */
export const growthRules = { smallest: 250_000 };

/** Saturday and Sunday at 20:00 UTC. */
export function entriesClose(monday: Date) {
  return new Date(monday.getTime() + (5 * 24 + 20) * HOUR);
}

export function tournamentEnds(monday: Date) {
  return new Date(monday.getTime() + (6 * 24 + 20) * HOUR);
}

export interface Leader {
  name: string;
  /** Members of a clan who have entered. */
  players?: number;
  score: number;
  rank: number;
}

export interface Tourney {
  id: number;
  kind: string;
  status: string;
  /** In $KORL. */
  pot: number;
  entries: number;
  /** With fewer entries it isn't played. */
  least_players: number;
  starts_at: string;
  ends_at: string;
  entry_until: string;
  fee_usd: number;
  top: Leader[];
  /** The player's own entry; null for everybody else. */
  me: { score: number; result?: { rank: number; prize: number; letter?: string } } | null;
  /** The wallet that has paid, and can take its part of the pot back from the contract. */
  refund?: string;
}

export interface TourneyList {
  /** Empty while there is none. */
  contract: string;
  /** Without a price of $KORL there is none. */
  fee_korl?: number;
  rules: { fee_usd: number };
  my_clan: boolean;
  /** So many members more, and the player's clan may fight. Until then it can't win. */
  clan_lacks: number;
  /** Nothing stands in the player's theme park, so nobody could like it. */
  lacks_park: boolean;
  list: Tourney[];
}

/** What to pay for an entry. `ref` has 32 hex digits. */
export interface TourneyIntent {
  contract: string;
  wei: string;
  tid: number;
  ref: string;
}
