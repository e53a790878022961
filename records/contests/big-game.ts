/** The weekly bet on the Nasdaq. */
export type Side = 'bull' | 'bear';

export interface GameInfo {
  bull: number;
  bear: number;
  /** The change of the Nasdaq this week, in per cent. */
  move: number;
  players: number;
  open: boolean;
  closes: string;
  ends: string;
  mine: { side: Side; amount: number } | null;
  /** The most that the player can bet. Null for guests. */
  most: number | null;
  last: {
    winner: Side | null;
    move: number;
    pool: number;
    mine: { amount: number; payout: number } | null;
  } | null;
}

export const MIN_BET = 100;
