/** Land on Zare Vurez, which players pay for in $KORL. */
import { ISLAND_LEVEL, ISLAND_PLOTS, isIslandLand } from '../../../records/island.ts';
import { isKept } from '../../../records/kept-land.ts';
import { ISLAND, plotKey } from '../../../records/plots.ts';
import { priceOf } from '../../city/coin-prices.ts';
import { empireOf } from '../../city/empire.ts';
import { distance, type Point, worthOfLand } from '../../city/ground.ts';
import { need, type Order, type Player, type Reading, reads, sale } from '../../define.ts';

/** In $KORL: the first plot costs as much, and each one as much more than the last. */
const STEP = 5_000;

function plotsOf(call: Reading, player: Player) {
  return call.all<Point>`select x, y from plots where owner = ${player.id} and x >= ${ISLAND}`;
}

function priceAfter(own: Point[]) {
  return { price: { korl: STEP * (own.length + 1) } };
}

/** What the next plot there costs the player who asks. */
export const empire_island_price = reads({}, async (call, _, settings) => {
  const me = await call.me();
  const { korl } = await priceOf(call, settings, me, priceAfter(await plotsOf(call, me)));
  return korl;
});

function pointOf({ x, y }: Order): Point {
  need(x !== null && y !== null && isIslandLand(x, y) && !isKept(x, y), 'not_buildable');
  return { x, y };
}

/** Refuses a plot that is no longer free, or one more than a player may have. */
async function needFree(call: Reading, buyer: Player, { x, y }: Point) {
  const own = await plotsOf(call, buyer);
  need(!(await call.one`select x from plots where x = ${x} and y = ${y}`), 'listing_gone');
  need(own.length < ISLAND_PLOTS, 'island_full');
  return own;
}

export const land = sale({
  async offer(call, buyer, order) {
    const point = pointOf(order);
    const { level } = await empireOf(call, buyer);
    need(level >= ISLAND_LEVEL, 'island_level');
    const own = await needFree(call, buyer, point);
    need(!own.length || own.some((mine) => distance(mine, point) <= 1), 'island_apart');
    return priceAfter(own);
  },
  async scarce(_call, order) {
    const { x, y } = pointOf(order);
    return { thing: `plot ${plotKey(x, y)}`, left: 1 };
  },
  async handOver(call, buyer, order) {
    const point = pointOf(order);
    const own = await needFree(call, buyer, point);
    await call.fill('plots', [{ ...point, owner: buyer.id, land: worthOfLand(point), paid: 0 }]);
    // Else several plots asked for at once would all have the price of the first.
    const dearer = (own.length + 2) / (own.length + 1);
    await call.all`update payments
      set korl = ceil(korl * ${dearer}::numeric), avax = ceil(avax * ${dearer}::numeric), dollars = dollars * ${dearer}
      where player = ${buyer.id} and kind = 'land' and outcome is null and (x, y) <> (${point.x}, ${point.y})`;
  },
});
