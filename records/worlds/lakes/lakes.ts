import type { HouseDesign } from '../../houses/house-design.ts';

/** The price of a lot at Korl Lakes in dollars. The price in $KORL follows the market. */
export const LOT_DOLLARS = 3;

/** Lots per player, without and with VIP. */
export const mostLots = { player: 2, vip: 3 };

export interface LakesLotState {
  id: number;
  /** The owner's handle. Null if it is for sale. */
  owner: string | null;
  mine: boolean;
  /** Null on an empty lot. Left out if the page already has the current design. */
  design?: HouseDesign | null;
  /** City coins spent on building there. */
  spent: number;
  /** The value of a work that the owner has placed here, on top of `spent`. Null if there is none. */
  placed: number | null;
  /** The id of that work if the owner has changed it since. Removing it discards these changes. */
  changed: number | null;
}

/** The answer of `empire_hl_all`. */
export interface LakesData {
  lots: LakesLotState[];
  /** Pictures of works that hang in the houses, by the work's id. */
  works: Record<number, string>;
  /** The price of a lot in $KORL, and of a $KORL in dollars. Null if there is no market price. */
  price: number | null;
  usd: number | null;
  /** When the newest design was changed. The next request only asks for later changes. */
  at: string;
}
