import { beforeEach, expect, test } from 'vitest';
import type { MyZezoCell } from '../../../../records/worlds/my-zezo/city.ts';
import { MCCAT } from '../../../../records/worlds/my-zezo/menu.ts';
import { pieces } from '../../../content/my-zezo/buildings.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { shareHome } from '../../../testing/homes.ts';
import { wrongBalances } from '../../../testing/land.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { endWeeks } from '../../../week-end.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

/** A street with homes on one side and trees on the other, starting at the top edge. */
function street(length: number): MyZezoCell[] {
  return Array.from({ length }, (_, y): MyZezoCell[] => [
    [5, y, 'road', 0],
    [4, y, 'ck_cottage', 2],
    [3, y, 'tree', 0],
  ]).flat();
}

/** Saves a city like a page that has just read it. */
async function build(player: Caller, c: MyZezoCell[]) {
  const { version } = await player.empire_mycity_get({ p_handle: null });
  return player.empire_mycity_save({ p_data: { c }, p_version: version, p_save: '' });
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
  const visited = await ben.empire_mycity_get({ p_handle: '@anna' });
  expect(visited).toMatchObject({
    handle: '@Anna',
    mine: false,
    data: { c: street(24) },
    ms_done: [100],
    n: 72,
  });
  await expect(anna.empire_mycity_get({ p_handle: '@Ben' })).rejects.toThrow('no_zezo');
});

test("a device with an outdated city can't overwrite newer changes", async () => {
  const save = (c: MyZezoCell[]) => anna.empire_mycity_save({ p_data: { c }, p_version: 0, p_save: '' });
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
])('refuses a city with %s', async (_, p_data) => {
  await expect(
    anna.empire_mycity_save({ p_data: p_data as never, p_version: 0, p_save: '' }),
  ).rejects.toThrow();
  expect((await anna.empire_mycity_get({ p_handle: null })).version).toBe(0);
});

test('everything on the menu but roads counts for the score', () => {
  const codes = MCCAT.flatMap(([, group]) => group.split(' '));
  expect(codes.filter((code) => !pieces.has(code))).toEqual(['road']);
});

const own = { p_handle: null };
const at = (p_handle: string) => ({ p_handle });

/** Lets days pass on which these players play, each on their own device. */
async function play(players: Caller[], days: number) {
  for (let day = 0; day < days; day++) {
    city.wait(24);
    for (const player of players) await player.empire_ping({ p_world: 0 });
  }
}

test('tax can be collected once a day, with a notice when it is ready', async () => {
  await expect(anna.empire_mycity_tax()).rejects.toThrow('build_first');
  const saved = await build(anna, street(24));
  const { tax, tax_ready } = await anna.empire_mycity_get(own);
  expect([tax > 0, tax_ready]).toEqual([true, true]);
  expect(saved).toMatchObject({ tax, tax_ready });
  const { balance } = await anna.empire_me();
  const paid = await anna.empire_mycity_tax();
  expect(paid.coins).toBe(tax);
  expect((await anna.empire_me()).balance).toBe(balance + tax);
  await expect(anna.empire_mycity_tax()).rejects.toThrow('tax_wait');
  expect(await anna.empire_mycity_get(own)).toMatchObject({ tax_ready: false, tax_next: paid.next });
  const waiting = () =>
    city.atomic(
      (call) => call.all`select about from notices
    where player = ${anna.id} and about = 'zezo tax' and not told and at <= ${call.now}`,
    );
  expect(await waiting()).toEqual([]);
  city.wait(24);
  expect(await waiting()).toHaveLength(1);
  expect((await anna.empire_mycity_get(own)).tax_ready).toBe(true);
});

test('land grows by the score, step by step', async () => {
  await build(anna, street(24));
  await expect(anna.empire_mycity_expand()).rejects.toThrow('need_score');
  await city.atomic((call) => call.all`update my_cities set base = 1200 where owner = ${anna.id}`);
  expect(await anna.empire_mycity_expand()).toEqual({ size: 28 });
  await expect(anna.empire_mycity_expand()).rejects.toThrow('need_score');
  await city.atomic((call) => call.all`update my_cities set size = 40, base = 9999 where owner = ${anna.id}`);
  await expect(anna.empire_mycity_expand()).rejects.toThrow('max_size');
});

test('likes of real people raise the score, but those of newcomers only after they have played', async () => {
  const [cem, spare] = await city.players('@Cem', '@Spare');
  await shareHome(city, [anna, spare]);
  await play([anna, ben], 8);
  await build(anna, street(10));
  const { score } = await anna.empire_mycity_get(own);
  const { views } = await ben.empire_mycity_get(at('@Anna'));
  await ben.empire_mycity_visit(at('@Anna'));
  expect(await ben.empire_mycity_like(at('@Anna'))).toEqual({ likes: 1 });
  await expect(ben.empire_mycity_like(at('@Anna'))).rejects.toThrow('already_liked');
  await expect(anna.empire_mycity_like(at('@anna'))).rejects.toThrow('self_like');
  for (const player of [cem, spare]) await player.empire_mycity_like(at('@Anna'));
  expect(await ben.empire_mycity_get(at('@Anna'))).toMatchObject({
    score: score + 20,
    likes: 3,
    liked: true,
    views: views + 1,
  });
  await endWeeks(city);
  await play([cem, spare], 8);
  await waitForMonday(city);
  await endWeeks(city);
  expect((await anna.empire_mycity_get(own)).score).toBe(score + 40);
});

test('the race rewards growth, but not rebuilding what was torn down', async () => {
  const [cem, newcomer] = await city.players('@Cem', '@New');
  const players = [anna, ben, cem];
  const race = () => anna.empire_mycity_board();
  await play(players, 3);
  // Buildings of the first days don't count as growth.
  await build(cem, street(20));
  for (const player of [anna, ben]) await build(player, street(2));
  expect((await race()).counts_from).toEqual(expect.any(String));
  await waitForMonday(city);
  await endWeeks(city);
  await play(players, 4);
  expect(await race()).toMatchObject({ now: [], counts_from: null });
  await build(anna, street(12));
  await build(ben, street(10));
  await build(cem, street(1));
  await build(newcomer, street(24));
  await play(players, 1);
  const balances = async () => Promise.all(players.map(async (player) => (await player.empire_me()).balance));
  const before = await balances();
  await waitForMonday(city);
  await endWeeks(city);
  const after = await balances();
  expect(after.map((balance, index) => balance - (before[index] ?? 0))).toEqual([15_000, 9_000, 0]);
  expect(await race()).toMatchObject({
    now: [],
    last: [
      { rank: 1, handle: '@Anna' },
      { rank: 2, handle: '@Ben' },
    ],
  });
  expect((await ben.empire_mycity_get(at('@Anna'))).badges).toContain('Zezo star');

  await build(anna, street(1));
  await build(anna, street(12));
  await build(cem, street(20));
  await build(ben, street(11));
  expect((await race()).now.map(({ handle }) => handle)).toEqual(['@Ben']);
  await waitForMonday(city);
  await endWeeks(city);
  expect((await race()).last).toMatchObject([{ handle: '@Ben', prize: 15_000 }]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('AI players have small cities from the first day on, but win nothing', async () => {
  const cities = await anna.empire_mycity_list();
  expect(cities).toHaveLength(4);
  for (const { handle, score } of cities) {
    const visited = await anna.empire_mycity_get(at(handle));
    expect([visited.score, score > 100, visited.tax]).toEqual([score, true, 0]);
  }
});
