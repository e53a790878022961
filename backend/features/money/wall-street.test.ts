import { expect, test } from 'vitest';
import type { CoinName } from '../../content/coins.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';

const city = testCity();

test("the bell's reward grows with the streak, and restarts after a missed day", async () => {
  const [anna] = await city.players('@Anna');
  const before = (await anna.empire_me()).balance;
  const paid: number[] = [];
  for (let day = 1; day <= 8; day++) {
    const { me } = await anna.empire_wallstreet();
    const [first, second] = await Promise.allSettled([anna.empire_bell_ring(), anna.empire_bell_ring()]);
    expect(second).toMatchObject({ reason: { code: 'bell_done' } });
    const { amount, streak } = (first as PromiseFulfilledResult<{ amount: number; streak: number }>).value;
    expect([me?.bell_next, streak]).toEqual([amount, Math.min(7, day)]);
    paid.push(amount);
    city.wait(24);
  }
  expect(paid).toEqual([500, 750, 1_000, 1_250, 1_500, 1_750, 2_000, 2_000]);
  city.wait(24);
  expect((await anna.empire_wallstreet()).me).toMatchObject({
    bell_today: false,
    bell_streak: 0,
    bell_next: 500,
  });
  expect((await anna.empire_me()).balance).toBe(before + 10_750);
  expect(await wrongBalances(city)).toEqual([]);
});

test('incomes match the ledger, this week and in total', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const pay = (id: string, ...entries: [kind: CoinName, coins: number][]) =>
    city.atomic(async (call) => {
      for (const [kind, coins] of entries) await call.pay(id, coins, kind);
    });
  await pay(anna.id, ['rent', 300], ['land', -100]);
  city.wait(24 * 7);
  await pay(anna.id, ['rent', 40], ['wallet streak', 2], ['building sold', 5_000]);
  await pay(ben.id, ['rent', 41]);
  const { me, top } = await anna.empire_wallstreet();
  expect([me?.week.rent, me?.all.rent, me?.all.bell]).toEqual([42, 342, 0]);
  expect(top).toEqual([
    { handle: '@Anna', earned: 42 },
    { handle: '@Ben', earned: 41 },
  ]);
  expect(await city.guest.empire_wallstreet()).toMatchObject({ me: null, top });
});
