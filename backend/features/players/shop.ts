import { type LookMe, type NameSlot, slotOf } from '../../../records/players/name-styles.ts';
import { type KorlItem, MAX_BONUS, type XWorldsRecord } from '../../../records/worlds/far-maps/korl-goods.ts';
import { coinPrices } from '../../city/coin-prices.ts';
import { openOrders } from '../../city/coins/orders.ts';
import { build, placesOn, ridesOn, soldGoods } from '../../city/far-maps/places.ts';
import { needPlace, needRoom, nextSpot, reservationKey } from '../../city/far-maps/spots.ts';
import { bonusOf, goodsOf, nextFireworks } from '../../city/korl-goods.ts';
import { nameStyle } from '../../city/talk/name-style.ts';
import { korlGoods } from '../../content/shops/korl-goods.ts';
import {
  bool,
  type Call,
  need,
  type Order,
  type Player,
  proc,
  type Reading,
  reads,
  sale,
  text,
  unlessRefused,
} from '../../define.ts';

/** Whether the item needs a place on a map. */
function isPlace({ kind }: KorlItem) {
  return kind === 'bld' || kind === 'mark';
}

function itemOf({ code }: Order) {
  const item = korlGoods.find((each) => each.code === code);
  need(item, 'bad_code');
  return item;
}

/** Refuses items that the buyer already has. Buildings can be bought again for another lot. */
async function offered(call: Reading, buyer: Player, order: Order) {
  const item = itemOf(order);
  need(item.kind === 'bld' || !(await goodsOf(call, buyer)).includes(item.code), 'have_it');
  if (isPlace(item)) await needPlace(call, item, order.listing);
  return item;
}

export const xitem = sale({
  async offer(call, buyer, order) {
    const item = await offered(call, buyer, order);
    const isFull = item.kind === 'boost' && bonusOf(await goodsOf(call, buyer)).bp >= MAX_BONUS;
    need(!isFull, 'most_bonus');
    const open = (await openOrders(call, buyer, ['xitem'], order)).map(itemOf);
    if (item.kind === 'bld') await needRoom(call, buyer, item, open);
    // Buyers who don't name a spot get the one that is reserved for them.
    else need(order.listing === null || !open.includes(item), 'unpaid_orders');
    const price = { korl: item.korl };
    if (!isPlace(item) || order.listing !== null) return { price };
    return { price, listing: await nextSpot(call, buyer, item) };
  },
  async scarce(_call, order) {
    const item = itemOf(order);
    return isPlace(item) && order.listing
      ? { thing: reservationKey(item, order.listing), left: 1 }
      : undefined;
  },
  async handOver(call, buyer, order) {
    const item = await offered(call, buyer, order);
    if (isPlace(item)) return build(call, buyer, item, order.listing);
    const { code } = item;
    await call.insert('korl_goods', [{ player: buyer.id, code, at: call.now }]);
    // Puts it on at once.
    const slot = slotOf(code);
    if (slot) await equip(call, buyer, slot, code);
  },
});

/** Everything that the city sells for $KORL, all buildings and vehicles on the far maps, and the player's own items. */
export const empire_x_all = reads({}, async (call, _, settings): Promise<XWorldsRecord> => {
  const me = await call.signedInPlayer();
  const codes = me ? await goodsOf(call, me) : [];
  const sold = await soldGoods(call);
  // Prices in $KORL don't depend on the market.
  const prices = await unlessRefused(coinPrices(call, settings));
  const cat = korlGoods.map((item) => ({
    ...item,
    usd: prices ? item.korl * prices.korl : null,
    sold: sold.get(item.code) ?? 0,
  }));
  const [own, rides] = [await placesOn(call, me), await ridesOn(call, me)];
  return { cat, own, rides, me: { codes: [...new Set(codes)], ...bonusOf(codes) } };
});

export const empire_look_me = reads({}, async (call): Promise<LookMe> => {
  const me = await call.me();
  const { color, badge, title } = me.worn;
  const next = await nextFireworks(call, me);
  return {
    own: (await goodsOf(call, me)).filter((code) => slotOf(code) || code === 'fireworks'),
    on: { ...(color && { color }), ...(badge && { badge }), ...(title && { title }) },
    style: await nameStyle(call, me),
    fx_next: next?.toISOString() ?? null,
  };
});

/** Puts a colour, a badge or a title on the player's name, instead of the last one, or takes it off. */
export const empire_look_set = proc({ p_code: text, p_on: bool }, async (call, { p_code: code, p_on }) => {
  const me = await call.me();
  const slot = slotOf(code);
  need(slot && (await goodsOf(call, me)).includes(code), 'not_owned');
  if (p_on) await equip(call, me, slot, code);
  else
    await call.all`update players set worn = worn - ${slot}::text
      where id = ${me.id} and worn ->> ${slot}::text = ${code}`;
  return true;
});

function equip(call: Call, player: Player, slot: NameSlot, code: string) {
  return call.all`update players set worn = worn || jsonb_build_object(${slot}::text, ${code}::text)
    where id = ${player.id}`;
}
