/** Players auction what they own, for whole $KORL. */
import type { ItemLook } from './offers.ts';

/** The lowest starting price, and for how many hours an auction may run. */
export const AUCTION = { least: 100, hours: [6, 24, 48, 72] };

/** The lowest bid that counts: the starting price, then 5 % more than the highest one. */
export function lowestBid(start: number, highest?: number | null) {
  return highest == null ? start : Math.ceil((highest * 105) / 100);
}

export interface AuctionRow {
  id: number;
  item: ItemLook;
  start: number;
  /** The highest bid; none before the first one. */
  top: number | null;
  bids: number;
  seller: string;
  ends_at: string;
  /** The player leads. */
  leader: boolean;
  /** The player's own auction. */
  mine: boolean;
}

/** Something that the player won and pays for: `offer` is what the payment names. */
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

/** The answer of `empire_auctions`. */
export interface AuctionView {
  /** The linked wallet; empty without one. */
  wallet: string;
  won: AuctionWin[];
  /** Those that run, the next to end first. */
  open: AuctionRow[];
  my_items: SellableItem[];
}
