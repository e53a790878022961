/** The theme park of somebody who builds one ride after the other, with a stall and some green beside each, at fair prices. */

import { rides } from '../../backend/content/park/rides.ts';
import { sceneries } from '../../backend/content/park/scenery.ts';
import { stalls } from '../../backend/content/park/stalls.ts';
import { MEMBERS_RIDE } from '../../records/worlds/zire-vivi/catalogue.ts';
import { type Placed, parkDay } from '../../records/worlds/zire-vivi/visitors.ts';

const GREEN = 5;

const forCoins = rides.filter(({ korl, code }) => korl === null && code !== MEMBERS_RIDE);
const plan = [
  ...forCoins.flatMap((ride, index) => [
    ride,
    ...stalls.slice(index % stalls.length).slice(0, 1),
    ...sceneries.slice(index % 10).slice(0, GREEN),
  ]),
  // A second one of each.
  ...forCoins,
];

function grow() {
  const placed: Placed[] = [];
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

/** With so much in it, there is nothing left to build for coins. */
export const FULL_PARK = stages.at(-1)?.built ?? 0;

/** What guests pay a day in a park that has cost so much. */
export function parkPays(coins: number) {
  return stages.findLast(({ built }) => built <= coins)?.pays ?? 0;
}
