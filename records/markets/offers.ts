/** Bids on things that other players own. Prices are whole numbers. */

export type Currency = 'coins' | 'korl';

export interface Price {
  price: number;
  currency: Currency;
}

/** The hours in which $KORL for an accepted bid must be paid. After that, the thing stays with its owner. */
export const PAYMENT_HOURS = 24;

/** Higher than the supply of $KORL, and than any player's balance in coins. */
export const MAX_BID = 1_000_000_000;

/** Something that players can bid on, as lists show it. */
export interface ItemLook {
  name: string;
  sub?: string;
  /** The picture: an address (`thumb`), the code of a catalogue item (`spr`), or an emoji (`icon`). */
  thumb?: string;
  spr?: string;
  icon?: string;
  /** The item whose picture replaces the emoji. */
  code?: string;
}

export interface PlayerOffer {
  id: number;
  kind: string;
  /** An address or a code, as in `ItemLook`. */
  pic: string | null;
  /** The emoji for things without a picture. */
  icon: string | null;
  what: string;
  price: number;
  currency: Currency;
  status: 'open' | 'accepted' | 'sold' | 'declined' | 'cancelled' | 'not paid' | 'gone';
  /** When an open offer expires, or an accepted one has to be paid. */
  until: string | null;
}

/** The answer of `empire_offers_mine`: bids on the player's things, and the player's own bids. */
export interface Offers {
  in: (PlayerOffer & { from: string })[];
  out: (PlayerOffer & {
    to: string;
    /** Won in an auction. Players who don't pay for these can't bid in auctions for a week. */
    led: boolean;
  })[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** The latest bid that the player hasn't answered. */
    bid: { from: string; what: string; price: number; currency: Currency } | null;
    /** Something that the player has won or was promised, and has to pay for. */
    to_pay: { what: string; price: number; until: string; won: boolean } | null;
    /** Whether there are auctions, or bids by or for the player. Otherwise, the page hides these markets. */
    bidding: boolean;
  }
}
