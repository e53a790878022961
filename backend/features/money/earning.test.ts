import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  // Starts at noon, far from midnight and from changes of daylight saving time.
  city.wait(36 - new Date().getUTCHours());
  [anna] = await city.players('@Anna');
});

test('the daily reward grows with the streak, and restarts after a missed day', async () => {
  let { balance } = await anna.empire_me();
  const paid: number[] = [];
  for (let day = 1; day <= 16; day++) {
    if (day === 16) city.wait(24);
    const { daily } = await anna.empire_earn();
    const streak = day === 16 ? 1 : day;
    const week = ((streak - 1) % 7) + 1;
    expect(daily).toMatchObject({ claimed: false, streak: streak - 1, week, lost: day === 16 });
    expect(await anna.empire_me()).toMatchObject({
      free_coins: daily.next,
      free: expect.arrayContaining(['earn']),
    });
    const claims = await Promise.allSettled([anna.empire_daily_claim(), anna.empire_daily_claim()]);
    expect(claims).toMatchObject([
      { value: { amount: daily.next, streak } },
      { reason: { code: 'daily_done' } },
    ]);
    expect((await anna.empire_earn()).daily).toMatchObject({ claimed: true, streak, week, lost: false });
    paid.push(daily.next);
    balance += daily.next;
    const me = await anna.empire_me();
    expect(me).toMatchObject({ balance, free_coins: 0 });
    expect(me.free).not.toContain('earn');
    city.wait(24);
  }
  const week = [1_000, 1_500, 2_000, 2_500, 3_000, 3_500, 6_000];
  const second = [1_100, 1_650, 2_200, 2_750, 3_300, 3_850, 6_600];
  expect(paid).toEqual([...week, ...second, 1_200, 1_000]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('the new-player bonus ends after a week, and small empires keep half of it', async () => {
  const { boost } = await anna.empire_earn();
  expect(boost.mult).toBe(2);
  const days = (Date.parse(boost.until ?? '') - Date.now()) / 86_400_000;
  expect(days).toBeGreaterThan(6);
  city.wait(24 * 7);
  expect((await anna.empire_earn()).boost).toEqual({ mult: 1.5, limit: 75_000 });
});

test('the first steps are paid once each, and only when they are done', async () => {
  await give(city, anna, 100_000);
  await clearLand(city);
  const claim = (p_step: string) => anna.empire_starter_claim({ p_step });
  const waiting = async () =>
    (await anna.empire_earn()).starter.flatMap(({ code, done, claimed }) => (done && !claimed ? code : []));
  expect(await waiting()).toEqual([]);
  await expect(claim('plot')).rejects.toThrow('step_open');
  await expect(claim('toString')).rejects.toThrow('bad_step');

  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  await anna.empire_collect();
  await anna.empire_bell_ring();
  expect(await waiting()).toEqual(['plot', 'shop', 'rent', 'bell']);
  const { balance, finished } = await anna.empire_me();
  expect(finished).toContainEqual({ screen: 'earn', count: 4, coins: 2_500 });
  await claim('plot');
  await expect(claim('plot')).rejects.toThrow('step_paid');
  // The others are collected along with all other finished goals.
  const { coins, got } = await anna.empire_finished_claim();
  expect(got).toContainEqual({ from: 'earn', coins: 2_000 });
  expect(await anna.empire_me()).toMatchObject({ balance: balance + 500 + coins, finished: [] });
  expect(await wrongBalances(city)).toEqual([]);
});
