/** The first price of a share in points, and how much of it each vote adds. Selling costs as much as one vote adds. */
export const MEME_PRICE = { first: 10, vote: 0.03 };
/** The most points that a player can put into one meme. */
export const MAX_MEME_POINTS = 10_000;
/** A meme is approved after this many votes that count. */
export const APPROVING_VOTES = 3;

/** A row of `mx_market`. */
export interface Meme {
  meme_id: number;
  ticker: string;
  /** The file in the bucket "memes". With a leading slash, it comes with the game. */
  image_path: string;
  handle: string;
  /** Points per share, now and 24 hours ago. */
  price: number;
  price_24h: number;
  likes: number;
  holders: number;
  /** Holders who are established players, not spare accounts. */
  known_holders: number;
  created_at: string;
  /** The work that the meme was listed from in the Builder Centre. */
  work: number | null;
}

/** A row of `mx_holdings`. */
export interface MemeShares {
  meme_id: number;
  ticker: string;
  image_path: string;
  qty: number;
  /** The revenue from selling all of them now. */
  value: number;
  pnl_pct: number;
}

/** A row of `mx_feed`. */
export interface MemeTrade {
  id: number;
  handle: string;
  action: 'buy' | 'sell';
  ticker: string;
  amount: number;
  pnl_pct: number | null;
  created_at: string;
}

/** The result of a trade. Only sales have a profit. */
export interface MemeFill {
  ticker: string;
  qty: number;
  price: number;
  pnl: number | null;
  pnl_pct: number | null;
}
