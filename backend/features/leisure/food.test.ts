import { beforeEach, expect, test } from 'vitest';
import { foods } from '../../content/village/foods.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { moveFood } from './pantry.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await giveShops(city, [anna, ben]);
});

const stock = (player: Caller, food: Record<string, number>) =>
  city.atomic((call) => moveFood(call, player.id, food));
const HOURS_PER_DAY = 24;

test('hunger and joy affect rent for the hours they last, and any meal ends hunger', async () => {
  await stock(anna, { carrot: 1, salad: 1, fertilizer: 1 });
  const rate = async () => (await anna.empire_me()).rent;
  const waits = async () => (await anna.empire_me()).pending;
  city.wait(13 * HOURS_PER_DAY);
  const hungry = await rate();
  expect((await anna.empire_food_me()).mult).toBe(0.9);
  await anna.empire_collect();
  city.wait(2 * HOURS_PER_DAY);
  // The first day is in the second week without food, and the next one in the third.
  expect((await anna.empire_food_me()).mult).toBe(0.8);
  const before = await waits();
  expect(before / hungry).toBeCloseTo(1 + 0.8 / 0.9, 2);

  await expect(anna.empire_eat({ p_code: 'fertilizer' })).rejects.toThrow('bad_code');
  await anna.empire_eat({ p_code: 'carrot' });
  await expect(anna.empire_eat({ p_code: 'carrot' })).rejects.toThrow('not_enough');
  expect(await waits()).toBeCloseTo(before, -1);
  const full = await rate();
  expect(full / hungry).toBeCloseTo(1 / 0.9, 2);

  await anna.empire_collect();
  await anna.empire_eat({ p_code: 'salad' });
  const joyful = await rate();
  expect(joyful).toBeGreaterThan(full);
  city.wait(2 * HOURS_PER_DAY);
  expect(await rate()).toBe(full);
  expect(await waits()).toBeCloseTo(joyful + full, -1);
  expect((await anna.empire_food_me()).fed_until).toBeNull();
});

test('AI players never go hungry', async () => {
  const earns = async () => {
    const shops = await city.atomic(
      (call) => call.all<{ x: number; y: number }>`select x, y from plots join players on players.id = owner
        where rent_from is not null and is_neighbour and not is_bot order by x, y limit 1`,
    );
    return anna.empire_rate({ px: shops[0]?.x ?? 0, py: shops[0]?.y ?? 0 });
  };
  const before = await earns();
  city.wait(7 * HOURS_PER_DAY * 3);
  expect(await earns()).toBeGreaterThan(0.9 * before);
});

test('players can buy the ingredients and cook all dishes, but lose coins by selling them', async () => {
  await give(city, anna, 50_000);
  const { balance } = await anna.empire_me();
  const dishes = foods.filter(({ kind }) => kind === 'dish');
  let paid = 0;
  for (const { code, recipe } of dishes) {
    for (const [part, pieces] of Object.entries(recipe ?? {})) {
      const food = foods.find((one) => one.code === part);
      const stall = (await anna.empire_shops()).find((offer) => offer.code === part);
      if (food?.buy) await anna.empire_food_buy({ p_code: part, p_qty: pieces });
      else await anna.empire_shop_buy({ p_id: stall?.id ?? 0, p_qty: pieces });
      paid += pieces * (food?.buy ?? stall?.price ?? 0);
    }
    await anna.empire_cook({ p_dish: code, p_n: 1 });
  }
  const { pantry } = await anna.empire_food_me();
  expect(pantry).toEqual(Object.fromEntries(dishes.map(({ code }) => [code, 1])));
  let got = 0;
  for (const { code } of dishes) got += (await anna.empire_food_sell({ p_code: code, p_qty: 1 })).amount;
  expect((await anna.empire_me()).balance).toBe(balance - paid + got);
  expect(got).toBeLessThan(paid);
  expect(await wrongBalances(city)).toEqual([]);
  await expect(anna.empire_food_buy({ p_code: 'egg', p_qty: 1 })).rejects.toThrow('bad_code');
  await expect(anna.empire_food_buy({ p_code: 'corn', p_qty: -1 })).rejects.toThrow('bad_qty');
  await expect(anna.empire_cook({ p_dish: 'salad', p_n: 1 })).rejects.toThrow('not_enough');
});

test('players sell food to each other, the last eggs only once, and balances add up', async () => {
  await stock(anna, { egg: 7 });
  await give(city, ben, 10_000);
  await city.atomic((call) => call.all`update players set earned = 50000`);
  const eggs = { p_code: 'egg', p_qty: 5, p_price: 40, p_currency: 'coins' } as const;
  await expect(anna.empire_shop_list({ ...eggs, p_qty: 8 })).rejects.toThrow('not_enough');
  await expect(anna.empire_shop_list({ ...eggs, p_price: 100_000 })).rejects.toThrow('price_high');
  await anna.empire_shop_list(eggs);
  const [{ id = 0 } = {}] = (await anna.empire_shops()).filter(({ mine }) => mine);
  const coins = async () => [(await anna.empire_me()).balance, (await ben.empire_me()).balance];
  const [annas = 0, bens = 0] = await coins();
  await expect(anna.empire_shop_buy({ p_id: id, p_qty: 1 })).rejects.toThrow('own_listing');
  const tries = await Promise.allSettled([3, 3].map((p_qty) => ben.empire_shop_buy({ p_id: id, p_qty })));
  expect(tries.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  await anna.empire_shop_unlist({ p_id: id });
  expect((await anna.empire_food_me()).pantry).toEqual({ egg: 4 });
  expect((await ben.empire_food_me()).pantry).toEqual({ egg: 3 });
  expect(await coins()).toEqual([annas + 114, bens - 120]);
});

test('newcomers only see offers that they may pay for', async () => {
  await stock(anna, { sardine: 2 });
  for (const p_price of [40, 60])
    await anna.empire_shop_list({ p_code: 'sardine', p_qty: 1, p_price, p_currency: 'coins' });
  const prices = async () =>
    (await ben.empire_shops()).filter(({ seller }) => seller === '@Anna').map(({ price }) => price);
  expect(await prices()).toEqual([40]);
  await city.atomic((call) => call.all`update players set earned = 50000`);
  expect(await prices()).toEqual([40, 60]);
});

test('offers only show as many pieces as the player may pay for', async () => {
  await give(city, ben, 1_000);
  await stock(anna, { sardine: 9 });
  await anna.empire_shop_list({ p_code: 'sardine', p_qty: 9, p_price: 60, p_currency: 'coins' });
  // Ben has received a gift, and can return that much.
  await city.atomic((call) => call.all`insert into favours values (${ben.id}, 50, ${call.now}, 50)`);
  const offers = await ben.empire_shops();
  const { id = 0, qty = 0 } = offers.find(({ seller }) => seller === '@Anna') ?? {};
  await expect(ben.empire_shop_buy({ p_id: id, p_qty: qty + 1 })).rejects.toThrow('gives_too_much');
  expect(await ben.empire_shop_buy({ p_id: id, p_qty: qty })).toBe(true);
});

test("spare accounts can't sell ingredients below the value of their dishes", async () => {
  await stock(anna, { lobster: 200, nutcake: 450 });
  await give(city, ben, 400_000);
  const offer = async (p_code: string, p_qty: number, p_price: number) => {
    await anna.empire_shop_list({ p_code, p_qty, p_price, p_currency: 'coins' });
    return (await anna.empire_shops()).find(({ mine, code }) => mine && code === p_code)?.id ?? 0;
  };
  const lobsters = await offer('lobster', 200, 300);
  await expect(ben.empire_shop_buy({ p_id: lobsters, p_qty: 100 })).rejects.toThrow('gets_too_much');
  await makeEligible(city, anna);
  await ben.empire_shop_buy({ p_id: lobsters, p_qty: 100 });
  // Guests pay more for cakes than the counter, no matter who sells them.
  const cakes = await offer('nutcake', 450, 365);
  await expect(ben.empire_shop_buy({ p_id: cakes, p_qty: 450 })).rejects.toThrow('gets_too_much');
});

test('a $KORL payment for the last eggs counts even after they were taken back', async () => {
  await stock(anna, { egg: 5 });
  const address = (digit: string) => `0x${digit.repeat(40)}`;
  const link = ({ id }: Caller, digit: string) =>
    city.atomic((call) =>
      call.insert('wallets', [{ player: id, address: address(digit), dollars: 0, is_korl: false }]),
    );
  const eggs = { p_code: 'egg', p_qty: 5, p_currency: 'korl' } as const;
  await expect(anna.empire_shop_list({ ...eggs, p_price: 9 })).rejects.toThrow('no_wallet');
  await link(anna, 'a');
  await expect(anna.empire_shop_list({ ...eggs, p_price: 1 })).rejects.toThrow('price_low');
  await anna.empire_shop_list({ ...eggs, p_price: 9 });
  const [{ id = 0 } = {}] = (await anna.empire_shops()).filter(({ mine }) => mine);
  city.wait(8 * 24);
  const order = { p_kind: 'shop', p_listing: id, p_code: '4' };
  await link(ben, 'b');
  const [cem] = await city.players('@Cem');
  await link(cem, 'c');
  // Asking for the price and cancelling doesn't block other buyers.
  const { ref: p_ref } = await cem.empire_korl_intent(order);
  await cem.empire_korl_drop({ p_ref });
  const intent = await ben.empire_korl_intent(order);
  expect(intent).toMatchObject({ amount: '36', to: address('a') });
  await expect(anna.empire_shop_unlist({ p_id: id })).rejects.toThrow('listing_busy');
  city.wait(0.3);
  await anna.empire_shop_unlist({ p_id: id });
  await anna.empire_shop_list({ ...eggs, p_qty: 1, p_price: 9 });
  await expect(ben.empire_korl_intent(order)).rejects.toThrow('listing_gone');
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  expect((await ben.empire_food_me()).pantry).toEqual({ egg: 4 });
  expect((await anna.empire_food_me()).pantry).toEqual({});
});
