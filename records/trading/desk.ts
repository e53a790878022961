/** A player's account at the trading desk, in points. */
export interface DeskAccount {
  handle: string;
  handle_key: string;
  cash: number;
  /** The cash and everything held. */
  value: number;
  week_pct: number;
  total_pct: number;
  /** Orders carried out. */
  fills: number;
}

/** One of them, as everybody reads it. */
export interface DeskTrade {
  id: number;
  created_at: string;
  handle: string;
  symbol: string;
  action: 'buy' | 'sell' | 'short' | 'cover';
  /** What carried it out, where the player had only given an order. */
  via: 'limit' | 'stop_loss' | 'take_profit' | null;
  amount: number;
  /** What a closed position has brought. */
  pnl_pct: number | null;
}
