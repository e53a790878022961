/** Players build theme parks, for coins or $KORL. */

import { PALACE } from '../../../../records/wallet/deeds.ts';
import {
  canTurn,
  MEMBERS_RIDE,
  parkRules,
  pricesOf,
  refundOf,
} from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { nearestFit, pkFits, pkGrid } from '../../../../records/worlds/zire-vivi/ground.ts';
import { coinsFor, priceOf } from '../../../city/coin-prices.ts';
import { openOrders } from '../../../city/coins/orders.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import {
  byCode,
  itemsIn,
  openPark,
  type PlacedParkItem,
  parkItem,
  parkOf,
  place,
  updatePark,
} from '../../../city/park/parks.ts';
import { vipUntil } from '../../../city/vips.ts';
import { COINS_A_KORL } from '../../../content/park/catalogue.ts';
import type { ParkItemDetails } from '../../../content/park/item.ts';
import {
  int,
  ledger,
  need,
  type Order,
  type Player,
  proc,
  type Reading,
  reads,
  sale,
  text,
} from '../../../define.ts';

export const parkBuildingCoins = ledger({ 'park building': { paidFor: 'buildRide' } });

/** The price in $KORL, or null if it costs coins. */
function korlFor({ code, kind, korl, coins }: ParkItemDetails, standing: PlacedParkItem[]) {
  if (korl !== null || kind !== 'ride') return korl;
  const copies = standing.filter((one) => one.code === code).length;
  return copies < parkRules.copiesForCoins ? null : Math.ceil(coins / COINS_A_KORL);
}

async function buildable(call: Reading, me: Player, code: string | null) {
  const item = parkItem(code);
  need(item.code !== PALACE, 'no_palace');
  need(item.code !== MEMBERS_RIDE || (await vipUntil(call, me)), 'vip_only');
  return item;
}

/** The park's grid, including rides that aren't paid yet. */
async function gridOf(call: Reading, me: Player, standing: PlacedParkItem[], order?: Order) {
  const ordered = await openOrders(call, me, ['park'], order);
  const orderedRides = ordered.map(({ code, x, y }) => ({ code: code ?? '', x: x ?? 0, y: y ?? 0 }));
  return pkGrid([...standing, ...orderedRides], byCode);
}

export const empire_park_build = proc(
  { p_code: text, p_x: int, p_y: int },
  async (call, { p_code, p_x: x, p_y: y }) => {
    const me = await call.me();
    const item = await buildable(call, me, p_code);
    const standing = await itemsIn(call, me);
    need(korlFor(item, standing) === null, 'need_korl');
    need(pkFits(item, x, y, await gridOf(call, me, standing)), 'no_space');
    const park = await openPark(call, me);
    await call.pay(me.id, -item.coins, 'park building');
    await place(call, me, { item, at: [x, y], paid: item.coins });
    await updatePark(call, park);
    if (item.kind === 'ride') await recordAction(call, me, 'buildRide');
    return true;
  },
);

async function korlOffer(call: Reading, me: Player, code: string | null) {
  const item = await buildable(call, me, code);
  const standing = await itemsIn(call, me);
  const korl = korlFor(item, standing);
  need(korl !== null, 'bad_code');
  return { item, standing, offer: { price: { korl } } };
}

/** The price of one more ride in $KORL. */
export const empire_park_quote = reads({ p_code: text }, async (call, { p_code }, settings) => {
  const me = await call.me();
  const { offer } = await korlOffer(call, me, p_code);
  const { korl } = await priceOf(call, settings, me, offer);
  return { korl };
});

/** The place is reserved until the ride is paid. If something stands there anyway, uses the nearest free place. */
export const park = sale({
  async offer(call, buyer, order) {
    const { item, standing, offer } = await korlOffer(call, buyer, order.code);
    const grid = await gridOf(call, buyer, standing, order);
    need(pkFits(item, order.x ?? -1, order.y ?? -1, grid), 'no_space');
    return offer;
  },
  async handOver(call, buyer, { code, x, y }: Order) {
    const item = parkItem(code);
    const spot = nearestFit(item, [x ?? 0, y ?? 0], pkGrid(await itemsIn(call, buyer), byCode));
    need(spot, 'no_space');
    const own = await openPark(call, buyer);
    await place(call, buyer, { item, at: spot, paid: await countedFor(call, item), in_korl: true });
    await updatePark(call, own);
    await recordAction(call, buyer, 'buildRide');
  },
});

/** The coins that a ride counts for. At most what burning the $KORL would bring, as removing rides refunds coins. */
async function countedFor(call: Reading, { korl, coins }: ParkItemDetails) {
  const paid = korl ?? Math.ceil(coins / COINS_A_KORL);
  return Math.min(paid * COINS_A_KORL, await coinsFor(call, paid));
}

/** Something in the player's own park, with the park as it was before any change. */
async function ownItem(call: Reading, me: Player, id: number) {
  const own = await parkOf(call, me);
  const standing = (await itemsIn(call, me)).find((one) => one.id === id);
  need(own && standing, 'not_in_park');
  return { own, standing, item: parkItem(standing.code) };
}

export const empire_park_rotate = proc({ p_id: int }, async (call, { p_id }) => {
  const { item } = await ownItem(call, await call.me(), p_id);
  need(canTurn(item), 'cant_turn');
  await call.all`update park_items set rot = 1 - rot where id = ${p_id}`;
  return true;
});

/** Free, as players may have tapped the wrong place. */
export const empire_park_move = proc(
  { p_id: int, p_x: int, p_y: int },
  async (call, { p_id, p_x: x, p_y: y }) => {
    const me = await call.me();
    const { own, item } = await ownItem(call, me, p_id);
    const others = (await itemsIn(call, me)).filter(({ id }) => id !== p_id);
    need(pkFits(item, x, y, await gridOf(call, me, others)), 'no_space');
    await call.all`update park_items set x = ${x}, y = ${y} where id = ${p_id}`;
    await updatePark(call, own);
    return true;
  },
);

export const empire_park_price = proc({ p_id: int, p_price: int }, async (call, { p_id, p_price }) => {
  const { own, item } = await ownItem(call, await call.me(), p_id);
  const prices = pricesOf(item);
  need(prices && p_price >= 0 && p_price <= prices.most, 'park_price');
  await call.all`update park_items set price = ${p_price} where id = ${p_id}`;
  await updatePark(call, own);
  return true;
});

export const empire_park_remove = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const { own, standing } = await ownItem(call, me, p_id);
  await call.all`delete from park_items where id = ${p_id}`;
  const refund = refundOf(standing.paid);
  if (refund) await call.pay(me.id, refund, standing.in_korl ? 'park ride returned' : 'park building');
  await updatePark(call, own);
  return true;
});
