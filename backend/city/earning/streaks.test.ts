import { expect, test } from 'vitest';
import { dayOf } from '../../../records/day.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test.each([
  ['go on after a day on which the city mostly stood still', '8:00', '24:00', 4],
  ['begin anew where it was open for most of the day', '8:00', '19:00', 0],
])('streaks %s', async (_, began, ended, streak) => {
  const [anna] = await city.players('@anna');
  await city.atomic(async (call) => {
    const day = dayOf(call.now);
    await call.all`insert into daily_rewards values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into map_income values (${anna.id}, ${day}::date - 2, 4, 0)`;
    await call.all`insert into bells values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into wallet_days (player, day, streak) values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into standstills select (yesterday + ${began}::interval) at time zone 'Europe/Amsterdam',
      (yesterday + ${ended}::interval) at time zone 'Europe/Amsterdam'
      from (select (${day}::date - 1)::timestamp as yesterday) its`;
  });
  const { daily } = await anna.empire_earn();
  const { streak: visitors } = await anna.empire_tourism_me();
  const { me } = await anna.empire_wallstreet();
  const wallet = await anna.empire_wallet_streak();
  expect([daily.streak, visitors, me?.bell_streak, wallet.signed_in && wallet.streak]).toEqual(
    Array(4).fill(streak),
  );
});

test('where the city is open in the evenings, streaks go on from one to the next', async () => {
  const players = await city.players('@anna', '@ben');
  await city.atomic(async (call) => {
    const day = dayOf(call.now);
    await call.all`insert into standstills select morning at time zone 'Europe/Amsterdam',
      (morning + interval '18 hours') at time zone 'Europe/Amsterdam'
      from generate_series(${day}::date - 40, ${day}::date - 1, interval '1 day') its, lateral (select its::timestamp as morning) days`;
    for (const [ago, { id }] of players.entries())
      await call.all`insert into daily_rewards values (${id}, ${day}::date - 1 - ${ago}::int, 4)`;
  });
  const streaks = players.map(async (player) => (await player.empire_earn()).daily.streak);
  expect(await Promise.all(streaks)).toEqual([4, 0]);
});
