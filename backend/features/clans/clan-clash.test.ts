import { expect, test } from 'vitest';
import { beginClash } from '../../city/clans/clash/clashes.ts';
import { testCity } from '../../testing/city.ts';
import { fillClan, found, type Trader, traders } from '../../testing/clans.ts';
import { wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { clanClashes } from './clan-clash.ts';

const city = testCity();

async function live(hours: number, step = 1) {
  for (let hour = 0; hour < hours; hour += step) {
    city.wait(step);
    await city.atomic(clanClashes.run);
  }
}

async function paid() {
  const rows = await city.atomic(
    (call) => call.all<{ handle: string; coins: number }>`select handle, delta as coins
      from ledger join players on players.id = player where kind = 'clan fight'`,
  );
  expect(new Set(rows.map(({ handle }) => handle)).size).toBe(rows.length);
  return Object.fromEntries(rows.map(({ handle, coins }) => [handle, coins]));
}

/** Creates a clan of eight players. The second one is an officer. */
async function eight(tag: string) {
  const members = await traders(city, ...Array.from({ length: 8 }, (_, place) => `@${tag}${place}`));
  const [leader, officer, ...others] = members as [Trader, Trader, ...Trader[]];
  const clan = await found(leader, tag);
  for (const member of [officer, ...others]) await member.clan_join({ p_clan: clan });
  await leader.clan_manage({ p_action: 'promote', p_target: officer.handle });
  return { clan, leader, officer, others, members };
}

const COINS = { win: 110, win_hit: 10, lose: 60 };

test('a clash goes from the challenge to the ranking, and pays everybody once', async () => {
  const oak = await eight('OAK');
  const elm = await eight('ELM');
  await elm.leader.clash_challenge({ p_clan: oak.clan });
  const [challenge] = (await oak.leader.clash_state()).incoming;
  const yes = { p_id: challenge?.id ?? 0, p_yes: true };
  const answers = await Promise.allSettled([oak.leader.clash_answer(yes), oak.officer.clash_answer(yes)]);
  expect(answers).toMatchObject([{ status: 'fulfilled' }, { reason: { code: 'clash_gone' } }]);

  const [late] = await traders(city, '@late');
  await late.clan_join({ p_clan: oak.clan });
  await expect(late.clash_attack()).rejects.toThrow('no_clash');
  expect((await late.clash_state()).live).toMatchObject({ in_roster: false, us: { tag: 'OAK', size: 8 } });

  expect(await oak.leader.clash_attack()).toEqual({ pts: 103, team: 0 });
  expect(await oak.officer.clash_attack()).toEqual({ pts: 113, team: 10 });
  for (const member of oak.others.slice(0, 3)) await member.clash_attack();
  await elm.leader.clash_attack();
  const leaver = oak.others[2] as Trader;
  await leaver.clan_leave();
  await leaver.clan_join({ p_clan: elm.clan });
  await expect(leaver.clash_attack()).rejects.toThrow('no_clash');

  await oak.leader.clash_attack();
  await oak.leader.clash_attack();
  await expect(oak.leader.clash_attack()).rejects.toThrow('clash_rest');
  city.wait(24);
  await oak.leader.clash_attack();
  expect((await oak.leader.clash_state()).live).toMatchObject({ left: 2, next_at: null, us: { in: 5 } });

  city.wait(24);
  await expect(oak.leader.clash_attack()).rejects.toThrow('clash_over');
  // The server was down when the clash ended.
  await live(20, 10);
  const reward = COINS.win + COINS.win_hit;
  expect(await paid()).toEqual({
    '@OAK0': COINS.win + 4 * COINS.win_hit,
    '@OAK1': reward,
    '@OAK2': reward,
    '@OAK3': reward,
    '@OAK4': reward,
    '@ELM0': COINS.lose,
  });
  expect(await wrongBalances(city)).toEqual([]);
  const { live: still, history, board, rules } = await elm.leader.clash_state();
  expect({ still, history, board }).toMatchObject({
    still: null,
    history: [{ result: 'lost', tag: 'OAK', us: 103, coins: COINS.lose }],
    board: [
      { tag: 'OAK', wins: 1, losses: 0 },
      { tag: 'ELM', wins: 0, losses: 1 },
    ],
  });
  expect(rules).toMatchObject(COINS);
});

test('a side with too few attackers wins nothing, despite more points', async () => {
  const oak = await eight('OAK');
  const elm = await eight('ELM');
  await city.atomic((call) => beginClash(call, { clan: oak.clan, other: elm.clan }));
  for (const member of oak.members.slice(0, 4)) await member.clash_attack();
  await live(48, 48);
  expect(Object.values(await paid())).toEqual([COINS.lose, COINS.lose, COINS.lose, COINS.lose]);
  expect((await elm.leader.clash_state()).history).toMatchObject([{ result: 'drawn', coins: 0 }]);
});

test('one player with AI players can start a clash within the hour', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const clan = await found(anna, 'OAK');
  await fillClan(city, clan);
  const [first, second, third] = (await anna.clash_state()).targets;
  await anna.clash_challenge({ p_clan: first?.id ?? 0 });
  await live(1);
  expect((await anna.clash_state()).live).toMatchObject({ them: { tag: first?.tag }, us: { size: 8 } });

  await city.atomic((call) => beginClash(call, { clan: second?.id ?? 0, other: third?.id ?? 0 }));
  await fillClan(city, await found(ben, 'ELM'));
  await live(1);
  expect((await ben.clash_state()).targets).toMatchObject([{ is_bot: true, members: 8 }]);

  for (const _ of [1, 2, 3]) await anna.clash_attack();
  await live(46);
  const { us, them } = (await anna.clash_state()).live ?? {};
  expect(us?.in).toBeGreaterThanOrEqual(5);
  expect(them?.pts).toBeGreaterThan(0);
  await live(2);
  // AI players and AI traders win no coins.
  expect(Object.keys(await paid())).toEqual(['@anna']);
});

test('challenges are refused where a clan is too small, busy, or has been asked already', async () => {
  const [anna, ben, member] = await traders(city, '@anna', '@ben', '@member');
  const oak = await found(anna, 'OAK');
  const elm = await found(ben, 'ELM', { p_open: false });
  const [ai, other, busy] = (await city.atomic(
    (call) => call.all<{ id: number }>`select id from clans where is_bot order by id`,
  )) as [{ id: number }, { id: number }, { id: number }];
  const refused = (p_clan: number, code: string, by = anna) =>
    expect(by.clash_challenge({ p_clan })).rejects.toThrow(code);
  await member.clan_join({ p_clan: oak });
  await refused(ai.id, 'not_officer', member);
  await refused(ai.id, 'clash_size', ben);
  await refused(elm, 'clash_size_them');
  await refused(oak, 'no_such_clan');
  await fillClan(city, elm);
  await ben.clash_challenge({ p_clan: oak });
  await refused(elm, 'clash_open');
  await anna.clash_challenge({ p_clan: ai.id });
  await refused(ai.id, 'clash_open');
  await anna.clash_challenge({ p_clan: other.id });
  await anna.clash_challenge({ p_clan: busy.id });
  const [sent] = (await anna.clash_state()).outgoing;
  const [challenge] = (await anna.clash_state()).incoming;
  await expect(ben.clash_cancel({ p_id: sent?.id ?? 0 })).rejects.toThrow('clash_gone');
  await expect(ben.clash_answer({ p_id: challenge?.id ?? 0, p_yes: true })).rejects.toThrow('clash_gone');
  await anna.clash_cancel({ p_id: sent?.id ?? 0 });
  await city.atomic((call) => beginClash(call, { clan: elm, other: busy.id }));
  await refused(busy.id, 'clash_busy_them');
  await refused(oak, 'clash_busy', ben);
});

test('a challenge ends with the clan that sent it', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const [clan, other] = [await found(anna, 'OAK'), await found(ben, 'ELM')];
  for (const each of [clan, other]) await fillClan(city, each);
  await ben.clash_challenge({ p_clan: clan });
  await ben.clan_leave();
  expect((await anna.clash_state()).incoming).toEqual([]);
  const { notices } = await anna.empire_inbox();
  expect(notices.map(({ text }) => text)).not.toContainEqual(expect.stringContaining('challenges your clan'));
});

test("players who were away still get a notice of the last clash's result", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const [clan, other] = [await found(anna, 'OAK'), await found(ben, 'ELM')];
  for (const each of [clan, other]) await fillClan(city, each);
  await city.atomic((call) => beginClash(call, { clan, other }));
  await anna.clash_attack();
  await live(48, 24);
  await ben.clash_challenge({ p_clan: clan });
  const [sent] = (await ben.clash_state()).outgoing;
  await ben.clash_cancel({ p_id: sent?.id ?? 0 });
  expect(await newNoticesOf(city, anna)).toEqual([
    expect.stringMatching(/the clash against \[ELM\]\. You got/),
  ]);
});

test('a clash can end without one of its clans', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const [clan, other] = [await found(anna, 'OAK'), await found(ben, 'ELM')];
  for (const each of [clan, other]) await fillClan(city, each);
  await city.atomic((call) => beginClash(call, { clan, other }));
  await anna.clash_attack();
  // Without players, AI players don't continue a clan that a player has founded.
  await ben.clan_leave();
  await live(48, 24);
  expect(await paid()).toEqual({ '@anna': expect.any(Number) });
  expect((await anna.clash_state()).live).toBe(null);
});
