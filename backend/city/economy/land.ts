import { LAND_REFUND } from '../../../records/land/land-price.ts';

/** Without a home, shop or service, a plot counts at most its price, as an empty plot is no empire yet. */
export function landCounted(worth: number, paid: number, isBuiltOn: boolean) {
  return isBuiltOn ? worth : Math.min(paid, worth);
}

/** The price in $KORL rises with each plot that the player owns there. */
export function islandPrice(plotsOwned: number) {
  return 5_000 * (plotsOwned + 1);
}

/** Only the price paid to the city is refunded, never prices between players. */
export function landRefund(paid: number) {
  return Math.floor(paid * LAND_REFUND);
}

/** Below this share of free land, AI players begin to sell theirs. */
export const SCARCE_LAND_SHARE = 0.15;
