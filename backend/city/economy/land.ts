/** What land is worth, what it costs, and what the city gives for it. */
import { starterPlots } from '../../../records/land/land-sale.ts';
import type { Zone } from '../../../records/plots.ts';
import { roundTo } from './amounts.ts';

const zoneWorth: Partial<Record<Zone, number>> = {
  zezo: 1,
  downtown: 1.5,
  harbor: 1.2,
  hills: 1.1,
  suburbs: 0.85,
  south: 0.9,
  industrial: 0.7,
  island: 2,
};

/** The same for everybody, whatever was paid. `distance` is counted in plots from Wall Street. */
export function landWorth(place: Zone, distance: number) {
  return roundTo(50, (7_500 + 100 * Math.max(0, 35 - distance)) * (zoneWorth[place] ?? 1));
}

/**
 * What a plot adds to its owner's worth. Until a home, shop or service stands on it, that is no more than the city
 * was paid for it: an empty plot is no empire yet.
 */
export function landCounted(worth: number, paid: number, settled: boolean) {
  return settled ? worth : Math.min(paid, worth);
}

/** How much cheaper land is in one piece, by the piece's side. */
export const parcelDiscount = new Map([
  [2, 0.1],
  [3, 0.15],
  [4, 0.2],
  [7, 0.3],
  [15, 0.35],
]);

export interface LandOffer {
  plotsOwned: number;
  /** Share of the city's land that nobody owns. */
  free: number;
  /** The buyer's clan owns the block. */
  clanDistrict?: boolean;
  /** The Mayor has made land cheap. */
  cheapLand?: boolean;
  /** The side of the parcel that the plot is bought with. */
  parcel?: number;
}

/** The first plot costs a fifth of its worth. Every plot owned makes the next one dearer, so does a full city. */
export function landPrice(
  worth: number,
  { plotsOwned, free, clanDistrict, cheapLand, parcel = 1 }: LandOffer,
) {
  const crowding = plotsOwned < starterPlots(free) ? 1 : 1 / Math.max(0.05, free);
  const discount = (clanDistrict ? 0.8 : 1) * (cheapLand ? 0.8 : 1) * (1 - (parcelDiscount.get(parcel) ?? 0));
  return roundTo(50, worth * (0.2 + 0.1 * plotsOwned) * crowding * discount);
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
