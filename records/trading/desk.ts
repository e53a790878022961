/** What everybody begins with at the trading desk, in points. */
export const START = 100_000;
/** The least that is put into a position. */
export const LEAST_POINTS = 100;
export const MOST_ORDERS = 10;
/** So many points the opening bell adds in a day, at most. */
export const BELL_BONUS = 1000;
/** What players can win from each other in a week, with shares of memes and companies, and with questions. */
export const MOST_WON = 5000;

/** Coins that are traded there beside all stocks. */
export const DESK_COINS = ['AVAX', 'KORL', 'PEAK'];

/** A player's account at the trading desk, in points. */
export interface DeskAccount {
  handle: string;
  handle_key: string;
  cash: number;
  /** The cash and everything held, as of the last minute. What is put into other games counts as it was paid. */
  value: number;
  /** What positions have brought since Monday 0:00 UTC, and in all. Bonuses and other games don't count. */
  week_pct: number;
  total_pct: number;
  /** Orders carried out. */
  fills: number;
}

export type DeskAction = 'buy' | 'sell' | 'short' | 'cover';

/** One of them, as everybody reads it. */
export interface DeskTrade {
  id: number;
  created_at: string;
  handle: string;
  symbol: string;
  action: DeskAction;
  /** What carried it out, where the player had only given an order, or copies somebody. */
  via: 'limit' | 'stop_loss' | 'take_profit' | 'copy' | null;
  /** What was put in. */
  amount: number;
  /** What a closed position has brought. */
  pnl_pct: number | null;
}

/** What a trade has come to. */
export interface DeskFill {
  qty: number;
  /** In dollars. */
  price: number;
  /** What was put in, in points. */
  amount: number;
  /** Followers who did the same. */
  copied: number;
  /** What closing has brought, and the points that the opening bell adds; none for what was opened. */
  pnl: number | null;
  pnl_pct: number | null;
  bonus: number;
}

/** A row of `desk_portfolio`. */
export interface DeskPosition {
  symbol: string;
  side: 'long' | 'short';
  qty: number;
  /** What a unit was bought or shorted at, in dollars. */
  avg_price: number;
  value: number;
  pnl_pct: number;
  opened_at: string;
}

/** A row of `desk_orders`. */
export interface DeskOrder {
  id: number;
  kind: 'limit_buy' | 'stop_loss' | 'take_profit';
  symbol: string;
  /** Points for a limit buy; the others sell the whole position. */
  amount: number | null;
  trigger_price: number;
  created_at: string;
  /** `failed`: the points were spent, or the position sold, before the price came. */
  status: 'open' | 'done' | 'failed' | 'cancelled';
  closed_at: string | null;
  /** What it was carried out at, and what selling has brought. */
  price: number | null;
  pnl: number | null;
  pnl_pct: number | null;
}

/** A row of `desk_history`: what an account was worth, or the S&P 500 under the key "$spy". */
export interface DeskPoint {
  handle_key: string;
  at: string;
  value: number;
}

/** A row of `price_hist`: each half hour of trading in the last 14 days. */
export interface PastPrice {
  symbol: string;
  at: string;
  price: number;
}

/** Trading games add a part of their own points to the weekly race. In full, luck would decide it. */
export const TRADING = { share: 0.05, most: 100 };
