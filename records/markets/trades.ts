/** Trades between players. Nothing changes hands until the other player accepts, and then everything at once. */

export const TRADE = {
  /** Plots on each side, and open offers of plots per player. */
  plots: 10,
  openOffers: 5,
  letters: 200,
  days: 3,
};

export const ITEM_TRADE = { items: 12, openOffers: 10 };

/** Identifies what stands on a plot, so that a player who asks for a tower doesn't get the empty plot. */
export function shownOn({ item, upg }: { item?: string | null; upg?: number | null }) {
  return item ? `${item} ${upg ?? 0}` : '';
}

export type TradeStatus = 'open' | 'done' | 'failed' | 'declined' | 'cancelled' | 'expired';

/** The plot with a building's code, or an empty plot, and the partners' share of the rent in per cent. */
export type TradedPlot = [x: number, y: number, code: string | null, shared?: number];

/** A row of `empire_trade_list`. `give` and `get` are from the sender's view. */
export interface PlotTrade {
  id: number;
  mine: boolean;
  from: string;
  to: string;
  give_plots: TradedPlot[];
  get_plots: TradedPlot[];
  give_coins: number;
  get_coins: number;
  note: string | null;
  status: TradeStatus;
}

/** An offer of furniture. `give` and `want` are from the sender's view. */
export interface ItemTrade {
  id: number;
  who: string;
  give: { code: string; name: string }[];
  want: { code: string; name: string }[];
}

/** The answer of `empire_trades_me`. */
export interface ItemTrades {
  incoming: ItemTrade[];
  outgoing: ItemTrade[];
  history: { from: string; to: string; n_give: number; n_want: number; status: TradeStatus }[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** The latest trade that the player hasn't answered. */
    trade: { from: string; kind: 'plots' | 'items' } | null;
  }
}
