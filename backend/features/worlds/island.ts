/** Land on Zare Vurez, which players pay for in $KORL. */

import { ISLAND, plotKey } from '../../../records/plots.ts';
import { isReserved } from '../../../records/reserved-land.ts';
import { type IslandPlots, isIslandLand, whyNotOnIsland } from '../../../records/worlds/island.ts';
import { priceOf } from '../../city/coin-prices.ts';
import { islandPrice } from '../../city/economy/land.ts';
import { empireOf } from '../../city/empire.ts';
import { islandPlotsOf } from '../../city/land/island.ts';
import { type Point, worthOfLand } from '../../city/plots/ground.ts';
import { measure, need, type Order, type Reading, Refused, reads, sale } from '../../define.ts';

function priceAfter({ owned, ordered }: IslandPlots) {
  return { price: { korl: islandPrice(owned.length + ordered.length) } };
}

/** The price of the caller's next plot there. */
export const empire_island_price = reads({}, async (call, _, settings) => {
  const me = await call.me();
  const { korl } = await priceOf(call, settings, me, priceAfter(await islandPlotsOf(call, me)));
  return korl;
});

function pointOf({ x, y }: Order): Point {
  need(x !== null && y !== null && isIslandLand(x, y) && !isReserved(x, y), 'not_buildable');
  return { x, y };
}

async function needFree(call: Reading, { x, y }: Point) {
  need(!(await call.one`select x from plots where x = ${x} and y = ${y}`), 'listing_gone');
}

export const land = sale({
  async offer(call, buyer, order) {
    const point = pointOf(order);
    await needFree(call, point);
    const own = await islandPlotsOf(call, buyer, [point]);
    const refusal = whyNotOnIsland([point], own, await empireOf(call, buyer));
    if (refusal) throw new Refused(refusal);
    return priceAfter(own);
  },
  async scarce(_call, order) {
    const { x, y } = pointOf(order);
    return { thing: `plot ${plotKey(x, y)}`, left: 1 };
  },
  async handOver(call, buyer, order) {
    const point = pointOf(order);
    await needFree(call, point);
    await call.insert('plots', [{ ...point, owner: buyer.id, land: worthOfLand(point), paid: 0 }]);
  },
});

export const islandLand = measure({
  stateEvents: ['maps'],
  readProgress: (call, me) => call.one`select exists (
    select from plots where owner = ${me.id} and x >= ${ISLAND})::int as maps`,
  most: () => 1,
});
