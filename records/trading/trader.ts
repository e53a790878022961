/** What everybody may read of a trader, and of what all traders do together. */

/** Somebody with an account. */
export interface TraderAccount {
  handle: string;
  created_at: string;
  avatar_url: string | null;
  bio: string | null;
  /** X vouches for the name. */
  on_x: boolean;
}

/** All weeks of the race together. */
export interface AllTime {
  points: number;
  weeks: number;
  picks: number;
  correct: number;
  wins: number;
  medals: number;
}

/** What somebody did at the trading desk. Shares of a day are in per cent, profits in points. */
export interface DeskStats {
  trades: number;
  closed: number;
  win_rate: number | null;
  best_pct: number | null;
  worst_pct: number | null;
  realized: number;
  avg_hold_h: number | null;
  sprint_wins: number;
  fav_symbol: string | null;
}

/** Where somebody sees a price going. */
export interface PriceCall {
  symbol: string;
  direction: 'bull' | 'bear';
  target: number;
  price_at_call: number | null;
  price_now: number | null;
  created_at: string;
}

export interface Duel {
  id: number;
  /** The challenger and the challenged, with their names in lower case. */
  a: string;
  b: string;
  a_key: string;
  b_key: string;
  status: 'pending' | 'active' | 'declined' | 'expired' | 'done';
  /** None when both were equal. */
  winner_key: string | null;
  a_points: number;
  b_points: number;
}

/** One of the best and worst trades of the week. */
export interface ClosedTrade {
  kind: 'gain' | 'loss';
  /** Its place among them. */
  rk: number;
  handle: string;
  src: 'desk' | 'meme';
  asset: string;
  pnl_pct: number;
  pnl: number;
}

/** What the traders expect, from 0 for falling prices to 100. */
export interface Mood {
  score: number;
  /** How much of the money at the desk waits for rising prices, in per cent. */
  desk_long_pct: number | null;
  /** Predictions and calls of the last 14 days. */
  pred_long: number;
  pred_short: number;
  calls_bull: number;
  calls_bear: number;
}

export const METRICS = {
  games: 'Games played',
  players: 'Players',
  trades: 'Trades',
  traders: 'Traders',
  memes: 'New memes',
  predictions: 'Predictions',
  calls: 'Brainstorm calls',
} as const;

export type Metric = keyof typeof METRICS;

/** The week so far, beside the last one up to the same moment. */
export type WeekReport = Record<Metric | `${Metric}_prev`, number> & {
  week_start: string;
  mood: number | null;
};
