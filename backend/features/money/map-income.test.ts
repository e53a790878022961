import { expect, test } from 'vitest';
import { settlePalaces } from '../../city/palace.ts';
import { settleDeeds } from '../../city/wallet/deeds.ts';
import { testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';

const city = testCity();

test("visitors' coins can be collected once a day, and grow with the streak", async () => {
  // Starts at noon, far from midnight and from changes of daylight saving time.
  city.wait(36 - new Date().getUTCHours());
  const [anna] = await city.players('@Anna');
  await give(city, anna, 100_000);
  await clearLand(city);
  await expect(anna.empire_tourism_claim()).rejects.toThrow('nothing_built');
  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  await anna.empire_buy_land({ p_x: 41, p_y: 46 });
  await anna.empire_build({ p_x: 41, p_y: 46, p_item: 'path' });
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

test('each further map adds 10%, as the panel shows', async () => {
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

/** Links a wallet to a player, and gives it a token. */
function hold({ id: player }: { id: string }, contract: 'deeds' | 'palaces', token: number) {
  return city.atomic(async (call) => {
    const address = `0x${player.replaceAll('-', '').padEnd(40, '0')}`;
    await call.all`insert into wallets (player, address, dollars, is_korl) values (${player}, ${address}, 0, false)
      on conflict do nothing`;
    await call.all`insert into tokens values (${contract}, ${token}, ${address}, null, 1)
      on conflict (contract, token) do update set holder = excluded.holder`;
    await settleDeeds(call, [token]);
    await settlePalaces(call);
  });
}

test("a home that is passed on by its deed brings visitors' coins once a day", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await hold(anna, 'deeds', 6001);
  const { amount } = await anna.empire_tourism_claim();
  expect(amount).toBeGreaterThan(0);
  await hold(ben, 'deeds', 6001);
  expect(await ben.empire_tourism_me(), 'what it brings tomorrow').toMatchObject({ ready: false, amount });
  await expect(ben.empire_tourism_claim()).rejects.toThrow('not_ready');
  city.wait(24);
  expect(await ben.empire_tourism_claim()).toEqual({ amount });
});

test("a palace that is passed on raises visitors' coins once a day", async () => {
  const players = await city.players('@Anna', '@Ben');
  const lifted: number[] = [];
  for (const player of players) {
    await give(city, player, 100_000);
    await player.empire_park_build({ p_code: 'p_flowerclock', p_x: 4, p_y: 4 });
    await hold(player, 'palaces', 1);
    await player.empire_landmark_place({ p_x: 10, p_y: 10 });
    lifted.push((await player.empire_tourism_me()).palace_pct);
    await player.empire_tourism_claim();
  }
  expect(lifted).toEqual([expect.any(Number), 0]);
  expect(lifted[0]).toBeGreaterThan(0);
  expect((await players[1].empire_tourism_me()).palace_pct, 'tomorrow').toBe(lifted[0]);
});
