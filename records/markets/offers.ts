/** Bids of players on what others own. Prices are whole. */

export type Currency = 'coins' | 'korl';

export interface Price {
  price: number;
  currency: Currency;
}

/** More than all $KORL there is, and than anybody has in coins. */
export const MOST_BID = 1_000_000_000;

/** Something that can be bid on, as lists show it. */
export interface ItemLook {
  name: string;
  /** A second line. */
  sub?: string;
  /** Its picture: an address, or the code of something in the catalogue. Else an emoji stands for it. */
  thumb?: string;
  spr?: string;
  icon?: string;
  /** The item whose picture stands for the emoji. */
  code?: string;
}

export interface PlayerOffer {
  id: number;
  kind: string;
  /** As in `ItemLook`: an address or a code. */
  pic: string | null;
  /** The emoji that stands for whatever has no picture. */
  icon: string | null;
  /** What it is called. */
  what: string;
  price: number;
  currency: Currency;
  status: 'open' | 'accepted' | 'sold' | 'declined' | 'cancelled' | 'not paid' | 'gone';
  /** An open one holds until then, and an accepted one is paid by then. */
  until: string | null;
}

/** The answer of `empire_offers_mine`: bids on the player's things, and the player's own. */
export interface Offers {
  in: (PlayerOffer & { from: string })[];
  out: (PlayerOffer & {
    to: string;
    /** Won by leading an auction at its end: whoever doesn't pay for that bids at none for a week. */
    led: boolean;
  })[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** The latest bid on something of the player's that waits for an answer. */
    bid: { from: string; what: string; price: number; currency: Currency } | null;
    /** What the player has won, or was promised, and has to pay for by then. */
    to_pay: { what: string; price: number; until: string; won: boolean } | null;
    /** Something is auctioned, or the player has bid or could be bid for: the markets for that aren't empty. */
    bidding: boolean;
  }
}
