import { expect, test } from 'vitest';
import { raceEnds, weekBegan } from '../../../records/week.ts';
import { testCity } from '../../testing/city.ts';
import { clearLand, give } from '../../testing/land.ts';
import { waitForMonday } from '../../testing/week.ts';

const city = testCity();
const plot = { p_x: 40, p_y: 48 };

function race() {
  return city.atomic(
    (call) => call.all<{ handle: string; growth: number; active_days: number; progress_pts: number }>`
      select * from page.empire_week_wealth where week_start = ${weekBegan(call.now)}::date
      order by zezo_points desc, growth desc`,
  );
}

test('what is earned by playing and put into the empire counts, until the closing bell', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await waitForMonday(city, -24);
  await anna.empire_buy_land({ ...plot, p_claim: false });
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  city.wait(25);

  // Ben spends what he was given, Anna what her shop has earned since Monday.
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
  // What had been waiting before Monday belongs to the last week.
  expect(first?.growth).toBeLessThan(amount);
  expect(second).toMatchObject({ handle: '@Ben', growth: 0, progress_pts: 0 });

  city.wait(3 * 24 + 23);
  const standing = await race();
  await anna.empire_collect();
  expect(await race()).toEqual(standing);
  city.wait(2 * 24);
  expect(await race()).toEqual([]);
});

test.each([
  ['2026-06-17T10:00:00Z', '2026-06-19T21:56:00.000Z'],
  ['2026-12-20T23:59:59Z', '2026-12-18T22:56:00.000Z'],
  // Clocks go forward on the Sunday of this week.
  ['2026-03-29T12:00:00Z', '2026-03-27T22:56:00.000Z'],
])('the race of %s ends at four to midnight in Amsterdam', (at, end) => {
  expect(raceEnds(weekBegan(new Date(at))).toISOString()).toBe(end);
});
