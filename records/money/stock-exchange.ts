/** The exchange: stocks, funds and crypto for city coins, a coin a dollar. */

export type AssetKind = 'stock' | 'etf' | 'crypto';

/** The least that can be bought for, in coins. */
export const LEAST_TRADE = 100;

export interface StockPrice {
  /** The symbol, and its price in dollars. */
  s: string;
  p: number;
  /** The last close; a day ago for what never closes. Missing while nobody knows it. */
  prev?: number;
  kind?: AssetKind;
  /** Where the page's own list of assets has none. */
  name?: string;
  /** What it cost since then, from the oldest on. */
  day: number[];
}

/** What a player owns of an asset. */
export interface Position {
  s: string;
  qty: number;
  /** In coins: what it is worth, and what was paid for it. */
  value: number;
  cost: number;
  /** When the latest purchase may be sold, and how many shares wait for that; missing once all may be. */
  free_at?: string;
  fresh?: number;
}

export interface Trade {
  side: 'buy' | 'sell';
  s: string;
  price: number;
  /** What was spent, or received. */
  coins: number;
  /** What a sale earned; below 0 for a loss. */
  pnl: number;
  at: string;
}

/** The answer of `empire_stocks_info`. */
export interface StocksInfo {
  prices: StockPrice[];
  pos: Position[];
  /** The newest first. */
  trades: Trade[];
  /** When stocks and funds are traded again; null while they are. */
  opens: string | null;
}
