import { expect, test } from 'vitest';
import { dateOf, gameWeek } from '../../../records/week.ts';
import { achievements } from '../../content/goals/achievements.ts';
import { proc } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { playerOf } from '../coins/debts.ts';
import { canBeReached, progressOf } from './aims.ts';
import { recordAction } from './doings.ts';
import { payOnce } from './paid-goals.ts';
import { skillsOf } from './skills.ts';

const empire_fish = proc({}, async (call) => recordAction(call, await call.me(), 'catchFish'));
const city = testCity({ procedures: { empire_fish } });

async function have(player: Caller, event: Parameters<typeof canBeReached>[1]['event'], since?: string) {
  return city.atomic(async (call) => {
    const me = await playerOf(call, player.id);
    return (await progressOf(call, me, [{ event }], since ? { since } : {}))(event);
  });
}

test("leaves out goals that the city doesn't support yet", async () => {
  const waitingWithout = (missing?: string) =>
    city.atomic(async (call) => {
      const has = (name: string) => name !== missing && call.has(name);
      const limited = Object.assign(Object.create(call), { has });
      return achievements.filter((aim) => !canBeReached(limited, aim)).map(({ code }) => code);
    });
  const waiting = await waitingWithout();
  for (const code of ['fish', 'bell', 'ride', 'vote']) expect(waiting).not.toContain(code);
  expect(await waitingWithout('empire_contest_vote')).toContain('vote');
});

test('actions and possessions count for every goal, from its first day', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 200_000);
  await clearLand(city);
  await (anna as Caller & { empire_fish(): Promise<void> }).empire_fish();
  await anna.empire_ping({ p_world: 0 });
  await anna.empire_ping({ p_world: 0 });
  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  city.wait(7 * 24);
  await anna.empire_ping({ p_world: 0 });
  const monday = dateOf(gameWeek(new Date(Date.now() + 7 * 86_400_000)).monday);
  expect(await have(anna, 'catchFish')).toBe(1);
  expect(await have(anna, 'catchFish', monday)).toBe(0);
  expect(await have(anna, 'playDay')).toBe(2);
  expect(await have(anna, 'playDay', monday)).toBe(1);
  for (const event of ['plots', 'shops', 'maps', 'buildingSkill'] as const)
    expect([event, await have(anna, event)]).toEqual([event, event === 'buildingSkill' ? 4 : 1]);
  for (const event of [
    'homes',
    'vehicles',
    'followers',
    'likes',
    'clan',
    'wallet',
    'story',
    'burnKorl',
  ] as const)
    expect([event, await have(anna, event)]).toEqual([event, 0]);
});

test('actions count for goals wherever they are done', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  const land = [40, 41, 42].map((x) => ({ x, y: 46, owner: ben.id, land: 9_000, paid: 2_000 }));
  await city.atomic(async (call) => {
    await call.insert('plots', land);
    await call.all`update players set earned = 100000 where account is not null`;
  });
  for (const player of [anna, ben]) await enrich(city, player, 100_000);
  await give(city, anna, 100_000);

  const [smallCity] = await anna.empire_mycity_list();
  await anna.empire_mycity_like({ p_handle: smallCity?.handle ?? '' });
  await ben.empire_partner_set({ p_handle: '@Anna', p_on: true });
  await anna.empire_build_for({ p_x: 40, p_y: 46, p_item: 'tree' });
  await ben.empire_list_sale2({ p_x: 42, p_y: 46, p_price: 9_000 });
  const [offer] = (await ben.empire_me()).perks?.listings ?? [];
  await anna.empire_buy_listing({ p_id: offer?.id ?? 0 });
  for (const event of ['likeCity', 'build', 'buyLand'] as const)
    expect([event, await have(anna, event)]).toEqual([event, 1]);

  const onX = await city.newcomer('x', '@Carl');
  await onX.korl_login({});
  await onX.chat_post({ p_body: 'hello' });
  const carl = await city.atomic((call) => call.one<Caller>`select id from players where handle = '@Carl'`);
  expect(carl && (await have(carl, 'chat'))).toBe(1);
});

test('skills grow with actions, up to a daily limit', async () => {
  const [anna] = await city.players('@Anna');
  const outdoors = async (times: number) => {
    return city.atomic(async (call) => {
      const me = await playerOf(call, anna.id);
      if (times) await recordAction(call, me, 'catchFish', times);
      return (await skillsOf(call, me)).find(({ code }) => code === 'outdoors');
    });
  };
  expect(await outdoors(0)).toMatchObject({ xp: 0, level: 1 });
  expect(await outdoors(10)).toMatchObject({ xp: 100, level: 6 });
  expect(await outdoors(50)).toMatchObject({ xp: 200, level: 8 });
  city.wait(24);
  expect(await outdoors(5)).toMatchObject({ xp: 250, level: 8 });
});

test('recurring goals pay once per period', async () => {
  const [anna] = await city.players('@Anna');
  const claim = (day: string) =>
    city.atomic(async (call) => {
      const me = await playerOf(call, anna.id);
      await payOnce(call, me, { source: 'mission', code: 'bell', day }, 500);
    });
  const { balance } = await anna.empire_me();
  await claim('2026-01-05');
  await expect(claim('2026-01-05')).rejects.toThrow('claimed');
  await claim('2026-01-06');
  expect((await anna.empire_me()).balance).toBe(balance + 1_000);
  expect(await wrongBalances(city)).toEqual([]);
});
