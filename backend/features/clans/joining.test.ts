import { expect, test } from 'vitest';
import { warmPlaces } from '../../city/neighbours/clans/clan-life.ts';
import { testCity } from '../../testing/city.ts';
import { fillClan, found, logo, rolesIn, rowOf, traders } from '../../testing/clans.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { waitForMonday } from '../../testing/week.ts';

const city = testCity();

function clanNamed(tag: string) {
  return city.atomic(async (call) => {
    const clan = await call.one<{ id: number }>`select id from clans where tag = ${tag}`;
    return clan?.id ?? 0;
  });
}

test("others join a founder's clan, and leadership passes on until it is empty", async () => {
  // From Friday evening on, clans can't end before their battle is counted.
  await waitForMonday(city, 1);
  const [anna, ben, cem] = await traders(city, '@anna', '@ben', '@cem');
  const clan = await found(anna, 'OAK');
  expect(await ben.clan_join({ p_clan: clan })).toBe('joined');
  city.wait(1);
  await cem.clan_join({ p_clan: clan });
  expect(await rolesIn(city, clan)).toMatchObject({ '@anna': 'leader', '@ben': 'member', '@cem': 'member' });
  await anna.clan_leave();
  expect(await rolesIn(city, clan)).toMatchObject({ '@ben': 'leader', '@cem': 'member' });
  await ben.clan_leave();
  await expect(ben.clan_leave()).rejects.toThrow('not_in_clan');
  await cem.clan_leave();
  expect(await rowOf(city, clan)).toBeUndefined();
  await expect(anna.clan_join({ p_clan: clan })).rejects.toThrow('no_clan');
});

test('the first player leads a clan of AI players, who take over again afterwards', async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  const clan = await clanNamed('GLOW');
  const before = await rolesIn(city, clan);
  await anna.clan_join({ p_clan: clan });
  await ben.clan_join({ p_clan: clan });
  const neighbours = Object.keys(before).map((handle) => [handle, 'member']);
  expect(await rolesIn(city, clan)).toMatchObject({
    ...Object.fromEntries(neighbours),
    '@anna': 'leader',
    '@ben': 'member',
  });
  expect(await newNoticesOf(city, anna)).toEqual([expect.stringMatching(/^👑 You lead .+ now$/)]);
  expect(await newNoticesOf(city, ben)).toEqual([]);
  await anna.clan_leave();
  expect((await rolesIn(city, clan))['@ben']).toBe('leader');
  await ben.clan_leave();
  expect(Object.values(await rolesIn(city, clan)).filter((role) => role === 'leader')).toHaveLength(1);
  expect(await rowOf(city, clan)).toMatchObject({ members: 6, open: true });
});

test('if two players join at the same moment, one gets the last place', async () => {
  const [leader, ...others] = await traders(
    city,
    ...['@a0', '@a1', '@a2', '@a3', '@a4', '@a5', '@a6', '@a7', '@a8', '@a9', '@a10'],
  );
  if (!leader) throw new Error('nobody');
  const clan = await found(leader, 'OAK');
  const last = others.splice(-2);
  for (const player of others) await player.clan_join({ p_clan: clan });
  const [first, second] = await Promise.allSettled(last.map((player) => player.clan_join({ p_clan: clan })));
  expect(first).toMatchObject({ value: 'joined' });
  expect(second).toMatchObject({ reason: { code: 'clan_full' } });
  expect((await rowOf(city, clan)).members).toBe(10);
});

const folder = '0123456789abcdef0123456789abcdef0123';

test.each([
  ['bad_name', { p_name: ' a ' }],
  ['bad_name', { p_name: 'x'.repeat(25) }],
  ['note_check', { p_name: 'Free coins at a.com' }],
  ['name_taken', { p_name: 'lantern  ROW' }],
  ['name_taken', { p_name: 'L\u0430ntern R0w' }],
  ['name_taken', { p_name: 'The Admins' }],
  ['name_taken', { p_name: 'Zezo Support Team' }],
  ['bad_tag', { p_tag: 'é$A' }],
  ['bad_tag', { p_tag: 'SIXSIX' }],
  ['tag_taken', { p_tag: '$glow' }],
  ['note_check', { p_motto: 'Free airdrop for members' }],
  ['bad_logo', { p_logo: null }],
  ['bad_logo', { p_logo: { ...logo, s: 'heart' } }],
  ['bad_logo', { p_logo: { ...logo, t: 'constructor' } }],
  ['logo_locked', { p_logo: { ...logo, t: 'obsidian' } }],
  ['bad_logo', { p_logo: { ...logo, img: `c/${folder}/0123456789abcdef.png` } }],
  ['bad_logo', { p_logo: { ...logo, img: 'https://city.test/x.png' } }],
])('no clan is founded: %s', async (code, more) => {
  const [anna] = await traders(city, '@anna');
  await expect(found(anna, 'OAK', more)).rejects.toThrow(code);
});

test('only players with X found clans or join them, one at a time', async () => {
  const [ben] = await city.players('@Benn');
  const [anna] = await traders(city, '@anna');
  await expect(found(ben, 'OAK')).rejects.toThrow('x_only');
  await expect(found(city.guest, 'OAK')).rejects.toThrow('not_signed_in');
  const clan = await found(anna, 'OAK');
  await expect(ben.clan_join({ p_clan: clan })).rejects.toThrow('x_only');
  await expect(found(anna, 'ELM')).rejects.toThrow('in_clan');
  await expect(anna.clan_join({ p_clan: await clanNamed('GLOW') })).rejects.toThrow('in_clan');
});

test('AI players displaced from a clan return within the hour', async () => {
  const [anna, ben, cem, dot] = await traders(city, '@anna', '@ben', '@cem', '@dot');
  const oak = await found(anna, 'OAK');
  await fillClan(city, oak);
  await anna.clan_update({ p_name: 'Oak', p_motto: '', p_logo: logo, p_open: true });
  const before = await rolesIn(city, oak);
  for (let round = 0; round < 3; round++) {
    for (const player of [ben, cem, dot]) await player.clan_join({ p_clan: oak });
    for (const player of [ben, cem, dot]) await player.clan_leave();
  }
  expect((await rowOf(city, oak)).members).toBe(5);
  await anna.clan_update({ p_name: 'Oak', p_motto: '', p_logo: logo, p_open: false });
  city.wait(1);
  await city.atomic(warmPlaces.run);
  expect(await rolesIn(city, oak)).toEqual(before);
});

test('a clan of AI players recovers after a player has emptied it repeatedly', async () => {
  const [anna] = await traders(city, '@anna');
  const clan = await clanNamed('GLOW');
  const before = Object.keys(await rolesIn(city, clan));
  await anna.clan_join({ p_clan: clan });
  for (let round = 0; round < 12; round++) {
    // New AI players join each time.
    await anna.wars_attack({ p_district: 1 });
    const { '@anna': _, ...others } = await rolesIn(city, clan);
    for (const handle of Object.keys(others)) await anna.clan_manage({ p_target: handle, p_action: 'kick' });
    city.wait(24);
    await city.atomic(warmPlaces.run);
  }
  const places = await city.atomic(
    (call) => call.all<{ neighbour: string }>`select neighbour from made_room`,
  );
  expect(places).toHaveLength(new Set(places.map(({ neighbour }) => neighbour)).size);
  await anna.clan_leave();
  city.wait(1);
  await city.atomic(warmPlaces.run);
  const after = await rolesIn(city, clan);
  expect(Object.keys(after)).toEqual(expect.arrayContaining(before));
  expect(Object.keys(after)).toHaveLength(8);
  expect(Object.values(after).filter((role) => role === 'leader')).toHaveLength(1);
});
