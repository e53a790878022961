/** Things that players create with points: baskets of assets, companies, portfolios to copy, notes and questions. */

export const LIMITS = {
  /** Per player. */
  etfs: 3,
  companies: 1,
  openQuestions: 3,
  /** Portfolios that a player copies. */
  copied: 3,
  parts: 8,
  /** Reports that hide a company. */
  reports: 3,
};

/** In characters. */
export const VENTURE_LETTERS = {
  ticker: { least: 3, most: 8 },
  name: { least: 3, most: 40 },
  pitch: { least: 10, most: 240 },
};

/** The points that a player can put on an answer. */
export const STAKE = { least: 10, most: 1_000 };
/** What selling shares of a company costs, as a share of their worth. */
export const SELLING_FEE = 0.02;
/** How far ahead a question closes: at least these hours, and at most these weeks. */
export const QUESTION_AHEAD = { hours: 6, weeks: 2 };

/** For the logos of companies. */
export const EMO = ['🐂', '🐻', '🚀', '🔔', '💎', '🌋', '🏦', '🍔'] as const;
export const COLS = ['#e84142', '#1d9bf0', '#2fbf71', '#f5c542', '#8e44ad', '#222222'] as const;

export type VentureKind = 'etf' | 'ipo';

interface Venture {
  id: number;
  ticker: string;
  name: string;
  handle: string;
  holders: number;
  /** Holders who are established players, not spare accounts. */
  known_holders: number;
  created_at: string;
}

/** A row of `etf_market`. */
export interface Etf extends Venture {
  /** The weights add up to 1. */
  parts: { symbol: string; weight: number }[];
  /** The price per unit, in points. It started at 100. */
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
  /** The revenue from selling all of it now, in points. */
  value: number;
  pnl_pct: number;
}

/** The number of shares for these points. Each share raises the price of the next one. */
export function sharesFor(price: number, points: number) {
  return 1000 * (Math.sqrt(price ** 2 + points / 500) - price);
}

export interface VentureFill {
  ticker: string;
  qty: number;
  /** Per unit, in points. */
  price: number;
  /** The profit of a sale. Null for a purchase. */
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
export interface CopiedFund {
  manager_key: string;
  scale: 25 | 50 | 100;
}

export type Rating = 'buy' | 'hold' | 'sell';

/** The duration of a note, in days. */
export const HORIZONS = { '1w': 7, '1m': 30, '3m': 91 };
export type Horizon = keyof typeof HORIZONS;

/** Points for a note that has come true. */
export const NOTE_POINTS = { target: 200, hit: 100 };
/** How far the price may move after a note to hold, as a share. */
export const HOLD_WITHIN = 0.05;

/** The minimum distance of a target, in typical moves of the asset. A closer target wouldn't be an opinion. */
export const MIN_MOVES = 0.4;

/** Relative to the price. `swing` is how far the asset moves in a typical year. */
export function leastAim(swing: number, horizon: Horizon) {
  return MIN_MOVES * swing * Math.sqrt(HORIZONS[horizon] / 365);
}

/** A row of `analyst_feed`. Prices are in dollars. */
export interface AnalystNote {
  id: number;
  rating: Rating;
  symbol: string;
  target: number;
  price_at: number;
  price_now: number;
  /** The price that decided the result. */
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
  /** The share of correct notes, in per cent. */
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
  /** The closing bell that decides the answer, and the deadline for votes. */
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

/** A row of `desk_news`: the outcome of something that the player started, or a challenge. */
export interface DeskNews {
  id: number;
  at: string;
  kind: 'vote' | 'question' | 'note' | 'copy' | 'fund' | 'shares' | 'meme' | 'challenge' | 'duel';
  /** A symbol, a ticker or a name. */
  about: string;
  points: number | null;
}
