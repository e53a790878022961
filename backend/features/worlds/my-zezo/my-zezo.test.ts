import { beforeEach, expect, test } from 'vitest';
import type { MyZezoCell } from '../../../../records/my-zezo/city.ts';
import { MCCAT } from '../../../../records/my-zezo/menu.ts';
import { pieces } from '../../../content/my-zezo/buildings.ts';
import { type Caller, testCity } from '../../../testing/city.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

/** A street with homes on one side and trees on the other, from the top of the land downwards. */
function street(length: number): MyZezoCell[] {
  return Array.from({ length }, (_, y): MyZezoCell[] => [
    [5, y, 'road', 0],
    [4, y, 'ck_cottage', 2],
    [3, y, 'tree', 0],
  ]).flat();
}

/** Saves as a page does that has just read the city. */
async function build(player: Caller, c: MyZezoCell[]) {
  const { version } = await player.empire_mycity_get({ p_handle: null });
  return player.empire_mycity_save({ p_data: { c }, p_version: version });
}

test('a street with homes and trees reaches the first milestone, which is paid once', async () => {
  expect(await anna.empire_mycity_get({ p_handle: null })).toMatchObject({
    mine: true,
    size: 24,
    version: 0,
  });
  const { balance } = await anna.empire_me();
  const saved = await build(anna, street(24));
  expect(saved).toMatchObject({ version: 1, week: 0, milestones: [{ s: 100, c: 200 }] });
  expect((await build(anna, street(23))).milestones).toEqual([]);
  expect((await build(anna, street(24))).milestones).toEqual([]);
  expect((await anna.empire_me()).balance).toBe(balance + 200);
  const seen = await ben.empire_mycity_get({ p_handle: '@anna' });
  expect(seen).toMatchObject({
    handle: '@Anna',
    mine: false,
    data: { c: street(24) },
    ms_done: [100],
    n: 72,
  });
  await expect(anna.empire_mycity_get({ p_handle: '@Ben' })).rejects.toThrow('no_zezo');
});

test('a device that has not seen the last change saves nothing over it', async () => {
  const save = (c: MyZezoCell[]) => anna.empire_mycity_save({ p_data: { c }, p_version: 0 });
  await save(street(2));
  await expect(save(street(1))).rejects.toThrow('city_changed');
  expect((await anna.empire_mycity_get({ p_handle: null })).n).toBe(6);
});

test.each<[string, unknown]>([
  ['an unknown code', { c: [[0, 0, 'toString', 0]] }],
  [
    'two on one tile',
    {
      c: [
        [1, 1, 'road', 0],
        [1, 1, 'tree', 0],
      ],
    },
  ],
  ['a tile beyond the land', { c: [[24, 0, 'road', 0]] }],
  ['half a tile', { c: [[0.5, 0, 'road', 0]] }],
  ['a fifth side', { c: [[0, 0, 'villa', 4]] }],
  ['something hidden behind a tile', { c: [[0, 0, 'villa', 0, 'x']] }],
  ['no list', { c: { length: 0 } }],
  ['nothing', null],
])('no city is saved with %s', async (_, p_data) => {
  await expect(anna.empire_mycity_save({ p_data: p_data as never, p_version: 0 })).rejects.toThrow();
  expect((await anna.empire_mycity_get({ p_handle: null })).version).toBe(0);
});

test('everything on the menu but roads brings a city something', () => {
  const codes = MCCAT.flatMap(([, group]) => group.split(' '));
  expect(codes.filter((code) => !pieces.has(code))).toEqual(['road']);
});
