import { beforeEach, expect, test } from 'vitest';
import { settleDeeds } from '../../../city/wallet/deeds.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { testPayer } from '../../../testing/payments.ts';
import { moveFood } from '../../leisure/pantry.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await giveShops(city, [anna, ben]);
});

async function buy(player: Caller, id: number, p_kind = 'vhome') {
  const intent = await player.empire_korl_intent({ p_kind, p_listing: id });
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

const home = async (id: number, player: Caller = anna) => (await player.empire_village())[id - 1];

test('a farmhouse feeds its owner for a week, from the first seeds to twelve trucks a day', async () => {
  const { value } = await anna.empire_me();
  expect(await buy(anna, 5)).toMatchObject({ ok: true });
  expect(await home(5)).toMatchObject({ owner: '@Anna', mine: true, size: 'M', beds: 9, garden: [] });
  expect((await anna.empire_me()).value - value).toBe(300_000);
  expect((await anna.empire_tourism_me()).parts.farm).toBe(1_500);
  await give(city, anna, 50_000);
  const { balance } = await anna.empire_me();
  let [paid, got] = [0, 0];
  const at = { p_home: 5 };
  for (const [code, cost] of [
    ['hen', 600],
    ['popper', 2_000],
  ] as const) {
    await anna.empire_farm_buy({ p_code: code });
    paid += cost;
  }
  for (let day = 1; day <= 7; day++) {
    for (const crops of [
      ['carrot', 25],
      ['corn', 40],
      ['tomato', 50],
    ] as const) {
      for (let bed = 1; bed <= 9; bed++) await anna.empire_plant({ ...at, p_bed: bed, p_crop: crops[0] });
      paid += 9 * crops[1];
      await expect(anna.empire_plant({ ...at, p_bed: 1, p_crop: 'corn' })).rejects.toThrow('bed_busy');
      city.wait(8);
      await anna.empire_harvest({ ...at, p_bed: null });
      if (crops[0] !== 'corn') continue;
      await anna.empire_farm_feed({ p_code: 'hen' });
      await expect(anna.empire_farm_feed({ p_code: 'hen' })).rejects.toThrow('farm_busy');
      await expect(anna.empire_farm_collect({ p_code: 'hen' })).rejects.toThrow('not_ready');
    }
    expect(await anna.empire_farm_collect({ p_code: 'hen' })).toEqual({ product: 'egg', qty: 1 });
    // Everything else that the trucks want has come from elsewhere.
    await city.atomic((call) =>
      moveFood(call, anna.id, { egg: 99, popcorn: 99, lettuce: 99, corn: 99, carrot: 99, tomato: 99 }),
    );
    for (let truck = 1; truck <= 12; truck++) {
      const [order] = (await anna.empire_farm_me()).orders;
      const p_slot = order?.slot ?? 0;
      expect(await anna.empire_order_fill({ p_slot })).toEqual({ reward: order?.reward });
      await expect(anna.empire_order_fill({ p_slot })).rejects.toThrow(
        truck < 12 ? 'truck_gone' : 'order_cap',
      );
      got += order?.reward ?? 0;
    }
    expect((await anna.empire_farm_me()).done_today).toBe(12);
  }
  expect((await anna.empire_me()).balance).toBe(balance - paid + got);
  expect(await wrongBalances(city)).toEqual([]);
  expect((await anna.empire_wallstreet()).me?.all.rent).toBe(got);

  const rewards = async () => (await anna.empire_farm_me()).orders.map(({ reward }) => reward);
  const plain = await rewards();
  const palace = {
    x: 47,
    y: 47,
    owner: anna.id,
    land: 0,
    paid: 0,
    item: 'bullpalace',
    rent_from: new Date(),
  };
  await city.atomic((call) => call.insert('plots', [palace]));
  expect(await rewards()).toEqual(plain.map((reward) => Math.round(1.1 * reward)));
});

const wallet = (digit: string) => `0x${digit.repeat(40)}`;
const link = (player: Caller, digit: string) =>
  city.atomic((call) =>
    call.insert('wallets', [{ player: player.id, address: wallet(digit), dollars: 0, is_korl: false }]),
  );

test("a home that ends the starter boost doesn't reduce uncollected rent", async () => {
  city.wait(8 * 24);
  await anna.empire_collect();
  city.wait(24);
  const { pending } = await anna.empire_me();
  await buy(anna, 5);
  expect((await anna.empire_me()).pending).toBe(pending);
});

test('one of two buyers gets the last home, and an AI player makes room for the other', async () => {
  const free = (await anna.empire_village()).filter(({ owner, deed }) => !owner && !deed);
  const [last = 0, ...others] = free.map(({ id }) => id);
  const [cem] = await city.players('@Cem');
  await city.atomic((call) =>
    call.insert(
      'village_homes',
      others.map((id) => ({ id, owner: cem.id, value: 1 })),
    ),
  );
  const order = { p_kind: 'vhome', p_listing: last };
  const wishes = await Promise.allSettled([anna.empire_korl_intent(order), ben.empire_korl_intent(order)]);
  expect(wishes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const [first, second] = wishes[0].status === 'fulfilled' ? [anna, ben] : [ben, anna];
  expect(await buy(first, last)).toMatchObject({ ok: true });
  await expect(second.empire_korl_intent(order)).rejects.toThrow('listing_gone');
  const [room] = (await second.empire_village()).filter(({ owner, deed }) => !owner && !deed);
  expect(room).toMatchObject({ id: 23, name: null, garden: [] });
  expect(await buy(second, 23)).toMatchObject({ ok: true });
  expect(await buy(first, 18)).toMatchObject({ ok: true });
  await expect(first.empire_korl_intent({ ...order, p_listing: 14 })).rejects.toThrow('max_village_homes');
});

test("a home can't be withdrawn during a payment, and is sold with its garden", async () => {
  await buy(anna, 5);
  await anna.empire_plant({ p_home: 5, p_bed: 3, p_crop: 'carrot' });
  await anna.empire_farm_buy({ p_code: 'hen' });
  const offer = { p_home: 5, p_name: 'Hen & Sons', p_ask: 60_000 };
  await expect(anna.empire_vhome_set(offer)).rejects.toThrow('no_wallet');
  await expect(ben.empire_vhome_set(offer)).rejects.toThrow('not_yours');
  await link(anna, 'a');
  await link(ben, 'b');
  await expect(anna.empire_vhome_set({ ...offer, p_ask: 1_000 })).rejects.toThrow('price_low');
  const { least, most } = await anna.empire_fair_prices({ p_kind: 'home', p_id: 5 });
  for (const p_ask of [least, most]) await anna.empire_vhome_set({ ...offer, p_ask });
  await anna.empire_vhome_set(offer);
  expect(await home(5, ben)).toMatchObject({ name: 'Hen & Sons', ask: 60_000, mine: false });

  const order = { p_kind: 'vbuy', p_listing: 5 };
  await expect(anna.empire_korl_intent(order)).rejects.toThrow('own_listing');
  const intent = await ben.empire_korl_intent(order);
  expect(intent).toMatchObject({ amount: '60000', to: wallet('a') });
  await expect(anna.empire_vhome_set({ ...offer, p_ask: null })).rejects.toThrow('listing_busy');
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });

  const garden = [{ b: 3, c: 'carrot', p: expect.any(String), r: expect.any(String) }];
  expect(await home(5, ben)).toMatchObject({ owner: '@Ben', mine: true, name: null, ask: null, garden });
  expect(await anna.empire_farm_me()).toMatchObject({ has_home: false, own: { hen: 1 } });
  await expect(anna.empire_farm_feed({ p_code: 'hen' })).rejects.toThrow('need_vhome');
  expect(await ben.empire_farm_me()).toMatchObject({ has_home: true, own: {} });
  const notices = await city.atomic((call) => call.all`select player, text from notices order by id`);
  expect(notices).toEqual([
    { player: ben.id, text: '🥕 Carrot · all ripe in your garden in Maple Hollow' },
    { player: anna.id, text: '🏡 @Ben bought your Farmhouse in Maple Hollow for 60,000 $KORL' },
  ]);
});

test("a manor belongs to the holder of its deed, and can't be bought otherwise", async () => {
  const order = { p_kind: 'vhome', p_listing: 3 };
  await expect(anna.empire_korl_intent(order)).rejects.toThrow('deed_onchain');
  await link(anna, 'a');
  await link(ben, 'b');
  const hold = (digit: string) =>
    city.atomic(async (call) => {
      await call.all`insert into tokens values ('deeds', 6001, ${wallet(digit)}, null, 1)
        on conflict (contract, token) do update set holder = excluded.holder`;
      await settleDeeds(call, [6001]);
    });
  await hold('a');
  expect(await home(3)).toMatchObject({ owner: '@Anna', mine: true, size: 'L', deed: true });
  await anna.empire_plant({ p_home: 3, p_bed: 12, p_crop: 'corn' });
  await expect(anna.empire_vhome_set({ p_home: 3, p_ask: 90_000 })).rejects.toThrow('deed_onchain');
  await hold('b');
  expect(await home(3)).toMatchObject({ owner: '@Ben', mine: false, garden: [{ b: 12, c: 'corn' }] });
  await hold('c');
  expect(await home(3)).toMatchObject({ owner: null, garden: [{ b: 12 }] });
  const { lots } = await anna.empire_deeds();
  expect(lots.filter(([, kind]) => kind === 6).map(([, , world, x, y]) => [world, x, y])).toEqual([
    [2, 3, 0],
    [2, 11, 0],
    [2, 19, 0],
  ]);
});

test('gear makes gardens grow faster, and rare seeds come in packs', async () => {
  await buy(anna, 5);
  const bed = { p_home: 5, p_bed: 1 };
  const left = async () => {
    const [planted] = (await home(5))?.garden ?? [];
    return (Date.parse(planted?.r ?? '') - Date.parse(planted?.p ?? '')) / 3_600_000;
  };
  const gear = async (p_code: string) => {
    const intent = await anna.empire_korl_intent({ p_kind: 'gear', p_code });
    return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
  };
  await expect(anna.empire_plant({ ...bed, p_crop: 'melon' })).rejects.toThrow('need_seeds');
  for (const code of ['pack_melon', 'pack_fert', 'can_gold']) await gear(code);
  await expect(gear('can_gold')).rejects.toThrow('already_owned');
  await gear('rod_gold');
  await expect(gear('rod_carbon'), 'it casts more seldom').rejects.toThrow('already_owned');
  await anna.empire_plant({ ...bed, p_crop: 'melon' });
  expect(await left()).toBeCloseTo(24 * 0.8);
  await anna.empire_fertilize(bed);
  expect(await left()).toBeCloseTo(12 * 0.8);
  await expect(anna.empire_harvest(bed)).rejects.toThrow('nothing_ripe');
  city.wait(10);
  await expect(anna.empire_fertilize(bed)).rejects.toThrow('already_ready');
  expect(await anna.empire_harvest(bed)).toEqual({ got: { melon: 6 } });
  expect((await anna.empire_food_me()).pantry).toEqual({ fertilizer: 9, melon: 6, seed_melon: 9 });
});
