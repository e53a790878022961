/** Simulates a theme park in which each new ride comes with a stall and some plants, at fair prices. */

import { rides } from '../../backend/content/park/rides.ts';
import { sceneries } from '../../backend/content/park/scenery.ts';
import { stalls } from '../../backend/content/park/stalls.ts';
import { MEMBERS_RIDE } from '../../records/worlds/zire-vivi/catalogue.ts';
import { type PricedItem, parkDay } from '../../records/worlds/zire-vivi/visitors.ts';

const GREEN = 5;

const forCoins = rides.filter(({ korl, code }) => korl === null && code !== MEMBERS_RIDE);
const plan = [
  ...forCoins.flatMap((ride, index) => [
    ride,
    ...stalls.slice(index % stalls.length).slice(0, 1),
    ...sceneries.slice(index % 10).slice(0, GREEN),
  ]),
  // A second copy of each ride.
  ...forCoins,
];

function grow() {
  const placed: PricedItem[] = [];
  let built = 0;
  return plan.map((item) => {
    const price = item.kind === 'ride' ? Math.round(1.3 * (item.fun ?? 0)) : 12;
    placed.push({ item, price, reached: true });
    built += item.coins;
    const { rating } = parkDay(placed, 0);
    return { built, pays: parkDay(placed, Math.round(rating / 2)).per_day };
  });
}

const stages = grow();

/** The price of a park in which nothing is left to build for coins. */
export const FULL_PARK = stages.at(-1)?.built ?? 0;

/** The daily income of a park with this total price. */
export function parkPays(coins: number) {
  return stages.findLast(({ built }) => built <= coins)?.pays ?? 0;
}
