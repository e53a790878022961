import { beforeEach, expect, test } from 'vitest';
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

/** Gives Anna four plots, of which only the first one is next to a street. */
beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  const plots = [
    [40, 40],
    [41, 41],
    [41, 42],
    [42, 42],
  ];
  await city.atomic(async (call) => {
    await call.insert(
      'plots',
      plots.map(([x, y]) => ({ x, y, owner: anna.id, land: 9_000, paid: 2_000 })),
    );
    await call.all`update players set earned = 100000 where account is not null`;
  });
  await enrich(city, ben, 2_000_000);
  await give(city, ben, 100_000);
});

function build(x: number, y: number, p_item: string) {
  return ben.empire_build_for({ p_x: x, p_y: y, p_item });
}

test('a friend lays a road and builds a home on it, pays for it, and is sent away again', async () => {
  await expect(build(41, 42, 'road')).rejects.toThrow('not_partner');
  const set = (p_on: boolean) => anna.empire_partner_set({ p_handle: '@ben', p_on });
  for (const p_on of [true, false]) await set(p_on);
  expect(await newNoticesOf(city, ben)).toEqual([]);
  await set(true);
  expect(await newNoticesOf(city, ben)).toEqual(['👷 @Anna lets you build on their empty plots']);
  for (const p_on of [false, true]) await set(p_on);
  expect(await newNoticesOf(city, ben)).toEqual([]);
  expect(await anna.empire_partner_list()).toEqual({ partners: ['@Ben'], of: [], near: [] });
  expect(await ben.empire_partner_list()).toEqual({ partners: [], of: ['@Anna'], near: [] });

  const { balance } = await ben.empire_me();
  await expect(build(41, 41, 'cabin')).rejects.toThrow('no_road');
  await build(41, 42, 'road');
  await build(41, 41, 'cabin');
  await expect(build(41, 41, 'tent')).rejects.toThrow('tile_built');
  expect((await ben.empire_me()).balance).toBe(balance - 4_500);
  expect(await newNoticesOf(city, anna)).toEqual(['🏗️ @Ben built on your land: Cabin']);
  const home = await city.atomic((call) => call.one`select owner, item from plots where x = 41 and y = 41`);
  expect(home).toEqual({ owner: anna.id, item: 'cabin' });
  expect(await wrongBalances(city)).toEqual([]);

  await anna.empire_partner_set({ p_handle: '@Ben', p_on: false });
  await expect(build(42, 42, 'road')).rejects.toThrow('not_partner');
});

test("building for friends respects the limits for gifts, and the first shop's plot", async () => {
  await anna.empire_partner_set({ p_handle: '@Ben', p_on: true });
  await expect(build(40, 40, 'villa')).rejects.toThrow('friend_level');
  await expect(build(40, 40, 'custom')).rejects.toThrow('bad_item');
  await build(41, 41, 'path');
  await build(41, 42, 'path');
  await build(42, 42, 'path');
  await expect(build(40, 40, 'tent')).rejects.toThrow('friend_shop_plot');
  await city.atomic((call) => call.all`update players set earned = 8500 where id = ${ben.id}`);
  await expect(build(40, 40, 'lemonade')).rejects.toThrow('gives_too_much');
});

test('players can have ten build partners, but no AI players or blocked players', async () => {
  const names = Array.from({ length: 10 }, (_, index) => `@Friend${index}`);
  await city.players(...names);
  for (const p_handle of names) await anna.empire_partner_set({ p_handle, p_on: true });
  await expect(anna.empire_partner_set({ p_handle: '@Ben', p_on: true })).rejects.toThrow('max_partners');
  await anna.empire_block({ p_handle: '@Friend3', p_on: true });
  await anna.empire_partner_set({ p_handle: '@Ben', p_on: true });
  const neighbour = await city.atomic(
    (call) => call.one<{ handle: string }>`select handle from players
      where is_neighbour and id in (select owner from plots) and handle <> ${CITY_ACCOUNT} limit 1`,
  );
  await expect(ben.empire_partner_set({ p_handle: neighbour?.handle ?? '', p_on: true })).rejects.toThrow(
    'neighbour_partner',
  );
});
