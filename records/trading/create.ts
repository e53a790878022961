/** What players make of the desk's points: baskets of assets, companies, funds to copy, notes and questions. */

export const MOST = {
  /** A player's own. */
  etfs: 3,
  companies: 1,
  openQuestions: 3,
  /** Portfolios that a player copies. */
  copied: 3,
  parts: 8,
};

/** A company's logo. */
export const EMO = ['🐂', '🐻', '🚀', '🔔', '💎', '🌋', '🏦', '🍔'] as const;
export const COLS = ['#e84142', '#1d9bf0', '#2fbf71', '#f5c542', '#8e44ad', '#222222'] as const;

export type VentureKind = 'etf' | 'ipo';

interface Venture {
  id: number;
  ticker: string;
  name: string;
  /** Who made it. */
  handle: string;
  holders: number;
  /** Those of them that count as people of their own. */
  known_holders: number;
  created_at: string;
}

/** A row of `etf_market`. */
export interface Etf extends Venture {
  /** Weights are parts of 1. */
  parts: { symbol: string; weight: number }[];
  /** What a unit costs, in points. It began with 100. */
  nav: number;
  nav_24h: number;
  return_pct: number;
  invested: number;
}

/** A row of `ipo_market`. */
export interface Company extends Venture {
  pitch: string;
  logo_emoji: string;
  logo_color: string;
  /** What the next share costs, in points. */
  price: number;
  price_24h: number;
  mcap: number;
}

/** A row of `cx_holdings`. */
export interface Bag {
  kind: VentureKind;
  ref_id: number;
  ticker: string;
  qty: number;
  /** What selling all of it brings now, in points. */
  value: number;
  pnl_pct: number;
}

/** How many shares of a company so many points buy, as each one raises the price of the next. */
export function sharesFor(price: number, points: number) {
  return 1000 * (Math.sqrt(price ** 2 + points / 500) - price);
}

/** What a trade has come to. */
export interface VentureFill {
  ticker: string;
  qty: number;
  /** For one, in points. */
  price: number;
  /** What selling has brought; none for what was bought. */
  pnl: number | null;
  pnl_pct: number | null;
}

/** A row of `fund_board`. */
export interface Fund {
  name: string;
  handle: string;
  handle_key: string;
  followers: number;
  total_pct: number;
  week_pct: number;
  value: number;
}

/** A row of `fund_followers`. */
export interface Copying {
  manager_key: string;
  scale: 25 | 50 | 100;
}

export type Rating = 'buy' | 'hold' | 'sell';

/** How long a note is open, in days. */
export const HORIZONS = { '1w': 7, '1m': 30, '3m': 91 };
export type Horizon = keyof typeof HORIZONS;

/** A target that is nearer is no opinion: so many of the moves that are usual for an asset in that time. */
export const LEAST_MOVES = 0.4;

/** How far a note aims at least, as a part of the price. `swing` is how far the asset moves in a typical year. */
export function leastAim(swing: number, horizon: Horizon) {
  return LEAST_MOVES * swing * Math.sqrt(HORIZONS[horizon] / 365);
}

/** A row of `analyst_feed`. Prices are in dollars. */
export interface AnalystNote {
  id: number;
  rating: Rating;
  symbol: string;
  target: number;
  price_at: number;
  price_now: number;
  /** What it was judged by. */
  price_due: number | null;
  horizon: Horizon;
  note: string;
  handle: string;
  is_bot: boolean;
  created_at: string;
  due_at: string;
  result: 'target' | 'hit' | 'miss' | null;
}

/** A row of `analyst_board`. */
export interface Analyst {
  handle: string;
  points: number;
  /** The part of the notes that were right, in per cent. */
  accuracy: number;
  settled: number;
}

/** A row of `q_feed`. */
export interface Question {
  id: number;
  symbol: string;
  dir: 'above' | 'below';
  /** In dollars. */
  level: number;
  /** The closing bell of its day, and when the last vote is taken. */
  resolve_at: string;
  lock_at: string;
  handle: string;
  price_now: number;
  voters: number;
  yes_pts: number;
  no_pts: number;
  resolved_at: string | null;
  /** True for yes. */
  outcome: boolean | null;
  price_end: number | null;
}

/** A row of `q_votes`. */
export interface Vote {
  question_id: number;
  side: boolean;
  stake: number;
  payout: number | null;
}

/** A row of `desk_news`: how something ended that the player had begun, or that somebody challenges them. */
export interface DeskNews {
  id: number;
  at: string;
  kind: 'vote' | 'question' | 'note' | 'copy' | 'fund' | 'shares' | 'meme' | 'challenge' | 'duel';
  /** A symbol, a ticker or a name. */
  about: string;
  points: number | null;
}
