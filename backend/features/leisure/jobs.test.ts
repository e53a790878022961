import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { runJobs } from '../../testing/desk.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { waitForMonday } from '../../testing/week.ts';
import { neighboursHire } from './jobs.ts';
import { guests } from './menus.ts';
import { moveFood } from './pantry.ts';

const city = testCity();
const shop = { p_x: 43, p_y: 42 };
const inns = { px: 43, py: 42 };
let anna: Caller;
let ben: Caller;
let cem: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  await makeEligible(city, ben);
  await giveShops(city, [anna], 'restaurant');
  await city.atomic((call) => call.all`update players set earned = 50000 where account is not null`);
});

const balances = async () => [(await anna.empire_me()).balance, (await ben.empire_me()).balance];

test("one of two players gets a shift, which raises the shop's rent by 30% for its hours", async () => {
  const neighbour = { x: 43, y: 41, owner: anna.id, land: 9_000, paid: 2_000, item: 'goldbull' };
  await city.atomic((call) => call.insert('plots', [neighbour]));
  const rent = await anna.empire_rate(inns);
  const wage = Math.round(0.08 * rent);
  await expect(anna.empire_wage_set({ ...shop, p_wage: Math.ceil(0.2 * rent) })).rejects.toThrow('wage_high');
  await expect(ben.empire_wage_set({ ...shop, p_wage: wage })).rejects.toThrow('not_yours');
  await anna.empire_wage_set({ ...shop, p_wage: wage });
  await expect(ben.empire_work({ ...shop, p_wage: wage + 1 })).rejects.toThrow('wage_changed');
  await expect(anna.empire_work({ ...shop, p_wage: wage })).rejects.toThrow('own_shift');

  await makeEligible(city, cem);
  const [annas = 0, bens = 0] = await balances();
  const tries = await Promise.allSettled(
    [ben, cem].map((player) => player.empire_work({ ...shop, p_wage: wage })),
  );
  expect(tries.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  expect(await balances()).toEqual([annas - wage, bens + wage]);
  expect((await anna.empire_rate(inns)) / rent).toBeCloseTo(1.3, 3);
  // A running shift doesn't raise the highest wage for the next one.
  await expect(anna.empire_wage_set({ ...shop, p_wage: Math.ceil(0.11 * rent) })).rejects.toThrow(
    'wage_high',
  );
  const offer = (await cem.empire_jobs()).find(({ x, y }) => x === 43 && y === 42);
  expect(offer).toMatchObject({ open: false, wage });
  expect(await ben.empire_jobs_me()).toMatchObject({ left: 2, rests_until: expect.any(String) });

  const during = await anna.empire_rate(inns);
  city.wait(24);
  expect(await anna.empire_rate(inns)).toBe(rent);
  expect((await anna.empire_me()).pending / ((8 * during + 16 * rent) / 24)).toBeCloseTo(1, 2);
  expect(await wrongBalances(city)).toEqual([]);
});

test("shifts without extra rent aren't paid, and owners without coins can't hire", async () => {
  const rent = await anna.empire_rate(inns);
  const wage = Math.round(0.06 * rent);
  const offer = async (to: Caller) => (await to.empire_jobs()).some(({ x, y }) => x === 43 && y === 42);
  await anna.empire_wage_set({ ...shop, p_wage: wage });
  await expect(cem.empire_work({ ...shop, p_wage: wage })).rejects.toThrow('brings_no_rent');
  expect([await offer(anna), await offer(ben), await offer(cem)]).toEqual([true, true, false]);
  await anna.empire_block({ p_handle: '@Ben', p_on: true });
  await ben.empire_work({ ...shop, p_wage: wage });
  expect(await newNoticesOf(city, anna), 'where her coins went').toEqual([
    `💼 @Ben worked in your Restaurant for ${wage} ¢ · +30% rent for 8 hours`,
  ]);
  city.wait(9);
  const { balance } = await anna.empire_me();
  await give(city, anna, wage - 1 - balance);
  await expect(ben.empire_work({ ...shop, p_wage: wage })).rejects.toThrow('owner_broke');
  expect(await offer(ben)).toBe(false);
});

test('newcomers find jobs at ten AI players, three times a day and once an hour', async () => {
  // Shifts are limited per day.
  await waitForMonday(city, 6);
  // A shop that was hiring may have been on the cleared land.
  await city.atomic(neighboursHire.run);
  const [first, second, third, fourth] = await cem.empire_jobs();
  const work = (job = first) =>
    cem.empire_work({ p_x: job?.x ?? 0, p_y: job?.y ?? 0, p_wage: job?.wage ?? 0 });
  const openJobs = async () => (await ben.empire_jobs()).filter(({ open }) => open).length;
  expect(await openJobs()).toBe(10);
  await work();
  expect(await openJobs()).toBe(9);
  // Filled jobs are replaced, so that later players find work, too.
  await city.atomic(neighboursHire.run);
  expect(await openJobs()).toBe(10);
  await expect(work(second)).rejects.toThrow('shift_rest');
  for (const job of [second, third]) {
    city.wait(1);
    await work(job);
  }
  city.wait(1);
  await expect(work(fourth)).rejects.toThrow('shift_limit');
});

test('guests eat on schedule, even between counts, and selling the shop returns the rest', async () => {
  await city.atomic((call) => moveFood(call, anna.id, { salad: 150, cod: 100, fertilizer: 1 }));
  const stock = (p_code: string, p_qty: number) => anna.empire_menu_add({ ...shop, p_code, p_qty });
  await expect(stock('fertilizer', 1)).rejects.toThrow('bad_code');
  await stock('salad', 20);
  await expect(stock('cod', 181)).rejects.toThrow('menu_full');
  await stock('cod', 100);
  const [before = 0] = await balances();
  city.wait(10.1);
  await runJobs(city, guests);
  expect(await anna.empire_menu_of(shop)).toEqual([{ code: 'cod', qty: 90 }]);
  expect((await balances())[0]).toBeGreaterThan(before);
  city.wait(1);
  await anna.empire_sell_building({ p_x: 43, p_y: 42 });
  expect((await anna.empire_food_me()).pantry).toMatchObject({ salad: 130, cod: 87 });
  expect(await ben.empire_menu_of(shop)).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('demolishing a restaurant ends requests for a new menu', async () => {
  await city.atomic((call) => moveFood(call, anna.id, { cod: 3 }));
  await anna.empire_menu_add({ ...shop, p_code: 'cod', p_qty: 3 });
  city.wait(2);
  await anna.empire_sell_building(shop);
  expect(await newNoticesOf(city, anna)).toEqual([]);
});
