/** The value and the price of land. The page shows the prices that the server charges. */
import { type Zone, zoneXY } from '../plots.ts';
import { distance, starterPlots } from './land-sale.ts';

const WALL_STREET = { x: 35, y: 35 };

/** Factors on the value of land by zone. */
export const zoneWorth = {
  zezo: 1,
  downtown: 1.5,
  harbor: 1.2,
  hills: 1.1,
  suburbs: 0.85,
  south: 0.9,
  industrial: 0.7,
  island: 2,
} satisfies Partial<Record<Zone, number>>;

/** The value of a plot, the same for all owners. `away` is the distance to Wall Street in plots. */
export function landWorth(place: Zone, away: number) {
  return inFifties(
    (7_500 + 100 * Math.max(0, 35 - away)) * ((zoneWorth as Partial<Record<Zone, number>>)[place] ?? 1),
  );
}

export function worthOfLand(plot: { x: number; y: number }) {
  return landWorth(zoneXY(plot.x, plot.y), distance(plot, WALL_STREET));
}

/** The share of its price that the city pays for a plot. */
export const LAND_REFUND = 0.5;

/** Discounts in the clan's own district, and by the Mayor's ordinance, as shares. */
export const CLAN_DISCOUNT = 0.2;
export const CHEAP_LAND = 0.2;

/** Discounts for square parcels, by plots per side. */
export const parcelDiscount = new Map([
  [2, 0.1],
  [3, 0.15],
  [4, 0.2],
  [7, 0.3],
  [15, 0.35],
]);

interface LandOffer {
  plotsOwned: number;
  /** The share of the city's land that is free. */
  free: number;
  clanDistrict?: boolean;
  cheapLand?: boolean;
  /** The size of the parcel that includes this plot, in plots per side. */
  parcel?: number;
}

/**
 * How a full city raises prices beyond a player's first plots: a little more with each plot, so that none costs much more
 * than the one before. `npm run economy` shows whether land lasts with these values.
 */
const crowdingRules = { plots: 6, most: 1.3 };

/** A first plot costs a fifth of its value. The price rises with each plot that the buyer owns, and in a full city. */
export function landPrice(
  worth: number,
  { plotsOwned, free, clanDistrict, cheapLand, parcel = 1 }: LandOffer,
) {
  const beyond = Math.max(0, plotsOwned + 1 - starterPlots(free));
  const crowding = (1 / Math.max(0.05, free)) ** Math.min(crowdingRules.most, beyond / crowdingRules.plots);
  const discount =
    (clanDistrict ? 1 - CLAN_DISCOUNT : 1) *
    (cheapLand ? 1 - CHEAP_LAND : 1) *
    (1 - (parcelDiscount.get(parcel) ?? 0));
  return inFifties(worth * (0.2 + 0.1 * plotsOwned) * crowding * discount);
}

function inFifties(amount: number) {
  return Math.round(amount / 50) * 50;
}
