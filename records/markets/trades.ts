/** What players swap with each other. Nothing moves until the other one accepts, and then everything at once. */

export const TRADE = {
  /** Plots on each side, and offers of plots that one player may have open. */
  plots: 10,
  openOffers: 5,
  letters: 200,
  /** Days that an offer stays open. */
  days: 3,
};

export const ITEM_TRADE = { items: 12, openOffers: 10 };

/** What somebody sees on a plot who wants it: nobody asks for a tower and is given the empty plot. */
export function shownOn({ item, upg }: { item?: string | null; upg?: number | null }) {
  return item ? `${item} ${upg ?? 0}` : '';
}

export type TradeStatus = 'open' | 'done' | 'failed' | 'declined' | 'cancelled' | 'expired';

/** A whole building by the plot that has its code, or an empty plot; and how much of its rent partners get, in per cent. */
export type TradedPlot = [x: number, y: number, code: string | null, shared?: number];

/** A line of `empire_trade_list`. `give` and `get` are the sender's. */
export interface PlotTrade {
  id: number;
  /** The player sent it. */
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

/** An offer of furniture. `give` and `want` are the sender's. */
export interface ItemTrade {
  id: number;
  /** The other player. */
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
    /** The latest trade that waits for the player's answer. */
    trade: { from: string; kind: 'plots' | 'items' } | null;
  }
}
