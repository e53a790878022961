/** What land is worth, and what it costs. The page promises what the server takes. */
import { type Zone, zoneXY } from '../plots.ts';
import { distance, starterPlots } from './land-sale.ts';

const WALL_STREET = { x: 35, y: 35 };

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

/** The same for everybody, whatever was paid. `away` is counted in plots from Wall Street. */
export function landWorth(place: Zone, away: number) {
  return inFifties((7_500 + 100 * Math.max(0, 35 - away)) * (zoneWorth[place] ?? 1));
}

/** Land is dearer with every plot towards Wall Street. */
export function worthOfLand(plot: { x: number; y: number }) {
  return landWorth(zoneXY(plot.x, plot.y), distance(plot, WALL_STREET));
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
  return inFifties(worth * (0.2 + 0.1 * plotsOwned) * crowding * discount);
}

function inFifties(amount: number) {
  return Math.round(amount / 50) * 50;
}
