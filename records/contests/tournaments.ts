/** The weekly tournaments, which players enter with $KORL. */
import { HOUR } from '../time.ts';

/** Where an entry fee goes, in per cent. The contract calculates with the same figures. */
export const potRules = { stake: 70, treasury: 10, burned: 20 };
/** What the best three get of the pot, in per cent. */
export const potPrizes = [50, 30, 20];

/**
 * With play money, the most $KORL that a player can win in all from others in the same home. The best of ten honest
 * players on one network wins less in eight weeks.
 */
export const MAX_WON_AT_HOME = 120_000;

/** Smaller empires count as if they were worth this much. Otherwise, their growth in per cent would always win. */
export const growthRules = { smallest: 250_000 };

/** Entries close on Saturday, and tournaments end on Sunday, both at this hour (UTC). */
export const closingHour = 20;

export function entriesClose(monday: Date) {
  return new Date(monday.getTime() + (5 * 24 + closingHour) * HOUR);
}

export function tournamentEnds(monday: Date) {
  return new Date(monday.getTime() + (6 * 24 + closingHour) * HOUR);
}

export interface Leader {
  name: string;
  /** Members of the clan who have entered. */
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
  /** With fewer entries, the tournament doesn't take place. */
  least_players: number;
  starts_at: string;
  ends_at: string;
  entry_until: string;
  fee_usd: number;
  top: Leader[];
  me: { score: number; result?: { rank: number; prize: number; letter?: string } } | null;
  /** The wallet that paid. It can take its part of the pot back from the contract. */
  refund?: string;
}

export interface TourneyList {
  /** Empty if the chain has no tournaments. */
  contract: string;
  /** Missing while $KORL has no price. */
  fee_korl?: number;
  rules: { fee_usd: number };
  my_clan: boolean;
  /** The number of members that the player's clan lacks to fight and win. */
  clan_lacks: number;
  /** Whether the player's theme park is empty, so that it can't get any likes. */
  lacks_park: boolean;
  list: Tourney[];
}

/** The payment for an entry. `ref` has 32 hex digits. */
export interface TourneyIntent {
  contract: string;
  wei: string;
  tid: number;
  ref: string;
}
