import { beforeEach, expect, test } from 'vitest';
import { type ClanChallenge, clNeed } from '../../../records/clans/clan.ts';
import { updateBattle } from '../../city/clans/battle.ts';
import { clanChallenges } from '../../content/clans/clan-challenges.ts';
import { Unavailable } from '../../database/unavailable.ts';
import { testCity } from '../../testing/city.ts';
import { found, invest, makeEligible, rowOf, setPrice, type Trader, traders } from '../../testing/clans.ts';
import { createVault, waitForFriday, waitForMonday } from '../../testing/week.ts';
import { closeRounds } from '../contests/closing-bell.ts';

const city = testCity();
let anna: Trader;
let ben: Trader;
let cem: Trader;
let dot: Trader;
let oak: number;
let elm: number;

/** Two clans of two players each, on a Monday morning. */
beforeEach(async () => {
  await waitForMonday(city, 1);
  await createVault(city);
  await setPrice(city, 'BTC', 100);
  [anna, ben, cem, dot] = await traders(city, '@anna', '@ben', '@cem', '@dot');
  oak = await found(anna, 'OAK');
  elm = await found(cem, 'ELM');
  await ben.clan_join({ p_clan: oak });
  await dot.clan_join({ p_clan: elm });
});

async function count() {
  await updateBattle(city);
  return { oak: await rowOf(city, oak), elm: await rowOf(city, elm) };
}

/** Kills the server after each step, and then continues with the next one. */
async function close() {
  let isOver = false;
  for (let most = 1; !isOver; most++) {
    let steps = 0;
    const atomic: typeof city.atomic = async (work) => {
      if (steps++ === most) throw new Unavailable(false, 'killed');
      return city.atomic(work);
    };
    isOver = await closeRounds({ atomic }).then(
      () => true,
      () => false,
    );
  }
}

function master({ id }: Trader, challenge?: ClanChallenge) {
  const event = clanChallenges.find(({ code }) => code === challenge?.code)?.event;
  return city.atomic(
    (call) => call.all`insert into doings values (${id}, ${event}, ${call.now}, ${challenge?.goal})`,
  );
}

function crowned() {
  return city.atomic((call) => call.all`select name, score from page.clan_of_week`);
}

/** The winners of the clans' prize, by week. */
function sharing() {
  return city.atomic(
    (call) =>
      call.all<{
        handle: string;
      }>`select handle, place, clan_members from prizes join players on id = player order by round, handle`,
  );
}

async function weeksOf(clan: number) {
  const weeks = await city.atomic(
    (call) => call.all<{ score: number; rank: number }>`select score, rank from page.clan_weeks
      where clan_id = ${clan} order by week_start`,
  );
  return weeks.map(({ score, rank }) => [rank, score]);
}

test('three weeks of battle, with an empty clan, and downtime on a Friday', async () => {
  await makeEligible(city, anna, ben, cem, dot);
  await invest(city, anna, 'BTC', 5_000);
  await invest(city, ben, 'BTC', 20_000);
  city.wait(24);
  await setPrice(city, 'BTC', 110);
  await invest(city, cem, 'BTC', 10_000);
  // Anna gained 10 % on half of the amount that counts at least, and Ben 10 %. A day of trading brings 10 points.
  expect(await count()).toMatchObject({
    oak: { score: 110 + 210, live_rank: 1, avg_ret: 7.5, wins: 0 },
    elm: { score: 10, live_rank: 2, avg_ret: 0 },
  });
  const [green, first] = await anna.clan_challenges({ p_clan: oak });
  expect(green).toMatchObject({ code: 'green_week', progress: 7.5, done: true });
  await master(ben, first);

  // An hour before the bell, the leader removes the other member to get the whole prize.
  await waitForFriday(city, -1);
  await anna.clan_manage({ p_target: '@ben', p_action: 'kick' });
  city.wait(1.5);
  await close();
  expect(await crowned()).toEqual([{ name: 'The OAK clan', score: 320 }]);
  expect(await sharing()).toEqual(
    ['@anna', '@ben'].map((handle) => ({ handle, place: null, clan_members: 2 })),
  );
  const won = await rowOf(city, oak);
  expect(won).toMatchObject({ xp: 500 + 100 + 80, level: 3, wins: 1 });
  expect(won.xp).toBeGreaterThan(clNeed(2));

  // The server is down on the next Friday. What happens on Saturday doesn't count.
  await waitForMonday(city, 1);
  await createVault(city);
  await count();
  await setPrice(city, 'BTC', 121);
  await anna.clan_leave();
  await waitForFriday(city, 8);
  await setPrice(city, 'BTC', 1);
  city.wait(24);
  await close();
  expect(await crowned()).toEqual([{ name: 'The ELM clan', score: 200 }]);
  expect((await sharing()).slice(2)).toEqual(
    ['@cem', '@dot'].map((handle) => ({ handle, place: null, clan_members: 2 })),
  );
  expect(await rowOf(city, oak)).toBeUndefined();
  expect(await weeksOf(oak)).toEqual([[1, 320]]);

  // The third week has no winners.
  await waitForMonday(city, 1);
  await closeRounds(city);
  await waitForFriday(city, 1);
  await close();
  expect(await crowned()).toEqual([]);
  expect(await sharing()).toHaveLength(4);
  expect((await weeksOf(elm)).slice(0, 2)).toEqual([
    [2, 10],
    [1, 200],
  ]);
});

test("actions at the weekend don't count for challenges, even if the week closes late", async () => {
  await count();
  await waitForFriday(city, 8);
  const [, first] = await anna.clan_challenges({ p_clan: oak });
  await master(ben, first);
  expect((await anna.clan_challenges({ p_clan: oak }))[1]).toEqual(first);
  await close();
  expect((await rowOf(city, oak)).xp).toBe(0);
});

test('removed members share the prize, even if the clan ends before the bell', async () => {
  await makeEligible(city, anna, ben);
  await invest(city, ben, 'BTC', 20_000);
  city.wait(24);
  await setPrice(city, 'BTC', 150);
  await count();
  await waitForFriday(city, -1);
  await anna.clan_manage({ p_target: '@ben', p_action: 'kick' });
  await anna.clan_leave();
  expect(await rowOf(city, oak)).toMatchObject({ members: 0, open: true });
  city.wait(1.5);
  await close();
  expect(await sharing()).toEqual([{ handle: '@ben', place: null, clan_members: 1 }]);
  expect(await rowOf(city, oak)).toBeUndefined();
});

test("profits from before joining don't count, and leaving removes later ones", async () => {
  const [eve] = await traders(city, '@eve');
  await invest(city, eve, 'BTC', 20_000);
  const [, first] = await anna.clan_challenges({ p_clan: oak });
  await master(eve, first);
  city.wait(24);
  await setPrice(city, 'BTC', 150);
  await eve.clan_join({ p_clan: oak });
  expect((await count()).oak.score).toBe(0);
  expect((await anna.clan_challenges({ p_clan: oak }))[1]).toEqual(first);
  city.wait(1);
  await setPrice(city, 'BTC', 160);
  expect((await count()).oak.score).toBe(200);
  await eve.clan_leave();
  expect((await count()).oak.score).toBe(0);
});

test('only ten members count, and those who join on the last evening get no share', async () => {
  const names = Array.from({ length: 10 }, (_, index) => `@late${index}`);
  await makeEligible(city, anna, ben);
  for (const player of [anna, ben]) await invest(city, player, 'BTC', 10_000);
  await waitForFriday(city, -6);
  const late = await traders(city, ...names);
  await makeEligible(city, ...late);
  for (const player of late) {
    await player.clan_join({ p_clan: oak });
    await invest(city, player, 'BTC', 10_000);
    await anna.clan_manage({ p_target: player.handle, p_action: 'kick' });
  }
  expect((await count()).oak.score).toBeLessThanOrEqual(100);
  city.wait(24);
  await close();
  expect((await sharing()).map(({ handle }) => handle)).toEqual(['@anna', '@ben']);
});
