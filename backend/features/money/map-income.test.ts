import { expect, test } from 'vitest';
import { settleDeeds } from '../../city/wallet/deeds.ts';
import { testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';

const city = testCity();

test('visitors pay once a day for what stands in the city, and more with every day in a row', async () => {
  // It is noon: far from midnight, and from the hours in which clocks are changed.
  city.wait(36 - new Date().getUTCHours());
  const [anna] = await city.players('@Anna');
  await give(city, anna, 100_000);
  await clearLand(city);
  await expect(anna.empire_tourism_claim()).rejects.toThrow('nothing_built');
  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  const { values, biz, deco } = await anna.empire_tourism_me();
  expect([biz, deco]).toEqual([1, 0]);
  expect(values.zezo).toBeGreaterThan(1_000);
  let { balance } = await anna.empire_me();
  let total = 0;
  for (const [hours, streak] of [
    [0, 0],
    [24, 1],
    [24, 2],
    [48, 0],
  ] as const) {
    city.wait(hours);
    const amount = Math.round(values.zezo * 0.005 * (1 + 0.05 * streak));
    expect(await anna.empire_tourism_me()).toMatchObject({ ready: true, streak, amount, total });
    const claims = await Promise.allSettled([anna.empire_tourism_claim(), anna.empire_tourism_claim()]);
    expect(claims).toMatchObject([{ value: { amount } }, { reason: { code: 'not_ready' } }]);
    total += amount;
    balance += amount;
  }
  expect((await anna.empire_me()).balance).toBe(balance);
  const { next_at } = await anna.empire_tourism_me();
  expect(Date.parse(next_at)).toBeGreaterThan(Date.now());
  expect(await wrongBalances(city)).toEqual([]);
});

test('each further map adds a tenth, and the panel is told so', async () => {
  const [ben] = await city.players('@Ben');
  await give(city, ben, 100_000);
  await ben.empire_park_build({ p_code: 'p_flowerclock', p_x: 4, p_y: 4 });
  const one = await ben.empire_tourism_me();
  expect(one).toMatchObject({ maps: 1, bonus_pct: 0, amount: one.parts.park });
  await ben.empire_buy_land({ p_x: 42, p_y: 46 });
  await ben.empire_build({ p_x: 42, p_y: 46, p_item: 'lemonade' });
  const two = await ben.empire_tourism_me();
  expect(two).toMatchObject({ maps: 2, bonus_pct: 10, streak_pct: 0, boost_pct: 0, palace_pct: 0 });
  expect(two.amount / (two.parts.park + two.parts.zezo)).toBeCloseTo(1.1, 1);
});

test('visitors pay once a day for a home that is passed on by its deed', async () => {
  const players = await city.players('@Anna', '@Ben', '@Cem');
  const paid: number[] = [];
  for (const [index, player] of players.entries()) {
    const address = `0x${String(index + 1).repeat(40)}`;
    await city.atomic(async (call) => {
      await call.fill('wallets', [{ player: player.id, address, dollars: 0, is_korl: false }]);
      await call.all`insert into tokens values ('deeds', 6001, ${address}, null, 1)
        on conflict (contract, token) do update set holder = excluded.holder`;
      await settleDeeds(call, [6001]);
    });
    paid.push(
      await player.empire_tourism_claim().then(
        ({ amount }) => amount,
        () => 0,
      ),
    );
  }
  expect(paid).toEqual([expect.any(Number), 0, 0]);
  expect(paid[0]).toBeGreaterThan(0);
});
