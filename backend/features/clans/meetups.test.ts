import { expect, test } from 'vitest';
import { EVW } from '../../../records/clans/meetups.ts';
import { neighbourMeetups } from '../../city/clans/meetups.ts';
import { testCity } from '../../testing/city.ts';
import { found, rolesIn, traders } from '../../testing/clans.ts';
import { newNoticesOf } from '../../testing/notices.ts';

const city = testCity();

async function inMinutes(minutes: number) {
  const now = await city.atomic(async (call) => call.now.getTime());
  return new Date(now + minutes * 60_000).toISOString();
}

test('a clan plans a meetup, others come, and it is over two hours later', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  await found(anna, 'OAK');
  await anna.empire_meetup_add({ p_kind: 'party', p_world: 1, p_starts: await inMinutes(60) });
  const [party] = (await ben.empire_board()).meetups;
  expect(party).toMatchObject({ kind: 'party', world: 1, tag: 'OAK', host: '@anna', going: 1, me: false });
  const p_id = party?.id ?? 0;
  await ben.empire_meetup_go({ p_id, p_on: true });
  await ben.empire_meetup_go({ p_id, p_on: true });
  const meetupOf = async (player: typeof ben) => (await player.empire_board()).meetups[0];
  expect(await meetupOf(ben)).toMatchObject({ going: 2, me: true, mine: false });
  expect(await city.guest.empire_board()).toMatchObject({
    can_host: false,
    meetups: [{ going: 2, me: false, mine: false }],
  });
  await ben.empire_meetup_go({ p_id, p_on: false });
  expect(await meetupOf(anna)).toMatchObject({ going: 1, me: true, mine: true });
  await expect(ben.empire_meetup_del({ p_id })).rejects.toThrow('meetup_gone');
  city.wait(2);
  expect(await meetupOf(ben)).toMatchObject({ id: p_id });
  city.wait(1.1);
  expect(await meetupOf(ben)).toBeUndefined();
  await expect(ben.empire_meetup_go({ p_id, p_on: true })).rejects.toThrow('meetup_gone');
});

test('officers can plan two valid meetups, with enough notice', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const clan = await found(anna, 'OAK');
  const party = { p_kind: 'party', p_world: 0, p_starts: await inMinutes(10) };
  await expect(ben.empire_meetup_add(party)).rejects.toThrow('not_officer');
  await ben.clan_join({ p_clan: clan });
  expect((await ben.empire_board()).can_host).toBe(false);
  await expect(ben.empire_meetup_add(party)).rejects.toThrow('not_officer');

  const refused = [
    [{ p_kind: 'toString' }, 'meetup_kind'],
    [{ p_world: EVW.length }, 'meetup_kind'],
    [{ p_world: -1 }, 'meetup_kind'],
    [{ p_starts: await inMinutes(5) }, 'meetup_time'],
    [{ p_starts: await inMinutes(15 * 24 * 60) }, 'meetup_time'],
    [{ p_starts: 'tonight' }, 'meetup_time'],
  ] as const;
  for (const [wrong, code] of refused)
    await expect(anna.empire_meetup_add({ ...party, ...wrong })).rejects.toThrow(code);

  await anna.empire_meetup_add(party);
  await anna.empire_meetup_add(party);
  await expect(anna.empire_meetup_add(party)).rejects.toThrow('meetup_many');
  const [first] = (await anna.empire_board()).meetups;
  await anna.empire_meetup_del({ p_id: first?.id ?? 0 });
  await anna.empire_meetup_add(party);
});

test("a clan's own meetup is listed even after many others", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  await found(anna, 'OAK');
  await found(ben, 'ELM');
  await anna.empire_meetup_add({ p_kind: 'party', p_world: 1, p_starts: await inMinutes(90) });
  const starts_at = await inMinutes(60);
  await city.atomic(
    (call) => call.all`insert into meetups (kind, world, starts_at, clan, host)
      select 'party', 1, ${starts_at}, clan, id from players, generate_series(1, 50) where id = ${ben.id}`,
  );
  expect((await anna.empire_board()).meetups.at(-1)).toMatchObject({ tag: 'OAK', mine: true });
  expect((await city.guest.empire_board()).meetups.map(({ tag }) => tag)).not.toContain('OAK');
});

test('clans of AI players plan meetups, and AI players join those of players', async () => {
  const [anna] = await traders(city, '@anna');
  await found(anna, 'OAK');
  await anna.empire_meetup_add({ p_kind: 'party', p_world: 1, p_starts: await inMinutes(90) });
  for (let round = 0; round < 5; round++) await city.atomic(neighbourMeetups.run);
  const { meetups } = await anna.empire_board();
  expect(meetups.map(({ going }) => going).sort()).toEqual([4, 4, 5]);
  city.wait(1.6);
  await city.atomic(neighbourMeetups.run);
  const online = (await anna.empire_online({ p_world: 1 })).map(({ h }) => h);
  expect(online.length).toBeGreaterThanOrEqual(4);
});

test("an officer's meetups are cancelled when they leave", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const clan = await found(anna, 'OAK');
  await ben.clan_join({ p_clan: clan });
  await anna.clan_manage({ p_target: '@ben', p_action: 'promote' });
  const party = { p_kind: 'party', p_world: 1, p_starts: await inMinutes(7 * 24 * 60) };
  for (const host of [ben, anna]) await host.empire_meetup_add(party);
  expect(await newNoticesOf(city, ben)).toEqual(['🎉 @anna planned a meetup: Party at Zare Vurez.']);
  await anna.clan_manage({ p_target: '@ben', p_action: 'kick' });
  expect((await anna.empire_board()).meetups.map(({ host }) => host)).toEqual(['@anna']);
  await anna.empire_meetup_add(party);
});

test("a player's meetups end when AI players take the clan back", async () => {
  const [anna] = await traders(city, '@anna');
  const glow = await city.atomic((call) => call.one<{ id: number }>`select id from clans where tag = 'GLOW'`);
  const clan = glow?.id ?? 0;
  await anna.clan_join({ p_clan: clan });
  for (const p_target of Object.keys(await rolesIn(city, clan)))
    if (p_target !== '@anna') await anna.clan_manage({ p_target, p_action: 'kick' });
  await anna.empire_meetup_add({ p_kind: 'party', p_world: 1, p_starts: await inMinutes(60) });
  await anna.clan_leave();
  expect((await anna.empire_board()).meetups.filter(({ host }) => host === '@anna')).toEqual([]);
});

test("a clan's end calls off its meetups", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  // New players get no notices before their first rent.
  await city.atomic((call) => call.all`update players set earned = 1 where id = ${ben.id}`);
  await found(anna, 'OAK');
  await anna.empire_meetup_add({ p_kind: 'party', p_world: 1, p_starts: await inMinutes(60) });
  await ben.empire_meetup_go({ p_id: (await ben.empire_board()).meetups[0]?.id ?? 0, p_on: true });
  await anna.clan_leave();
  expect((await ben.empire_board()).meetups).toEqual([]);
  city.wait(1.1);
  const { notices } = await ben.empire_inbox();
  expect(notices.map(({ text }) => text)).toEqual([expect.stringContaining('was called off')]);
});
