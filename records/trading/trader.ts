export interface TraderAccount {
  handle: string;
  created_at: string;
  avatar_url: string | null;
  bio: string | null;
  /** Whether the name is verified by X. */
  on_x: boolean;
}

/** Results of all weeks of the race. */
export interface AllTime {
  points: number;
  weeks: number;
  picks: number;
  correct: number;
  wins: number;
  medals: number;
}

/** A player's statistics at the trading desk. Returns are in per cent, profits in points. */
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
  /** The handles of the challenger and the challenged player. The keys are in lower case. */
  a: string;
  b: string;
  a_key: string;
  b_key: string;
  status: 'pending' | 'active' | 'declined' | 'expired' | 'done';
  /** Null for a draw. */
  winner_key: string | null;
  a_points: number;
  b_points: number;
}

export interface ClosedTrade {
  kind: 'gain' | 'loss';
  /** The rank among these. */
  rk: number;
  handle: string;
  src: 'desk' | 'meme';
  asset: string;
  pnl_pct: number;
  pnl: number;
}

/** The traders' expectations, from 0 for falling prices to 100 for rising ones. */
export interface Mood {
  score: number;
  /** The share of the money at the desk that is in long positions, in per cent. */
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

/** The figures of this week, and of last week up to the same moment. */
export type WeekReport = Record<Metric | `${Metric}_prev`, number> & {
  week_start: string;
  mood: number | null;
};
