/** What a share costs at first, in points, and the part of it that a vote adds: selling costs as much, so nobody wins by their own. */
export const MEME_PRICE = { first: 10, vote: 0.03 };
/** The most points that a player can put into one meme. */
export const MOST_IN_ONE = 10_000;
/** So many votes that count approve a meme. */
export const APPROVING_VOTES = 3;

/** A row of `mx_market`. */
export interface Meme {
  meme_id: number;
  ticker: string;
  /** Its file in the bucket "memes"; with a slash at the front it came with the game. */
  image_path: string;
  /** Its maker. */
  handle: string;
  /** Points a share, now and 24 hours ago. */
  price: number;
  price_24h: number;
  likes: number;
  holders: number;
  /** Those of them that count as people of their own. */
  known_holders: number;
  created_at: string;
  /** The work that it was listed from, in the Builder Centre. */
  work: number | null;
}

/** A row of `mx_holdings`. */
export interface MemeShares {
  meme_id: number;
  ticker: string;
  image_path: string;
  qty: number;
  /** What selling them would bring. */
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

/** What a trade has come to. Only a sale has a result. */
export interface MemeFill {
  ticker: string;
  qty: number;
  price: number;
  pnl: number | null;
  pnl_pct: number | null;
}
