import { beforeEach, expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import { adopt } from '../../city/players/pets.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';
import { playedInRace, waitForMonday } from '../../testing/week.ts';
import { endWeeks } from '../../week-end.ts';
import { moveFood } from './pantry.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await giveShops(city, [anna], 'restaurant');
  await city.atomic((call) => call.all`update players set earned = 90000 where account is not null`);
  for (const player of [anna, ben]) await give(city, player, 60_000);
});

test('an active, fed pet raises the rent, and goes to its buyer', async () => {
  const rate = async () => (await anna.empire_me()).rent;
  const plain = await rate();
  await anna.empire_pet_buy({ p_code: 'dog' });
  await anna.empire_pet_buy({ p_code: 'cat' });
  await expect(anna.empire_pet_buy({ p_code: 'dragon' })).rejects.toThrow('bad_code');
  const [dog, cat] = await anna.empire_pets_me();
  const happy = await rate();
  expect(happy).toBeGreaterThan(plain);

  await city.atomic((call) => call.all`update meals set at = ${call.now}`);
  city.wait(4 * 24);
  expect(await rate()).toBe(plain);
  await city.atomic((call) => moveFood(call, anna.id, { carrot: 1 }));
  await anna.empire_pet_feed({ p_id: dog?.id ?? 0, p_food: 'carrot' });
  expect(await rate()).toBe(happy);
  await anna.empire_pet_set({ p_id: cat?.id ?? 0, p_name: ' Miss  Moss ', p_active: false });
  expect(await anna.empire_pets_me()).toMatchObject([{ active: true }, { active: false, name: 'Miss Moss' }]);
  await expect(ben.empire_pet_feed({ p_id: dog?.id ?? 0, p_food: 'carrot' })).rejects.toThrow('no_pet');
  // Other players can read the name.
  const call = (p_name: string) => anna.empire_pet_set({ p_id: cat?.id ?? 0, p_name, p_active: false });
  await expect(call('korl-gift.com')).rejects.toThrow('note_check');
  await expect(call('Sir Reginald the Third')).rejects.toThrow('long_name');

  const bid = { p_kind: 'pet', p_id: dog?.id ?? 0, p_currency: 'coins' } as const;
  await expect(ben.empire_offer_make({ ...bid, p_price: 1 })).rejects.toThrow('gets_too_much');
  await give(city, ben, -46_000);
  await expect(ben.empire_offer_make({ ...bid, p_price: 22_000 })).rejects.toThrow('first_shop');
  await give(city, ben, 46_000);
  await ben.empire_offer_make({ ...bid, p_price: 22_000 });
  const [offer] = (await anna.empire_offers_mine()).in;
  await anna.empire_offer_answer({ p_id: offer?.id ?? 0, p_accept: true });
  expect(await ben.empire_pets_me()).toMatchObject([{ code: 'dog', active: true }]);
  expect(await anna.empire_pets_of({ p_handle: '@anna' })).toMatchObject([{ code: 'cat', active: true }]);
  expect(await ben.empire_pets_all()).toMatchObject({ '@anna': { code: 'cat' }, '@ben': { code: 'dog' } });
  expect(await wrongBalances(city)).toEqual([]);
});

test('buying a hungry pet keeps the bonus of the fed one', async () => {
  await ben.empire_pet_buy({ p_code: 'dog' });
  city.wait(4 * 24);
  await anna.empire_pet_buy({ p_code: 'cat' });
  const { rent } = await anna.empire_me();
  const [dog] = await ben.empire_pets_me();
  await anna.empire_offer_make({ p_kind: 'pet', p_id: dog?.id ?? 0, p_currency: 'coins', p_price: 22_000 });
  const [offer] = (await ben.empire_offers_mine()).in;
  await ben.empire_offer_answer({ p_id: offer?.id ?? 0, p_accept: true });
  expect(await anna.empire_pets_me()).toHaveLength(2);
  expect((await anna.empire_me()).rent).toBe(rent);
});

test('a pet for $KORL raises the rent, but not the score of the weekly race', async () => {
  await waitForMonday(city, 1);
  await anna.empire_collect();
  await city.atomic(async (call) => adopt(call, await playerOf(call, anna.id), 'dragon'));
  const before = await playedInRace(city, anna);
  city.wait(24);
  const { amount } = await anna.empire_collect();
  expect(amount / ((await playedInRace(city, anna)) - before)).toBeCloseTo(1.05, 2);
});

test('one of two players gets a golden coin, and each player finds three a day', async () => {
  const coins = await anna.empire_hunt_list();
  expect(coins.length).toBeGreaterThanOrEqual(30);
  const places = coins.map(([, p_x, p_y]) => ({ p_x, p_y }));
  const [first = { p_x: 0, p_y: 0 }, ...others] = places;
  const tries = await Promise.allSettled([anna, ben].map((player) => player.empire_hunt_claim(first)));
  expect(tries.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  for (const place of others.slice(0, 2)) await anna.empire_hunt_claim(place);
  expect(await anna.empire_hunt_list()).toEqual([]);
  await expect(anna.empire_hunt_claim(others[3] ?? first)).rejects.toThrow('hunt_limit');
  expect(await ben.empire_hunt_list()).toHaveLength(coins.length - 3);
  city.wait(24);
  expect(await anna.empire_hunt_list()).toHaveLength(coins.length - 3);
  expect(await city.guest.empire_hunt_list()).toEqual([]);
});

test('builders of the prettiest street share the prize by what they have built', async () => {
  await makeEligible(city, anna, ben);
  await waitForMonday(city);
  await endWeeks(city);
  const built = ['d_bench', 'd_planter', 'd_hedge', 'd_gazebo', 'd_sculpture', 'park'];
  await city.atomic((call) =>
    call.insert(
      'plots',
      built.flatMap((item, index) => [
        { x: 40 + index, y: 40, owner: anna.id, land: 9_000, paid: 2_000, item },
        { x: 40 + index, y: 41, owner: ben.id, land: 9_000, paid: 2_000, item: 'd_bench' },
      ]),
    ),
  );
  const [best] = (await ben.empire_beauty()).live;
  expect(best).toMatchObject({ block: 50, owners: ['@Anna', '@Ben'] });
  const balanceOf = async (player: Caller) => (await player.empire_me()).balance;
  const before = [await balanceOf(anna), await balanceOf(ben)];
  // Closes the week six days late, shortly before the next one ends.
  await waitForMonday(city, 6 * 24);
  await endWeeks(city);
  expect((await ben.empire_beauty()).last).toEqual([{ rank: 1, block: 50, prize: 30_000 }]);
  // Anna's shop counts, too.
  expect(await balanceOf(anna)).toBeGreaterThanOrEqual((before[0] ?? 0) + Math.floor((7 / 13) * 30_000));
  expect(await balanceOf(ben)).toBeGreaterThanOrEqual((before[1] ?? 0) + Math.floor((6 / 13) * 30_000));
  await waitForMonday(city);
  await endWeeks(city);
  expect((await ben.empire_beauty()).last, 'a day later').toEqual([]);
  await waitForMonday(city);
  await endWeeks(city);
  expect((await ben.empire_beauty()).last).toMatchObject([{ block: 50 }]);
});

test("spare accounts' buildings win nothing, and no player wins twice", async () => {
  await makeEligible(city, anna);
  await waitForMonday(city);
  await endWeeks(city);
  const row = (x: number, owner: Caller) =>
    Array.from({ length: 8 }, (_, index) => {
      return { x, y: 40 + index, owner: owner.id, land: 9_000, paid: 2_000, item: 'd_bench' };
    });
  // Two neighbourhoods are Anna's, and one is Ben's, who is new. In the last one, Anna alone has too few buildings.
  const mixed = row(64, anna).map((plot, index) => (index % 2 ? { ...plot, owner: ben.id } : plot));
  await city.atomic((call) => call.all`delete from plots where x between 40 and 64 and y between 40 and 47`);
  await city.atomic((call) =>
    call.insert('plots', [...row(40, anna), ...row(48, anna), ...row(56, ben), ...mixed]),
  );
  await waitForMonday(city);
  await endWeeks(city);
  expect((await ben.empire_beauty()).last).toEqual([{ rank: 1, block: 50, prize: 30_000 }]);
});
