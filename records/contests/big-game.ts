/** The week's bet on the Nasdaq. */
export type Side = 'bull' | 'bear';

export interface GameInfo {
  /** Coins on each side. */
  bull: number;
  bear: number;
  /** Of the Nasdaq this week, in percent. */
  move: number;
  players: number;
  /** Whether bets are taken. */
  open: boolean;
  closes: string;
  ends: string;
  mine: { side: Side; amount: number } | null;
  /** What the player can bet; nothing for a guest. */
  most: number | null;
  last: {
    winner: Side | null;
    move: number;
    pool: number;
    mine: { amount: number; payout: number } | null;
  } | null;
}

export const LEAST_BET = 100;
