import { expect, test } from 'vitest';
import { startOfWeek } from '../../../records/week.ts';
import { updateBattle } from '../../city/clans/battle.ts';
import { countForRace } from '../../city/contests/race.ts';
import { testCity } from '../../testing/city.ts';
import { found, invest, makeEligible, setPrice, type Trader, traders } from '../../testing/clans.ts';
import { createVault, waitForFriday, waitForMonday } from '../../testing/week.ts';
import { closeRounds, placeName } from './closing-bell.ts';

const city = testCity();

function board() {
  return city.atomic(async (call) => {
    const rows = await call.all<{ handle: string }>`select handle from page.empire_week_wealth
      where week_start = ${startOfWeek(call.now)}::date order by place`;
    return rows.map(({ handle }) => handle);
  });
}

function winners() {
  return city.atomic(
    (call) => call.all<{ handle: string; place: number | null; clan_members: number | null }>`
      select handle, place, clan_members from prizes join players on id = player order by place, handle`,
  );
}

function play({ id }: { id: string }) {
  return city.atomic((call) => countForRace(call, id, { isHere: true }));
}

async function close() {
  await createVault(city);
  await waitForFriday(city, 1);
  await closeRounds(city);
}

test('of equal scores, the first one wins', async () => {
  const [anna, ben, cem, dot] = await traders(city, '@anna', '@ben', '@cem', '@dot');
  await makeEligible(city, anna, ben, cem, dot);
  await waitForMonday(city, 10);
  for (const player of [dot, cem, ben, anna]) {
    city.wait(0.01);
    await play(player);
  }
  // More trades change neither the score nor the time at which it was reached.
  city.wait(0.1);
  await play(dot);
  const order = ['@dot', '@cem', '@ben', '@anna'];
  expect(await board()).toEqual(order);
  await close();
  expect((await winners()).map(({ handle }) => handle)).toEqual(order.slice(0, 3));
  const trophies = [dot, cem, ben, anna].map(async (player) => (await player.empire_me()).awards);
  expect(await Promise.all(trophies)).toMatchObject([
    [{ item: 'trophy_gold', place: 1 }],
    [{ item: 'trophy_silver', place: 2 }],
    [{ item: 'trophy_bronze', place: 3 }],
    [],
  ]);
});

test("the clan's ten best scorers share its prize, but not members added briefly", async () => {
  await waitForMonday(city, 1);
  await setPrice(city, 'BTC', 100);
  const friends = Array.from({ length: 12 }, (_, index) => `@friend${index}`);
  const [anna, ben, ...others] = await traders(city, '@anna', '@ben', ...friends);
  await makeEligible(city, anna, ben, ...others);
  const oak = await found(anna, 'OAK');
  await ben.clan_join({ p_clan: oak });
  await invest(city, anna, 'BTC', 20_000);
  const removed = async (members: Trader[], scores: boolean) => {
    for (const member of members) {
      await member.clan_join({ p_clan: oak });
      if (scores) await invest(city, member, 'BTC', 20_000);
      await updateBattle(city);
      await anna.clan_manage({ p_target: member.handle, p_action: 'kick' });
    }
  };
  await removed(others.slice(0, 3), false);
  await close();
  const share = (handle: string, clan_members: number) => ({ handle, place: null, clan_members });
  expect(await winners()).toEqual([share('@anna', 2), share('@ben', 2)]);

  // Ben has no score. The others have points for a day of trading.
  await waitForMonday(city, 1);
  await invest(city, anna, 'ETH', 20_000);
  await removed(others, true);
  await close();
  const second = (await winners()).filter(({ clan_members }) => clan_members === 10);
  expect(second).toHaveLength(10);
  expect(second).toContainEqual(share('@anna', 10));
  expect(second).not.toContainEqual(share('@ben', 10));
});

test('on Monday, players see what they lack to win, and who wins instead', async () => {
  const [anna, ben, cem, dot, eve] = await traders(city, '@anna', '@ben', '@cem', '@dot', '@eve');
  const [fay] = await city.players('@fay');
  await makeEligible(city, anna, cem, dot, eve);
  await waitForMonday(city, 1);
  await city.atomic(
    (call) => call.all`update accounts set created_at = ${call.now}
    where id = (select account from players where id = ${ben.id})`,
  );
  for (const player of [anna, fay, ben, cem, dot, eve]) {
    await play(player);
    city.wait(0.01);
  }
  expect(await ben.prize_race()).toEqual({
    winners: ['@anna', '@cem', '@dot'],
    mine: { days_here: 4, days_played: 0 },
  });
  expect(await anna.prize_race()).toMatchObject({ mine: { days_played: 8 } });
  expect((await city.guest.prize_race()).mine).toBeNull();
  await close();
  expect((await winners()).map(({ handle }) => handle)).toEqual(['@anna', '@cem', '@dot']);
  expect(await ben.prize_race()).toMatchObject({ winners: [], mine: { days_here: 11 } });
  const notices = await city.atomic(
    (call) => call.all<{ text: string }>`select text from notices
    where player in (${anna.id}, ${fay.id}, ${ben.id}, ${eve.id}) order by text`,
  );
  expect(notices.map(({ text }) => text)).toEqual([
    '🏁 The race is over: you finished #1 of 6.',
    '🏁 The race is over: you finished #2 of 6.',
    '🏁 The race is over: you finished #3 of 6. No AVAX yet: see what you need to win it.',
    '🏁 The race is over: you finished #6 of 6.',
  ]);
  city.wait(7 * 24);
  expect((await ben.empire_inbox()).notices).toEqual([]);
});

test.each([
  [1, '1st'],
  [11, '11th'],
  [22, '22nd'],
])('place %i is called %s', (place, name) => expect(placeName(place)).toBe(name));
