import { expect, test } from 'vitest';
import { dayOf, nextMidnight } from '../../../records/day.ts';
import { HOUR } from '../../../records/time.ts';
import type { Call } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { give } from '../../testing/land.ts';

const city = testCity();

async function streaksOf(player: Caller) {
  const { daily } = await player.empire_earn();
  const { streak: visitors } = await player.empire_tourism_me();
  const { me } = await player.empire_wallstreet();
  const wallet = await player.empire_wallet_streak();
  return [daily.streak, visitors, me?.bell_streak, wallet.signed_in && wallet.streak];
}

function foundedAgo(call: Call, days: number, hour = 0) {
  return call.all`update steps set done_at =
    (${dayOf(call.now)}::date - ${days}::int + make_interval(hours => ${hour})) at time zone 'Europe/Amsterdam'`;
}

test.each([
  ['go on after a day on which the city mostly stood still', '8:00', '24:00', 4],
  ['begin anew where it was open for most of the day', '8:00', '19:00', 0],
])('streaks %s', async (_, began, ended, streak) => {
  const [anna] = await city.players('@anna');
  await city.atomic(async (call) => {
    const day = dayOf(call.now);
    await foundedAgo(call, 40);
    await call.all`insert into daily_rewards values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into map_income values (${anna.id}, ${day}::date - 2, 4, 0)`;
    await call.all`insert into bells values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into wallet_days (player, day, streak) values (${anna.id}, ${day}::date - 2, 4)`;
    await call.all`insert into standstills select (yesterday + ${began}::interval) at time zone 'Europe/Amsterdam',
      (yesterday + ${ended}::interval) at time zone 'Europe/Amsterdam'
      from (select (${day}::date - 1)::timestamp as yesterday) its`;
  });
  expect(await streaksOf(anna)).toEqual(Array(4).fill(streak));
});

test('streaks continue for 48 hours, even across a whole game day', async () => {
  const [anna] = await city.players('@anna');
  await give(city, anna, 100_000);
  await anna.empire_park_build({ p_code: 'p_flowerclock', p_x: 4, p_y: 4 });
  const wallet = { player: anna.id, address: '0xa', is_korl: true, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [wallet]));
  const now = await city.atomic(async (call) => call.now);
  // In New York, it's 17:30 now.
  city.wait((nextMidnight(now).getTime() - now.getTime()) / HOUR - 0.5);
  for (const [hours, streak] of [
    [0, 0],
    [25, 1],
    [47, 2],
    [49, 0],
  ] as const) {
    city.wait(hours);
    await city.atomic((call) => call.insert('wallet_days', [{ player: anna.id, day: dayOf(call.now) }]));
    expect(await streaksOf(anna), `${hours} hours later`).toEqual(Array(4).fill(streak));
    await anna.empire_daily_claim();
    await anna.empire_tourism_claim();
    await anna.empire_bell_ring();
    await anna.empire_wallet_streak_claim();
  }
});

/** `shut` lists closed days of the week, counted back from today. `age` is the city's age in days. */
test.each([
  ['every evening', { opens: 18, shuts: 22, shut: [], age: 40 }],
  ['every evening, and new', { opens: 18, shuts: 22, shut: [], age: 4 }],
  ['for an hour a day', { opens: 10, shuts: 11, shut: [], age: 40 }],
  ['on weekdays from 9 to 18', { opens: 9, shuts: 18, shut: [1, 2], age: 40 }],
  ['at weekends', { opens: 10, shuts: 20, shut: [1, 2, 3, 4, 5], age: 40 }],
])('in a city open %s, streaks continue on the next open day', async (_, hours) => {
  const players = await city.players('@anna', '@ben');
  const { opens, shuts, shut, age } = hours;
  await city.atomic(async (call) => {
    const today = dayOf(call.now);
    const isOpen = (ago: number) => !shut.includes(ago % 7);
    const open = Array.from({ length: age + 1 }, (_, ago) => ago).filter(isOpen);
    await foundedAgo(call, age, opens);
    for (const [index, ago] of open.slice(1).entries())
      await call.all`insert into standstills values (
        (${today}::date - ${ago}::int + make_interval(hours => ${shuts})) at time zone 'Europe/Amsterdam',
        (${today}::date - ${open[index] ?? 0}::int + make_interval(hours => ${opens})) at time zone 'Europe/Amsterdam')`;
    // Ben missed the last day.
    for (const [missed, { id }] of players.entries())
      await call.all`insert into daily_rewards values (${id}, ${today}::date - ${open[1 + missed] ?? 0}::int, 4)`;
  });
  const streaks = players.map(async (player) => (await player.empire_earn()).daily.streak);
  expect(await Promise.all(streaks)).toEqual([4, 0]);
});
