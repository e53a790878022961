import { beforeEach, expect, test } from 'vitest';
import { giveHome } from '../../city/village/homes.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { give, wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { playedInRace, waitForMonday } from '../../testing/week.ts';
import { moveFood } from '../leisure/pantry.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;

beforeEach(async () => {
  [anna] = await city.players('@Anna');
  await give(city, anna, 50_000);
});

const intentFor = (p_code: string) => anna.empire_korl_intent({ p_kind: 'perk', p_code });

async function buy(code: string) {
  const intent = await intentFor(code);
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

async function openFarm() {
  await moveIn();
  await buyAnimals();
}

async function buyAnimals() {
  for (const p_code of ['hen', 'hen', 'popper']) await anna.empire_farm_buy({ p_code });
}

async function moveIn() {
  await city.atomic(async (call) => {
    const me = await call.one`select * from players where id = ${anna.id}`;
    await giveHome(call, me as never, 5);
    await moveFood(call, anna.id, { corn: 50, carrot: 50, lettuce: 50, tomato: 50 });
  });
}

const minutesLeft = async (code = 'hen') => {
  const job = (await anna.empire_farm_me()).jobs[code];
  const { now } = await anna.empire_hl_extra();
  return Math.ceil((Date.parse(job?.ready_at ?? '') - Date.parse(now)) / 60_000);
};

test("boosts without any effect can't be bought", async () => {
  await expect(intentFor('farm_speed')).rejects.toThrow('need_vhome');
  await moveIn();
  await expect(intentFor('farm_speed')).rejects.toThrow('nobody_to_hurry');
  await buyAnimals();
  await expect(intentFor('farm_instant')).rejects.toThrow('nothing_at_work');
  await expect(intentFor('mint_house')).rejects.toThrow('cr_room');
  await expect(intentFor('constructor')).rejects.toThrow('bad_code');
  await buy('order_slots');
  await expect(intentFor('order_slots')).rejects.toThrow('perk_max');
  const { perks, active } = await anna.empire_korl_perks_me();
  expect(perks.map(({ refusal }) => refusal)).toEqual([null, null, 'perk_max', 'nothing_at_work']);
  expect(perks.every(({ korl }) => korl > 0)).toBe(true);
  expect(Object.keys(active)).toEqual(['order_slots']);
});

test('a turbo farm works twice as fast, and a second day follows the first', async () => {
  await openFarm();
  await anna.empire_farm_feed({ p_code: 'hen' });
  expect(await minutesLeft()).toBe(45);
  await buy('farm_speed');
  expect(await minutesLeft()).toBe(23);
  await buy('farm_speed');
  expect(await minutesLeft()).toBe(23);
  await anna.empire_farm_make({ p_machine: 'popper', p_product: 'popcorn', p_n: 1 });
  expect(await minutesLeft('popper')).toBe(8);
  city.wait(47);
  await anna.empire_farm_collect({ p_code: 'hen' });
  await anna.empire_farm_feed({ p_code: 'hen' });
  expect(await minutesLeft()).toBe(23);
  city.wait(2);
  await anna.empire_farm_collect({ p_code: 'hen' });
  await anna.empire_farm_feed({ p_code: 'hen' });
  expect(await minutesLeft()).toBe(45);
});

test('a boost paid for too late finishes the next work', async () => {
  await openFarm();
  await anna.empire_farm_feed({ p_code: 'hen' });
  const late = await intentFor('farm_instant');
  const tx = await bank.pay(late);
  await buy('farm_speed');
  expect(await minutesLeft()).toBe(23);
  city.wait(0.5);
  await anna.empire_farm_collect({ p_code: 'hen' });
  await bank.claim({ ref: late.ref, tx });
  expect((await anna.empire_korl_perks_me()).active).toHaveProperty('farm_instant', null);
  await anna.empire_farm_feed({ p_code: 'hen' });
  expect(await anna.empire_farm_collect({ p_code: 'hen' })).toEqual({ product: 'egg', qty: 2 });
  await anna.empire_farm_feed({ p_code: 'hen' });
  expect(await minutesLeft()).toBe(23);
  await buy('farm_instant');
  expect(await anna.empire_farm_collect({ p_code: 'hen' })).toEqual({ product: 'egg', qty: 2 });
});

test('golden trucks pay 50% more, outside the weekly race, and a bigger yard sends two more a day', async () => {
  await waitForMonday(city, 1);
  await openFarm();
  const { orders } = await anna.empire_farm_me();
  await buy('farm_orders');
  await buy('order_slots');
  const more = (await anna.empire_farm_me()).orders;
  expect(more).toHaveLength(5);
  const [first] = more;
  expect(first?.reward).toBe(Math.round(1.5 * (orders[0]?.reward ?? 0)));
  const crops = { carrot: 99, corn: 99, lettuce: 99, tomato: 99 };
  await city.atomic((call) => moveFood(call, anna.id, { egg: 99, popcorn: 99, ...crops }));
  const before = await playedInRace(city, anna);
  expect(await anna.empire_order_fill({ p_slot: first?.slot ?? 0 })).toEqual({ reward: first?.reward });
  expect(await playedInRace(city, anna)).toBe(before);
  for (let truck = 2; truck <= 14; truck++) {
    const [next] = (await anna.empire_farm_me()).orders;
    await anna.empire_order_fill({ p_slot: next?.slot ?? 0 });
  }
  expect(await anna.empire_farm_me()).toMatchObject({ done_today: 14, cap: 14 });
  await expect(anna.empire_order_fill({ p_slot: 0 })).rejects.toThrow('order_cap');
  city.wait(7 * 24 + 1);
  expect((await anna.empire_farm_me()).orders).toHaveLength(3);
  await expect(anna.empire_order_fill({ p_slot: more[4]?.slot ?? 0 })).rejects.toThrow('truck_gone');
  expect(await wrongBalances(city)).toEqual([]);
});
