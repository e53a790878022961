import { parcelDiscount } from '../../../records/land/land-price.ts';
import { isCityLand, whyNotBuy } from '../../../records/land/land-sale.ts';
import { ISLAND } from '../../../records/plots.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { landRefund } from '../../city/economy/land.ts';
import { pricesOf, registerFor } from '../../city/land/land-register.ts';
import { claimBlock, sellLand } from '../../city/land/land-sale.ts';
import { ownPlot } from '../../city/plots/buildings.ts';
import { squareFrom } from '../../city/plots/ground.ts';
import { leaveLand } from '../../city/plots/take-down.ts';
import { amount, bool, int, measure, need, needAgreed, optional, proc, reads, text } from '../../define.ts';

function total(prices: number[]) {
  return prices.reduce((sum, price) => sum + price, 0);
}

/** The price of a free plot for the caller. The page also sends their name as `k`, which is ignored. */
export const empire_land_price = reads(
  { px: int, py: int, k: optional(text) },
  async (call, { px: x, py: y }) => {
    const me = await call.me();
    const register = await registerFor(call, me, [{ x, y }]);
    need(!isCityLand({ x, y }, register), 'not_buildable');
    return total(pricesOf([{ x, y }], register));
  },
);

export const empire_buy_land = proc(
  { p_x: int, p_y: int, p_claim: optional(bool), p_price: optional(amount) },
  async (call, { p_x: x, p_y: y, p_claim, p_price }) => {
    const me = await call.me();
    const register = await registerFor(call, me, [{ x, y }]);
    if (p_claim) await claimBlock(call, { x, y }, register);
    const price = await sellLand(call, [{ x, y }], register);
    needAgreed(price, p_price);
    await recordAction(call, me, 'buyLand');
    return { price };
  },
);

export const empire_sell_land = proc({ p_x: int, p_y: int }, async (call, { p_x: x, p_y: y }) => {
  const me = await call.me();
  const plot = await ownPlot(call, me, { x, y });
  need(plot.item === null, 'sell_building_first');
  await leaveLand(call, [plot]);
  const refund = landRefund(plot.paid);
  await call.pay(me.id, refund, 'land sold');
  return { back: refund };
});

/** A square of land, given by its corner with the smallest x and y. */
const corner = { p_x: int, p_y: int, p_size: int };

/** The price of a whole square of land, without public land inside it, and of its plots without the discount. */
export const empire_parcel_price = reads(corner, async (call, { p_x, p_y, p_size }) => {
  const me = await call.me();
  need(parcelDiscount.has(p_size), 'bad_size');
  const points = squareFrom({ x: p_x, y: p_y }, p_size);
  const register = await registerFor(call, me, points);
  const plots = points.filter((point) => !isCityLand(point, register));
  const refusal = whyNotBuy(plots, register);
  const isForSale = !refusal || ['max_tiles', 'in_debt'].includes(refusal);
  return {
    ok: isForSale,
    approx: total(pricesOf(plots, register, p_size)),
    one_by_one: total(pricesOf(plots, register)),
  };
});

export const empire_buy_parcel = proc({ ...corner, p_price: optional(amount) }, async (call, args) => {
  const { p_x, p_y, p_size, p_price } = args;
  const me = await call.me();
  need(parcelDiscount.has(p_size), 'bad_size');
  const points = squareFrom({ x: p_x, y: p_y }, p_size);
  const register = await registerFor(call, me, points);
  const plots = points.filter((point) => !isCityLand(point, register));
  const price = await sellLand(call, plots, register, p_size);
  needAgreed(price, p_price);
  await recordAction(call, me, 'buyLand', plots.length);
  return { plots: plots.length, price };
});

export const townLand = measure({
  stateEvents: ['maps'],
  readProgress: (call, me) => call.one`select exists (
    select from plots where owner = ${me.id} and x < ${ISLAND})::int as maps`,
  most: () => 1,
});

export const buildingsOwned = measure({
  stateEvents: ['homes', 'shops', 'decorations'],
  readProgress: (call, me) => call.one`select
      count(*) filter (where kind = 'home') as homes,
      count(*) filter (where kind = 'biz') as shops,
      count(*) filter (
        where kind = 'deco' and code not in ('road', 'path', 'driveway', 'big_part')
      ) as decorations
    from plots join items on code = item where owner = ${me.id}`,
});
