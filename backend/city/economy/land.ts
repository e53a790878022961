/** What land counts for its owner, and what the city gives for it. */

/**
 * What a plot adds to its owner's worth. Until a home, shop or service stands on it, that is no more than the city
 * was paid for it: an empty plot is no empire yet.
 */
export function landCounted(worth: number, paid: number, settled: boolean) {
  return settled ? worth : Math.min(paid, worth);
}

/** What a plot on Zare Vurez costs, in $KORL: each one as much more than the last. */
export function islandPrice(plotsOwned: number) {
  return 5_000 * (plotsOwned + 1);
}

/** `paid` stays with the plot when players trade it: what they pay each other is never refunded. */
export function landRefund(paid: number) {
  return Math.floor(paid * 0.5);
}

/** Below this share of free land, the first neighbours sell theirs and move away. */
export const SCARCE = 0.15;
