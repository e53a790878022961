import { beforeEach, expect, test } from 'vitest';
import { vehicles } from '../../city/economy/vehicles.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;

beforeEach(async () => {
  [anna] = await city.players('@Anna');
});

/** Gives a player a building. With a shop, they can spend all their coins. */
function settle(player: Caller, x: number, item = 'lemonade') {
  return city.atomic(async (call) => {
    await call.all`delete from plots where x = ${x} and y = 50`;
    await call.insert('plots', [
      { x, y: 50, owner: player.id, land: 9_000, paid: 0, item, rent_from: call.now },
    ]);
  });
}

function priceOf(code: string) {
  return vehicles.find((model) => model.code === code)?.cost ?? 0;
}

test('a car costs its price, drives on the map and brings half of it back', async () => {
  await settle(anna, 41);
  await enrich(city, anna, 400_000);
  await give(city, anna, 100_000);
  await anna.empire_buy_car({ p_model: 'taxi' });
  const { balance, garage, goals } = await anna.empire_me();
  expect(balance).toBe(110_000 - priceOf('taxi'));
  const taxi = garage.find(({ model }) => model === 'taxi');
  expect(taxi).toMatchObject({ paid: priceOf('taxi'), skin: null });
  expect(goals).toContain('car');
  const traffic = await city.atomic(
    (call) => call.all`select kind, x, y from page.empire_traffic where handle = '@Anna' and model = 'taxi'`,
  );
  expect(traffic).toEqual([{ kind: 'car', x: 41, y: 50 }]);

  const [ben] = await city.players('@Ben');
  await expect(ben.empire_sell_car({ p_id: taxi?.id ?? 0 })).rejects.toThrow('listing_gone');
  expect(await anna.empire_sell_car({ p_id: taxi?.id ?? 0 })).toEqual({ back: priceOf('taxi') / 2 });
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['hatch', 0, 10_000, 'level_low'],
  ['super', 2_500_000, 10_000, 'level_low'],
  ['sedan', 400_000, -10_001, 'in_debt'],
  ['taxi', 400_000, 0, 'no_coins'],
  ['yacht', 5_000_000, 1_000_000, 'pay_korl'],
  ['constructor', 400_000, 0, 'bad_model'],
])('a %s with a net worth of %i and %i extra coins: %s', async (p_model, worth, coins, code) => {
  await settle(anna, 41);
  if (worth) await enrich(city, anna, worth);
  await give(city, anna, coins);
  await expect(anna.empire_buy_car({ p_model })).rejects.toThrow(code);
});

test('each kind of vehicle has its own limit in the garage', async () => {
  await settle(anna, 41);
  await enrich(city, anna, 30_000_000);
  await give(city, anna, 100_000);
  for (let car = 0; car < 4; car++) await anna.empire_buy_car({ p_model: 'hatch' });
  await expect(anna.empire_buy_car({ p_model: 'hatch' })).rejects.toThrow('garage_full');

  const order = (p_code: string) => anna.empire_korl_intent({ p_kind: 'vehicle', p_code });
  const buy = async (code: string) => {
    const intent = await order(code);
    return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
  };
  for (const code of ['yacht', 'sail']) expect(await buy(code)).toEqual({ ok: true, kind: 'vehicle' });
  const last = await order('speedboat');
  // The last order can still be paid, so there is no room for another one.
  await expect(order('megayacht')).rejects.toThrow('unpaid_orders');
  expect(await bank.claim({ ref: last.ref, tx: await bank.pay(last) })).toMatchObject({ ok: true });
  await expect(order('yacht')).rejects.toThrow('garage_full');
  expect(await buy('kayak')).toMatchObject({ ok: true });

  const { garage } = await anna.empire_me();
  const yacht = garage.find(({ model }) => model === 'yacht');
  await expect(anna.empire_sell_car({ p_id: yacht?.id ?? 0 })).rejects.toThrow('korl_vehicle');
});

test('paying in $KORL requires the level, too', async () => {
  await enrich(city, anna, 100_000);
  for (const [p_code, refusal] of [
    ['jet', 'level_low'],
    ['taxi', 'bad_code'],
    [null, 'bad_model'],
  ] as const)
    await expect(anna.empire_korl_intent({ p_kind: 'vehicle', p_code })).rejects.toThrow(refusal);
});

test("another player's dealer gets 5% of the price, within the limits for gifts", async () => {
  const [ben] = await city.players('@Ben');
  await settle(anna, 41);
  await settle(ben, 42, 'carshop');
  await enrich(city, anna, 400_000);
  await give(city, anna, 500_000);
  const bens = async () => (await ben.empire_me()).balance;
  const buy = (x: number) => anna.empire_buy_car({ p_model: 'sedan', p_x: x, p_y: 50 });

  // Players who have earned nothing can't give anything away.
  await buy(42);
  expect(await bens()).toBe(10_000);
  await city.atomic((call) => call.all`update players set earned = 8500 where id = ${anna.id}`);
  await buy(42);
  await buy(42);
  await buy(41);
  expect(await bens()).toBe(10_000 + 700);
  expect(await newNoticesOf(city, ben)).toEqual(['🚗 @Anna bought a car at your dealer: +700 ¢']);
  expect((await anna.empire_me()).balance).toBe(510_000 - 4 * priceOf('sedan'));
  expect(await wrongBalances(city)).toEqual([]);
});
