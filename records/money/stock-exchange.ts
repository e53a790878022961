/** The stock exchange, where players buy stocks, funds and crypto. One dollar is one city coin. */

export type AssetKind = 'stock' | 'etf' | 'crypto';

/** The fee of each trade in per cent, and the minutes until a purchase can be sold. */
export const stockRules = { fee: 0.5, holdMinutes: 15 };

/** The smallest order, in coins. */
export const MIN_TRADE = 100;

export interface StockPrice {
  /** The symbol, and the price in dollars. */
  s: string;
  p: number;
  /** The last close, or the price a day ago for crypto. Missing if it is unknown. */
  prev?: number;
  kind?: AssetKind;
  /** Only for assets that aren't in the page's own list. */
  name?: string;
  /** Prices since then, oldest first. */
  day: number[];
}

export interface Position {
  s: string;
  qty: number;
  value: number;
  cost: number;
  /** When the latest purchase can be sold, and how many shares it has. Missing if all can be sold. */
  free_at?: string;
  fresh?: number;
}

export interface Trade {
  side: 'buy' | 'sell';
  s: string;
  price: number;
  /** The coins that were spent or received. */
  coins: number;
  /** The profit of a sale. Negative for a loss. */
  pnl: number;
  at: string;
}

export interface StocksInfo {
  prices: StockPrice[];
  pos: Position[];
  /** Newest first. */
  trades: Trade[];
  /** When trading of stocks and funds opens. Null if it is open. */
  opens: string | null;
}
