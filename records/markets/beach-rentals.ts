/** Rides on jet skis and kayaks, rented by the day. */

export const RENTAL_DAYS = [1, 2, 3, 5, 7];

/** What a player can be out with at a time. */
export const MOST_RENTALS = 2;

/** What owners may ask for a day, in coins or $KORL. */
export const RENTAL_PRICES = { least: 100, most: 1e9 };

/** What they usually ask, in coins. */
export const USUAL_RENT: Record<string, number> = { kayak: 500, jetski: 2_500 };

/** What the owner of a jet ski or a kayak asks for a day. */
export interface CraftPrice {
  /** In coins; 0 where those aren't taken. */
  price: number;
  korl: number | null;
}

export interface CraftOffer extends CraftPrice {
  /** The vehicle's number. */
  car: number;
  model: string;
  owner: string;
  /** When it comes back, while somebody has it. */
  busy: string | null;
  mine: boolean;
}

/** So many of each kind are told of, beside the player's own: the cheapest ones. */
export const KNOWN_RENTALS = 30;

/** The answer of `empire_water_info`. */
export interface WaterInfo {
  /** What the player is out with. */
  mine: {
    model: string;
    /** None for the beach hut. */
    owner: string | null;
    until: string;
  }[];
  /** What the beach hut asks for a day. */
  zezo: { model: string; price: number }[];
  offers: CraftOffer[];
}
