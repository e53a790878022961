/** Auctions between players, in whole $KORL. */
import type { ItemLook } from './offers.ts';

export const AUCTION = {
  /** The lowest starting price, and the possible durations in hours. */
  least: 100,
  hours: [6, 24, 48, 72],
  /** What each bid adds, in per cent. */
  raise: 5,
  /** If fewer minutes are left, a bid extends the auction by this many. */
  lastMinutes: 5,
};

/** The lowest valid bid: the starting price, then more than the highest bid. */
export function lowestBid(start: number, highest?: number | null) {
  return highest == null ? start : Math.ceil((highest * (100 + AUCTION.raise)) / 100);
}

export interface AuctionRow {
  id: number;
  item: ItemLook;
  start: number;
  /** The highest bid. Null before the first one. */
  top: number | null;
  bids: number;
  seller: string;
  ends_at: string;
  leader: boolean;
  mine: boolean;
}

/** An item that the player won and has to pay for. The payment refers to it by `offer`. */
export interface AuctionWin {
  item: ItemLook;
  price: number;
  until: string;
  offer: number;
}

export interface SellableItem {
  kind: string;
  id: number;
  item: ItemLook;
}

export interface AuctionView {
  /** The linked wallet. Empty if there is none. */
  wallet: string;
  won: AuctionWin[];
  /** Running auctions, the next to end first. */
  open: AuctionRow[];
  my_items: SellableItem[];
}
