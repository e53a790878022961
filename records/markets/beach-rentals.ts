/** Durations for renting a jet ski or a kayak, in days. */

export const RENTAL_DAYS = [1, 2, 3, 5, 7];

export const MAX_RENTALS = 2;

/** The limits for prices per day, in coins or $KORL. */
export const RENTAL_PRICES = { least: 100, most: 1e9 };

/** The usual price per day in coins, as a suggestion for owners. */
export const USUAL_RENT: Record<string, number> = { kayak: 500, jetski: 2_500 };

/** The owner's price per day. */
export interface CraftPrice {
  /** In coins. 0 if only $KORL is accepted. */
  price: number;
  korl: number | null;
}

export interface CraftOffer extends CraftPrice {
  /** The vehicle's id. */
  car: number;
  model: string;
  owner: string;
  /** When it comes back, if it is rented out. */
  busy: string | null;
  mine: boolean;
}

/** The server lists the player's own offers, and this many others of each kind, the cheapest ones. */
export const KNOWN_RENTALS = 30;

export interface WaterInfo {
  mine: {
    model: string;
    /** Null for the beach hut. */
    owner: string | null;
    until: string;
  }[];
  /** The beach hut's prices per day. */
  zezo: { model: string; price: number }[];
  offers: CraftOffer[];
}
