/** The initial balance at the trading desk, in points. */
export const START = 100_000;
/** The smallest position. */
export const MIN_POINTS = 100;
export const MAX_ORDERS = 10;
export const MAX_DUELS = 3;
/** Minutes after the opening bell in which the profit on new positions counts double. */
export const BELL_MINUTES = 10;
/** The most points that the opening bell adds per day. */
export const BELL_BONUS = 1000;
/** The most points that a player can win from others in a week, with questions, memes and companies. */
export const MAX_WON_A_WEEK = 5000;

/** Coins that can be traded there besides all stocks. */
export const DESK_COINS = ['AVAX', 'KORL', 'PEAK'];

/** A player's account at the trading desk, in points. */
export interface DeskAccount {
  handle: string;
  handle_key: string;
  cash: number;
  /** Cash and positions, updated every minute. Investments in other games count at their purchase price. */
  value: number;
  /** The return of all positions since Monday 0:00 UTC, and since the start, without bonuses and other games. */
  week_pct: number;
  total_pct: number;
  /** Executed orders. */
  fills: number;
}

export type DeskAction = 'buy' | 'sell' | 'short' | 'cover';

export interface DeskTrade {
  id: number;
  created_at: string;
  handle: string;
  symbol: string;
  action: DeskAction;
  /** Set if the trade was executed by an order, or by copying another player. */
  via: 'limit' | 'stop_loss' | 'take_profit' | 'copy' | null;
  /** Points invested. */
  amount: number;
  /** The return of a closed position. */
  pnl_pct: number | null;
}

export interface DeskFill {
  qty: number;
  /** In dollars. */
  price: number;
  /** Points invested. */
  amount: number;
  /** Followers who have copied the trade. */
  copied: number;
  /** The profit of closing a position, and the points that the opening bell adds. Null for a new one. */
  pnl: number | null;
  pnl_pct: number | null;
  bonus: number;
}

/** A row of `desk_portfolio`. */
export interface DeskPosition {
  symbol: string;
  side: 'long' | 'short';
  qty: number;
  /** The average price at which it was bought or shorted, in dollars. */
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
  /** Points for a limit buy. Other orders sell the whole position. */
  amount: number | null;
  trigger_price: number;
  created_at: string;
  /** `failed`: when the price was reached, the points were already spent, or the position sold. */
  status: 'open' | 'done' | 'failed' | 'cancelled';
  closed_at: string | null;
  /** The execution price, and the profit of a sale. */
  price: number | null;
  pnl: number | null;
  pnl_pct: number | null;
}

/** A row of `desk_history`: the value of an account, or the S&P 500 under the key "$spy". */
export interface DeskPoint {
  handle_key: string;
  at: string;
  value: number;
}

/** A row of `price_hist`, which covers every half hour of trading in the last 14 days. */
export interface PastPrice {
  symbol: string;
  at: string;
  price: number;
}

/** Points for each percent of a week's result, as in the SQL function `desk_points`. */
export const POINTS_PER_PERCENT = 50;

/** Trading games add this share of their points to the weekly race, up to `most`. In full, luck would decide it. */
export const TRADING = { share: 0.05, most: 100 };
