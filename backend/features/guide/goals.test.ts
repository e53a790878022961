import { beforeEach, expect, test } from 'vitest';
import { CHALLENGES } from '../../../records/guide/challenges.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { chains } from '../../content/goals/challenges.ts';
import { missionGroups } from '../../content/goals/daily-missions.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, openBuildings, wrongBalances } from '../../testing/land.ts';

const missions = Object.values(missionGroups).flat();

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  // Starts at noon, far from midnight and from changes of daylight saving time.
  city.wait(36 - new Date().getUTCHours());
  [anna] = await city.players('@Anna');
});

async function settle() {
  await give(city, anna, 200_000);
  await clearLand(city);
  for (const [y, item] of [
    [46, 'lemonade'],
    [45, 'tree'],
  ] as const) {
    await anna.empire_buy_land({ p_x: 40, p_y: y });
    await anna.empire_build({ p_x: 40, p_y: y, p_item: item });
  }
  await openBuildings(city);
}

test('three weeks bring three missions a day, and none twice in a row', async () => {
  await settle();
  let yesterday: string[] = [];
  const seen = new Set<string>();
  for (let day = 1; day <= 21; day++) {
    const { list, resets } = await anna.empire_missions();
    const codes = list.map(({ code }) => code);
    expect([day, new Set(codes).size, codes.filter((code) => yesterday.includes(code))]).toEqual([
      day,
      3,
      [],
    ]);
    expect((await anna.empire_missions()).list.map(({ code }) => code)).toEqual(codes);
    expect(Date.parse(resets)).toBeGreaterThan(Date.now());
    for (const code of codes) seen.add(code);
    yesterday = codes;
    city.wait(24);
  }
  // All kinds of missions come up.
  expect([...seen]).toEqual(
    expect.arrayContaining(['collect', 'earn', 'bell', 'daily', 'task', 'fish', 'chat']),
  );
});

test('a mission is paid once it is done, in one of two tabs, and all three bring a bonus', async () => {
  const { list, bonus } = await anna.empire_missions();
  const [first] = list;
  const claim = (p_code: string) => anna.empire_mission_claim({ p_code });
  await expect(claim(first?.code ?? '')).rejects.toThrow('not_done');
  await expect(claim('toString')).rejects.toThrow('bad_mission');
  await expect(claim('all3')).rejects.toThrow('not_done');
  const { balance } = await anna.empire_me();
  for (const { code, reward } of list) {
    const aim = missions.find((mission) => mission.code === code);
    await city.atomic((call) =>
      recordAction(call, { id: anna.id } as never, aim?.event as 'chat', aim?.goal),
    );
    const tabs = await Promise.allSettled([claim(code), claim(code)]);
    expect(tabs).toMatchObject([{ value: { ok: true } }, { reason: { code: 'claimed' } }]);
    expect(reward).toBe(list[0]?.reward);
  }
  await claim('all3');
  await expect(claim('all3')).rejects.toThrow('claimed');
  expect((await anna.empire_me()).balance).toBe(balance + 3 * (first?.reward ?? 0) + bonus);
  expect(await anna.empire_missions()).toMatchObject({ bonus_claimed: true });
  expect(await wrongBalances(city)).toEqual([]);
});

test('announces an achievement once, and keeps its coins', async () => {
  await city.atomic((call) => recordAction(call, { id: anna.id } as never, 'vote'));
  expect(await anna.empire_achievements()).toMatchObject({ new: 1 });
  expect(await anna.empire_achievements()).toMatchObject({ new: 0, paid: 0 });
  await city.atomic((call) => recordAction(call, { id: anna.id } as never, 'visitPark', 3));
  expect(await anna.empire_goal_claim({ p_code: 'tours', p_step: 1 })).toMatchObject({
    name: 'Just research',
  });
});

test('clan goals are only for players on X', async () => {
  const ben = await city.newcomer('x', '@ben');
  await ben.korl_login({});
  const offeredTo = async (player: Caller) => {
    const { list } = await player.empire_achievements();
    const { chains } = await player.empire_goals_me();
    return [...list, ...chains].map(({ name }) => name);
  };
  const byMail = await offeredTo(anna);
  const onlyOnX = (await offeredTo(ben)).filter((name) => !byMail.includes(name));
  expect(onlyOnX).toEqual(['One of us', 'For the banner', 'All for one']);
});

test('the menu tells how many goals there are', () => {
  expect(Object.values(chains).flatMap((list) => list.flatMap(({ goals }) => goals))).toHaveLength(
    CHALLENGES,
  );
});

test('a goal is paid once, when it is reached, and the skills show how far the next level is', async () => {
  const { chains, open, claimed, total } = await anna.empire_goals_me();
  expect([open, claimed]).toEqual([0, 0]);
  expect(total).toBe(chains.flatMap(({ steps }) => steps).length);
  const claim = (p_step: number, p_code = 'days') => anna.empire_goal_claim({ p_code, p_step });
  await expect(claim(1)).rejects.toThrow('not_done');
  for (const step of [0, -1, 6]) await expect(claim(step)).rejects.toThrow('bad_goal');
  await expect(claim(1, 'toString')).rejects.toThrow('bad_goal');
  for (let day = 0; day < 3; day++) {
    await anna.empire_ping({ p_world: 0 });
    city.wait(24);
  }
  // For three days, and for level 5 in loyalty.
  expect(await anna.empire_goals_me()).toMatchObject({ open: 2 });
  const { balance } = await anna.empire_me();
  const tabs = await Promise.allSettled([claim(1), claim(1)]);
  expect(tabs).toMatchObject([{ value: { name: 'Still here' } }, { reason: { code: 'claimed' } }]);
  expect((await anna.empire_me()).balance).toBe(
    balance + (chains.find(({ code }) => code === 'days')?.rewards[0] ?? 0),
  );
  const days = (await anna.empire_goals_me()).chains.find(({ code }) => code === 'days');
  expect(days).toMatchObject({ have: 3, done: [1] });
  const loyalty = (await anna.empire_skills({ p_handle: '@anna' })).list.find(
    ({ name }) => name === 'Loyalty',
  );
  expect(loyalty).toMatchObject({ xp: 90, level: 5, from: 64, next: 100 });
  expect((await city.guest.empire_skills({ p_handle: '' })).list).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});
