import { beforeEach, expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { found, logo, rolesIn, rowOf, type Trader, traders } from '../../testing/clans.ts';
import { newNoticesOf } from '../../testing/notices.ts';

const city = testCity();
/** Players by role. `stranger` is in another clan, and `asker` has asked to join. */
let players: Record<string, Trader>;
let clan: number;

beforeEach(async () => {
  const names = ['leader', 'officer', 'officer2', 'member', 'member2', 'stranger', 'asker'];
  const all = await traders(city, ...names.map((name) => `@${name}`));
  players = Object.fromEntries(names.map((name, index) => [name, all[index] as Trader]));
  clan = await found(as('leader'), 'OAK');
  await found(as('stranger'), 'ELM');
  for (const name of names.slice(1, 5)) await as(name).clan_join({ p_clan: clan });
  for (const name of ['officer', 'officer2']) await manage('leader', 'promote', name);
  await as('leader').clan_update(settings);
  expect(await as('asker').clan_join({ p_clan: clan })).toBe('requested');
});

const settings = { p_name: 'Oak', p_motto: 'Slowly', p_logo: logo, p_open: false };

function as(name: string) {
  return players[name] as Trader;
}

type Action = Parameters<Trader['clan_manage']>[0]['p_action'];

function manage(by: string, p_action: Action, about: string) {
  return as(by).clan_manage({ p_target: `@${about}`, p_action });
}

test.each<[string, Action, string, string]>([
  ['member', 'promote', 'member2', 'not_leader'],
  ['officer', 'promote', 'member', 'not_leader'],
  ['officer', 'demote', 'officer2', 'not_leader'],
  ['officer', 'transfer', 'officer', 'not_leader'],
  ['member', 'kick', 'member2', 'not_leader'],
  ['officer', 'kick', 'officer2', 'bad_target'],
  ['officer', 'kick', 'leader', 'bad_target'],
  ['leader', 'kick', 'leader', 'bad_target'],
  ['leader', 'kick', 'stranger', 'bad_target'],
  ['leader', 'promote', 'officer', 'bad_target'],
  ['leader', 'demote', 'member', 'bad_target'],
  ['leader', 'transfer', 'stranger', 'bad_target'],
  ['member', 'accept', 'asker', 'not_leader'],
  ['member', 'decline', 'asker', 'not_leader'],
  ['stranger', 'accept', 'asker', 'no_request'],
  ['asker', 'accept', 'asker', 'not_in_clan'],
])('no %s can %s the %s', async (by, action, about, code) => {
  const before = await rolesIn(city, clan);
  await expect(manage(by, action, about)).rejects.toThrow(code);
  expect(await rolesIn(city, clan)).toEqual(before);
});

test('the leader hands out ranks, officers let in and remove, and the lead can be given away', async () => {
  await manage('officer', 'accept', 'asker');
  await manage('officer', 'kick', 'member');
  await manage('leader', 'demote', 'officer2');
  await manage('leader', 'transfer', 'member2');
  expect(await rolesIn(city, clan)).toMatchObject({
    '@leader': 'officer',
    '@officer': 'officer',
    '@officer2': 'member',
    '@member2': 'leader',
    '@asker': 'member',
  });
  const notices = await city.atomic(
    (call) => call.all`select handle, text from notices join players on players.id = player
    order by handle`,
  );
  expect(notices).toEqual([
    { handle: '@asker', text: '🛡️ Oak let you in' },
    { handle: '@member', text: '🚪 You are no longer a member of Oak' },
    { handle: '@member2', text: '👑 You lead Oak now' },
  ]);
});

test('leaders and officers get notices of open join requests', async () => {
  const openNotices = () =>
    city.atomic(
      (call) =>
        call.all`select handle, text from notices join players on players.id = player order by handle`,
    );
  const text = '🛡️ @asker asks to join Oak';
  expect(await openNotices()).toEqual(
    ['@leader', '@officer', '@officer2'].map((handle) => ({ handle, text })),
  );
  const elm = await city.atomic((call) => call.one<{ id: number }>`select id from clans where tag = 'ELM'`);
  await as('asker').clan_join({ p_clan: elm?.id ?? 0 });
  expect(await openNotices()).toEqual([]);
});

test('join requests end when their sender joins elsewhere or is refused', async () => {
  const elm = await city.atomic((call) => call.one<{ id: number }>`select id from clans where tag = 'ELM'`);
  await as('asker').clan_join({ p_clan: elm?.id ?? 0 });
  await expect(manage('leader', 'accept', 'asker')).rejects.toThrow('no_request');
  await as('asker').clan_leave();
  await as('asker').clan_join({ p_clan: clan });
  await manage('officer', 'decline', 'asker');
  expect(await newNoticesOf(city, as('officer2'))).toEqual([]);
  await expect(manage('leader', 'accept', 'asker')).rejects.toThrow('no_request');
  const [notice] = (await as('asker').empire_inbox()).notices;
  expect(notice?.text).toBe('🛡️ Oak has no place for you now');
});

test("removed members can't rejoin within a day, even an open clan", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const fir = await found(anna, 'FIR');
  await ben.clan_join({ p_clan: fir });
  await anna.clan_manage({ p_target: '@ben', p_action: 'kick' });
  await expect(ben.clan_join({ p_clan: fir })).rejects.toThrow('clan_said_no');
  city.wait(25);
  expect(await ben.clan_join({ p_clan: fir })).toBe('joined');
});

test('AI players never lead players, but can be removed', async () => {
  const [player] = await traders(city, '@newcomer');
  const glow = await city.atomic((call) => call.one<{ id: number }>`select id from clans where tag = 'GLOW'`);
  await player.clan_join({ p_clan: glow?.id ?? 0 });
  const [neighbour = ''] = Object.keys(await rolesIn(city, glow?.id ?? 0)).filter(
    (one) => one !== '@newcomer',
  );
  for (const p_action of ['promote', 'transfer'] as const)
    await expect(player.clan_manage({ p_target: neighbour, p_action })).rejects.toThrow('bad_target');
  await player.clan_manage({ p_target: neighbour, p_action: 'kick' });
  expect(await rolesIn(city, glow?.id ?? 0)).not.toHaveProperty(neighbour);
});

test('only the leader can change the clan, within the limits of its level', async () => {
  const change = (by: string, more = {}) => as(by).clan_update({ ...settings, ...more });
  await expect(change('officer')).rejects.toThrow('not_leader');
  await expect(change('asker')).rejects.toThrow('not_in_clan');
  await expect(change('leader', { p_logo: { ...logo, t: 'gold' } })).rejects.toThrow('logo_locked');
  await expect(change('leader', { p_name: 'the elm CLAN' })).rejects.toThrow('name_taken');
  await city.atomic((call) => call.all`update clans set level = 3 where id = ${clan}`);
  const account = await city.atomic(
    (call) => call.one<{ account: string }>`select account from players where id = ${as('leader').id}`,
  );
  const p_logo = { ...logo, t: 'gold', img: `c/${account?.account}/0123456789abcdef.webp` };
  await change('leader', { p_logo, p_name: 'OAK', p_open: true });
  expect(await rowOf(city, clan)).toMatchObject({ name: 'OAK', motto: 'Slowly', logo: p_logo, open: true });
  // The next leader can keep the picture, but can't use others from the old leader's folder.
  await manage('leader', 'transfer', 'member');
  await change('member', { p_logo });
  const other = { ...p_logo, img: `c/${account?.account}/fedcba9876543210.webp` };
  await expect(change('member', { p_logo: other })).rejects.toThrow('bad_logo');
});

test('members post on the wall, and authors and leaders can delete posts', async () => {
  const wall = () =>
    city.atomic(
      (call) => call.all<{ id: number; handle: string; body: string }>`
        select id, handle, body from page.clan_wall where clan_id = ${clan}`,
    );
  await as('member').clan_post({ p_body: ' Buy the\n dip ' });
  await as('officer').clan_post({ p_body: 'No.' });
  const [latest, first, ...before] = await wall();
  expect([first, latest]).toMatchObject([{ handle: '@member', body: 'Buy the dip' }, { body: 'No.' }]);
  await expect(as('asker').clan_post({ p_body: 'Hello' })).rejects.toThrow('not_in_clan');
  for (const p_body of [' ', 'x'.repeat(201)])
    await expect(as('member').clan_post({ p_body })).rejects.toThrow('bad_message');
  await expect(as('member').clan_post({ p_body: 'go to city.xyz' })).rejects.toThrow('note_check');
  for (const name of ['member', 'stranger'])
    await expect(as(name).clan_post_delete({ p_id: latest?.id ?? 0 })).rejects.toThrow('not_leader');
  await as('officer2').clan_post_delete({ p_id: latest?.id ?? 0 });
  await as('member').clan_post_delete({ p_id: first?.id ?? 0 });
  expect(await wall()).toEqual(before);
});
