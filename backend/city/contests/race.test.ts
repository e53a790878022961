import { expect, test } from 'vitest';
import { raceEnds, startOfWeek } from '../../../records/week.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { clearLand, enrich, give, giveShops } from '../../testing/land.ts';
import { playedInRace, waitForMonday } from '../../testing/week.ts';
import { reward } from '../economy/rewards.ts';

const city = testCity();
const plot = { p_x: 40, p_y: 48 };

function race() {
  return city.atomic(
    (call) => call.all<{ handle: string; growth: number; active_days: number; progress_pts: number }>`
      select * from page.empire_week_wealth where week_start = ${startOfWeek(call.now)}::date
      order by zezo_points desc, growth desc`,
  );
}

test('coins earned by playing and invested count until the closing bell', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await waitForMonday(city, -24);
  await anna.empire_buy_land({ ...plot, p_claim: false });
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  city.wait(25);

  // Ben spends coins that he was given, Anna what her shop has earned since Monday.
  await give(city, ben, 100_000);
  await ben.empire_buy_land({ p_x: 42, p_y: 48, p_claim: false });
  city.wait(24);
  const { amount } = await anna.empire_collect();
  expect((await race()).find(({ handle }) => handle === '@Anna')).toMatchObject({
    growth: 0,
    active_days: 1,
  });
  await give(city, anna, 100_000);
  await anna.empire_buy_land({ p_x: 41, p_y: 48, p_claim: false });
  const [first, second, ...others] = await race();
  expect(others).toEqual([]);
  expect(first?.handle).toBe('@Anna');
  expect(first?.growth).toBeGreaterThan(0);
  // Rent from before Monday belongs to last week.
  expect(first?.growth).toBeLessThan(amount);
  expect(second).toMatchObject({ handle: '@Ben', growth: 0, progress_pts: 0 });

  city.wait(3 * 24 + 23);
  const ranking = await race();
  await anna.empire_collect();
  expect(await race()).toEqual(ranking);
  city.wait(2 * 24);
  expect(await race()).toEqual([]);
});

test.each([
  ['2026-06-17T10:00:00Z', '2026-06-19T21:56:00.000Z'],
  ['2026-12-20T23:59:59Z', '2026-12-18T22:56:00.000Z'],
  // The clocks go forward on the Sunday of this week.
  ['2026-03-29T12:00:00Z', '2026-03-27T22:56:00.000Z'],
])('the race of %s ends at 23:56 in Amsterdam', (at, end) => {
  expect(raceEnds(startOfWeek(new Date(at))).toISOString()).toBe(end);
});

async function hoursOf({ id }: Caller) {
  const entry = await city.atomic(
    (call) => call.one<{ hours: number }>`select hours from race
    where player = ${id} order by week desc limit 1`,
  );
  return entry?.hours;
}

/** Advantages that Ben has over Anna. */
test.each<[string, (ben: Caller, anna: Caller, cem: Caller) => Promise<unknown>]>([
  [
    'the shift of a hired player',
    async (ben, _, cem) => {
      const shop = { p_x: 43, p_y: 50 };
      const p_wage = Math.floor(0.1 * (await ben.empire_rate({ px: 43, py: 50 })));
      await ben.empire_wage_set({ ...shop, p_wage });
      await cem.empire_work({ ...shop, p_wage });
    },
  ],
  [
    'a night at the lakes',
    async (ben, _, cem) => {
      const house = { id: 1, owner: cem.id, land: 37_500, design: { w: [[1, 1, 'h']] }, night: 2_500 };
      await city.atomic((call) => call.insert('lake_lots', [{ ...house, changed_at: call.now }]));
      await ben.empire_hl_book({ p_id: 1, p_price: 2_500 });
    },
  ],
  [
    'a home with a deed',
    ({ id: owner }) => {
      const home = { x: 45, y: 54, owner, land: 0, paid: 0, item: 'dd_oceanvilla', deed: 1_001 };
      return city.atomic((call) => call.insert('plots', [home]));
    },
  ],
  [
    'a dish, a pet and headquarters that coins have paid for',
    ({ id }) =>
      city.atomic(async (call) => {
        await call.all`insert into meals values (${id}, ${call.now}, true)`;
        await call.insert('pet_joys', [{ player: id, at: call.now, share: 0.05, is_bought: true }]);
        await call.all`update players set clan = (select min(id) from clans) where id = ${id}`;
        await call.all`update clans set hq_level = 5`;
      }),
  ],
  [
    'boosters for $KORL',
    async (ben, anna) => {
      const goods = ['b_bull', 'b_books', 'arena'].map((code) => ({ player: ben.id, code }));
      await city.atomic((call) =>
        call.insert(
          'korl_goods',
          goods.map((good) => ({ ...good, at: call.now })),
        ),
      );
      for (const player of [anna, ben]) await player.empire_tourism_claim();
    },
  ],
  [
    'a home in the Village',
    async (ben, anna) => {
      const home = { id: 1, owner: ben.id, value: 450_000 };
      await city.atomic((call) => call.insert('village_homes', [home]));
      for (const player of [anna, ben]) await player.empire_tourism_claim();
    },
  ],
  [
    'activity from last year',
    async (ben) => {
      await city.atomic(
        (call) => call.all`insert into doings values (${ben.id}, 'catchFish', ${call.now}::date - 300, 1000)`,
      );
      for (let p_step = 1; p_step <= 5; p_step++) await ben.empire_goal_claim({ p_code: 'fish', p_step });
    },
  ],
])("%s doesn't count for the race", async (_, prepare) => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  const both = [anna, ben];
  await clearLand(city);
  await makeEligible(city, cem);
  await giveShops(city, both, 'office');
  await city.atomic((call) => call.all`update players set earned = 1000000 where account is not null`);
  for (const player of [anna, ben, cem]) {
    await enrich(city, player, 600_000);
    await give(city, player, 200_000);
  }
  await waitForMonday(city, 1);
  // Both have to eat, as hungry players earn less.
  const meals = both.map(({ id }) => ({ player: id, is_dish: false }));
  await city.atomic((call) =>
    call.insert(
      'meals',
      meals.map((meal) => ({ ...meal, at: call.now })),
    ),
  );
  for (const player of both) await player.empire_collect();
  const before = await Promise.all(both.map((player) => playedInRace(city, player)));
  await prepare(ben, anna, cem);
  city.wait(24);
  for (const player of both) await player.empire_collect();
  const after = await Promise.all(both.map((player) => playedInRace(city, player)));
  const [annas = 0, bens = 0] = after.map((coins, index) => coins - (before[index] ?? 0));
  expect(annas).toBeGreaterThan(0);
  expect(bens / annas).toBeCloseTo(1, 2);
});

test.each([
  ['far_places', { map: 'dubai', slot: 1, code: 'chalet', worth: 5_000_000, at: new Date() }],
  ['village_homes', { id: 1, value: 450_000 }],
])("levels from %s for $KORL raise rewards, but don't count for the race", async (table, bought) => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  for (const player of [anna, ben]) await enrich(city, player, 600_000);
  await city.atomic((call) => call.insert(table, [{ ...bought, owner: ben.id }]));
  await waitForMonday(city, 1);
  for (const player of [anna, ben]) {
    const { level } = await player.empire_me();
    await city.atomic((call) => call.pay(player.id, reward('tasks', level), 'task'));
  }
  const [annas, bens] = [await playedInRace(city, anna), await playedInRace(city, ben)];
  expect(annas).toBeGreaterThan(0);
  expect(bens / annas).toBeCloseTo(1, 1);
});

test("sales while a player is away don't count as hours played", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await giveShops(city, [anna, ben]);
  await city.atomic((call) => call.all`update players set earned = 1000000 where account is not null`);
  for (const player of [anna, ben]) await enrich(city, player, 2_000_000);
  await give(city, ben, 100_000);
  const land = { x: 40, y: 54, owner: anna.id, land: 9_000, paid: 9_000 };
  await city.atomic((call) => call.insert('plots', [land]));
  await waitForMonday(city, 1);
  const { least } = (await anna.empire_sale_prices({ p_x: 40, p_y: 54 })).coins;
  await anna.empire_list_sale2({ p_x: 40, p_y: 54, p_price: least + 9_000 });
  await anna.empire_collect();
  const before = await hoursOf(anna);
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  city.wait(1);
  await ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
  expect([await hoursOf(anna), await hoursOf(ben)]).toEqual([before, 1]);
});
