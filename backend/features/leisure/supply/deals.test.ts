import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../../testing/city.ts';
import { makeEligible } from '../../../testing/clans.ts';
import { runJobs } from '../../../testing/desk.ts';
import { clearLand, enrich, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { newNoticesOf } from '../../../testing/notices.ts';
import { guests } from '../menus.ts';
import { moveFood } from '../pantry.ts';
import { moreOrders } from './neighbours.ts';

const city = testCity();
const shop = { p_x: 43, p_y: 42 };
let anna: Caller;
let ben: Caller;
let cem: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  // Makes sure that they don't count as spare accounts.
  for (const player of [ben, cem]) await makeEligible(city, player);
  await giveShops(city, [anna], 'restaurant');
  await city.atomic(async (call) => {
    await call.all`update players set earned = 50000 where account is not null`;
    for (const { id } of [ben, cem]) await moveFood(call, id, { cod: 300 });
  });
});

const order = (p_price = 92, p_daily = 20) =>
  anna.empire_supply_post({ ...shop, p_code: 'cod', p_price, p_daily });
const deals = async (player = ben) =>
  (await player.empire_supply_list()).filter(({ x, y }) => x === 43 && y === 42);
const dealId = async () => (await deals(anna))[0]?.id ?? 0;
const coinsOf = async (...players: Caller[]) =>
  (await Promise.all(players.map((player) => player.empire_me()))).map(({ balance }) => balance);
const codOf = async (player: Caller) => (await player.empire_food_me()).pantry.cod;

test('if two players deliver the last fish, one is paid and the other keeps theirs', async () => {
  await order();
  const p_id = await dealId();
  const [annas = 0, bens = 0, cems = 0] = await coinsOf(anna, ben, cem);
  expect(await ben.empire_supply_deliver({ p_id, p_qty: 15 })).toEqual({ paid: 1_338 });
  expect(await deals()).toMatchObject([{ owner: '@Anna', mine: false, price: 92, daily: 20, left: 5 }]);

  const last = [ben, cem].map((player) => player.empire_supply_deliver({ p_id, p_qty: 5 }));
  const tries = await Promise.allSettled(last);
  expect(tries).toMatchObject([{ value: { paid: 446 } }, { reason: { message: 'supply_full' } }]);
  expect(await coinsOf(anna, ben, cem)).toEqual([annas - 20 * 92, bens + 1_338 + 446, cems]);
  expect([await codOf(ben), await codOf(cem)]).toEqual([280, 300]);
  expect(await ben.empire_menu_of(shop)).toEqual([{ code: 'cod', qty: 20 }]);
  expect(await newNoticesOf(city, anna)).toEqual(['📦 20 🐟 Cod came to your Restaurant for 1,840 ¢']);

  city.wait(24);
  expect(await deals()).toMatchObject([{ left: 20 }]);
  await cem.empire_supply_deliver({ p_id, p_qty: 20 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('deliveries fail if the owner lacks coins or the menu is full', async () => {
  await order(92, 200);
  const p_id = await dealId();
  const deliver = (p_qty: number) => ben.empire_supply_deliver({ p_id, p_qty });
  const [coins = 0] = await coinsOf(anna);
  await give(city, anna, 2 * 92 + 91 - coins);
  expect(await deals(), 'what is wanted, whatever the purse holds').toMatchObject([{ left: 200 }]);
  await expect(deliver(3)).rejects.toThrow('supply_broke');
  expect([await codOf(ben), await ben.empire_menu_of(shop)]).toEqual([300, []]);
  await deliver(2);
  expect(await deals()).toEqual([]);
  expect(await deals(anna)).toMatchObject([{ mine: true, left: 198 }]);

  await give(city, anna, 100_000);
  await city.atomic((call) => moveFood(call, anna.id, { salad: 190 }));
  await anna.empire_menu_add({ ...shop, p_code: 'salad', p_qty: 190 });
  expect(await deals()).toMatchObject([{ left: 8 }]);
  await expect(deliver(9)).rejects.toThrow('menu_full');
  expect(await codOf(ben)).toBe(298);
});

test('a deal ends when its restaurant is sold or demolished', async () => {
  await order();
  const p_id = await dealId();
  await expect(ben.empire_supply_cancel({ p_id })).rejects.toThrow('supply_gone');
  await anna.empire_list_sale2({ ...shop, p_price: 30_000 });
  await enrich(city, cem, 400_000);
  await give(city, cem, 100_000);
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  await cem.empire_buy_listing({ p_id: listing?.id ?? 0 });
  expect(await deals(cem)).toEqual([]);

  await cem.empire_supply_post({ ...shop, p_code: 'cod', p_price: 80, p_daily: 5 });
  await cem.empire_sell_building({ p_x: 43, p_y: 42 });
  await expect(ben.empire_supply_deliver({ p_id: p_id + 1, p_qty: 1 })).rejects.toThrow('supply_gone');
});

test.each([
  ['supply_price', 'cod', 113, 20],
  ['bad_price', 'cod', 12.5, 20],
  ['bad_daily', 'cod', 92, 0],
  ['bad_daily', 'cod', 92, 201],
  ['bad_code', 'fertilizer', 1, 20],
])('%s: refuses an order of %s for %d coins, %d a day', async (code, p_code, p_price, p_daily) => {
  const posted = async () => anna.empire_supply_post({ ...shop, p_code, p_price, p_daily });
  await expect(posted()).rejects.toThrow(code);
});

test('deals between friends respect the limits for gifts', async () => {
  await give(city, anna, 500_000);
  await city.atomic((call) => moveFood(call, ben.id, { koi: 200 }));
  await anna.empire_supply_post({ ...shop, p_code: 'koi', p_price: 1_400, p_daily: 200 });
  const p_id = await dealId();
  const deliver = (p_qty: number) => ben.empire_supply_deliver({ p_id, p_qty });
  const most = () => ben.empire_may_supply({ p_id, p_qty: 200 });
  await expect(deliver(200)).rejects.toThrow('gets_too_much');
  await deliver(30);
  await expect(deliver(30)).rejects.toThrow('gets_too_much');
  await expect(deliver((await most()) + 1)).rejects.toThrow('gets_too_much');
  await deliver(await most());
  await expect(most()).rejects.toThrow('gets_too_much');
});

test('AI players order from day one, serve deliveries, and pay more than the Market Hall', async () => {
  // A restaurant with an order may have been on the cleared land.
  await city.atomic(moreOrders.run);
  const orders = await ben.empire_supply_list();
  expect(orders.length).toBeGreaterThan(5);
  const cod = orders.find(({ code }) => code === 'cod');
  const place = { p_x: cod?.x ?? 0, p_y: cod?.y ?? 0 };
  expect(await ben.empire_supply_deliver({ p_id: cod?.id ?? 0, p_qty: 20 })).toEqual({ paid: 1_862 });
  city.wait(5.1);
  await runJobs(city, guests);
  expect(await ben.empire_menu_of(place)).toEqual([{ code: 'cod', qty: 5 }]);
});
