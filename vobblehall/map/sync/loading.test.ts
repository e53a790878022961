import { afterEach, expect, test, vi } from 'vitest';
import type { PlotTile } from '../../../records/city.ts';
import { anna, later, openCity, plot } from './city-for-tests.ts';

const day = 86_400_000;

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const copy = (v: number, days: number) => ({
  v,
  t: Date.now() - days * day,
  items: [{ code: 'house' }],
  map: [{ x: 3, y: 4, handle: '@bob', item: 'house' }],
  dist: [],
});

test.each([
  ['six days old', copy(1, 6), [['3,4 house']]],
  ['eight days old', copy(1, 8), []],
  ['of another version', copy(2, 1), []],
  ['broken', { ...copy(1, 1), map: [null] }, []],
  ['without its map', { v: 1, t: Date.now() }, []],
])('before the server answers, the map comes from a cached copy %s', async (_, stored, shown) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const map = later<PlotTile[]>();
  const city = await openCity({ store: { 'korl-city-cache': stored }, answers: { empire_map: map.answer } });
  const loaded = city.zezoLoad();
  expect(city.drawn).toEqual(shown);
  expect(city.ZEZO.ready).toBe(false);
  map.send([plot(7, 7, 'shop')]);
  await loaded;
  expect(city.drawn.at(-1)).toEqual(['7,7 shop']);
  expect(city.ZEZO.ready).toBe(true);
  const { map: storedMap } = JSON.parse(city.kept.get('korl-city-cache') ?? '');
  expect(storedMap).toEqual([{ x: 7, y: 7, handle: '@anna', item: 'shop' }]);
});

test('the map moves to a first plot missing in the cached copy, unless the player has moved it', async () => {
  const open = (answer: unknown) =>
    openCity({
      player: '@anna',
      store: { 'korl-city-cache': copy(1, 1) },
      answers: { empire_map: answer },
    });
  const middle = () => import('../view/camera.ts').then(({ middleOfView }) => middleOfView());
  let city = await open([plot(10, 12, 'shop')]);
  await city.zezoLoad();
  expect(await middle()).toEqual({ x: 10, y: 12 });
  const map = later<PlotTile[]>();
  city = await open(map.answer);
  const loaded = city.zezoLoad();
  const { x = 0, y = 0 } = city.ZEZO.cam ?? {};
  const moved = { x: x + 500, y };
  city.ZEZO.cam = moved;
  map.send([plot(10, 12, 'shop')]);
  await loaded;
  expect(city.ZEZO.cam).toEqual(moved);
});

test("searching for the player's own land works once it has loaded", async () => {
  const city = await openCity({ player: '@anna', answers: { empire_map: [plot(10, 12, 'shop')] } });
  const button = { dataset: { z: 'me' }, onclick() {} };
  Object.assign(document, { querySelectorAll: () => [button] });
  const { install } = await import('../controls/map-tools.ts');
  install();
  const loaded = city.zezoLoad();
  button.onclick();
  await loaded;
  const { middleOfView } = await import('../view/camera.ts');
  expect(middleOfView()).toEqual({ x: 10, y: 12 });
});

test('the first visit shows the map while the board is still loading', async () => {
  const board = later<[]>();
  const city = await openCity({ answers: { empire_board: board.answer } });
  const loaded = city.zezoLoad();
  await vi.waitFor(() => expect(city.drawn).toEqual([['10,10 house']]), 10_000);
  expect(city.ZEZO.cam).not.toBeNull();
  board.send([]);
  await loaded;
});

test("a city that is too large isn't stored on the device", async () => {
  const huge = [{ ...plot(1, 1), skin: 'x'.repeat(2_500_000) }];
  const city = await openCity({ store: { 'korl-city-cache': copy(1, 1) }, answers: { empire_map: huge } });
  await city.zezoLoad();
  expect(city.kept.has('korl-city-cache')).toBe(false);
});

test('the city reloads after 25 seconds, or on demand', async () => {
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  const city = await openCity();
  const reads = () => city.calls.filter((name) => name === 'empire_map').length;
  await Promise.all([city.zezoLoad(), city.zezoLoad()]);
  expect(reads()).toBe(1);
  vi.advanceTimersByTime(10_000);
  await city.zezoLoad();
  expect(reads()).toBe(1);
  await city.zezoLoad(true);
  expect(reads()).toBe(2);
  vi.advanceTimersByTime(26_000);
  await city.zezoLoad();
  expect(reads()).toBe(3);
  expect(city.calls.filter((name) => name === 'empire_items')).toHaveLength(1);
});

test('the first news of a city only reloads it if it has changed', async () => {
  const city = await openCity();
  const { zezoLoadNews } = await import('./loading.ts');
  const { recordVersion } = await import('../../core/news/news.ts');
  const reads = () => city.calls.filter((name) => name === 'empire_board').length;
  await Promise.all([city.zezoLoad(), zezoLoadNews()]);
  expect(reads()).toBe(1);
  recordVersion('empire_map', 'older');
  await zezoLoadNews();
  expect(reads()).toBe(2);
});

test("withdrawn offers soon disappear from the player's record", async () => {
  const city = await openCity({ player: '@Anna' });
  vi.doMock('../../core/page/tabs.ts', () => ({ curTab: 'zezo', tab: { after() {} } }));
  const { install } = await import('../opening.ts');
  const { viewsChanged, recordVersion } = await import('../../core/news/news.ts');
  vi.useFakeTimers();
  await city.zezoLoad();
  install();
  city.answers.empire_me = { ...anna, loans: [] };
  recordVersion('dealings', 'older');
  viewsChanged(new Set(['dealings']));
  await vi.advanceTimersByTimeAsync(5000);
  expect(city.ZEZO.me).toMatchObject({ loans: [] });
});

test('changes while another tab is open are loaded when the player returns', async () => {
  const city = await openCity();
  vi.doMock('../../core/page/tabs.ts', () => ({ curTab: 'clans', tab: { after() {} } }));
  const { install } = await import('../opening.ts');
  const { viewsChanged } = await import('../../core/news/news.ts');
  vi.useFakeTimers();
  await city.zezoLoad();
  install();
  viewsChanged(new Set(['empire_map']));
  await vi.advanceTimersByTimeAsync(5000);
  const reads = () => city.calls.filter((name) => name === 'empire_map').length;
  expect(reads()).toBe(1);
  await city.zezoLoad();
  expect(reads()).toBe(2);
});

test.each([
  ['more', { '@anna': 9600 }, ['🏙️ +400 city coins since your last visit']],
  ['less', { '@anna': 12_500 }, ['📉 -2,500 city coins since your last visit']],
  ['the same', { '@anna': 10_000 }, []],
  ["another player's balance", { '@bob': 5 }, []],
  ['a balance without an owner', 5, []],
])('compares the balance with the last visit once: %s', async (_, balances, toasts) => {
  const city = await openCity({ player: '@Anna', store: { 'korl-city-bal': balances } });
  await city.zezoLoad();
  city.answers.empire_me = { ...anna, balance: 20_000 };
  await city.zezoLoad(true);
  expect(city.toasts).toEqual(toasts);
  expect(JSON.parse(city.kept.get('korl-city-bal') ?? '')).toMatchObject({ '@anna': 20_000 });
});

test("an error in the player's record keeps the city, and is stored", async () => {
  const city = await openCity({ player: '@anna', answers: { empire_me: new Error('JWT expired') } });
  await city.zezoLoad();
  expect(city.ZEZO).toMatchObject({ ready: true, me: null, meErr: 'JWT expired' });
});

test('the next load retries an empire that could not be read', async () => {
  const city = await openCity({ player: '@anna', answers: { empire_me: new Error('busy') } });
  await city.zezoLoad();
  city.answers.empire_me = anna;
  await city.zezoLoad();
  expect(city.ZEZO).toMatchObject({ me: anna, meErr: null });
});

test('the next load retries cars that could not be read', async () => {
  const { ZEZO, zezoLoad, answers } = await openCity({ answers: { empire_car_models: new Error('away') } });
  await zezoLoad();
  answers.empire_car_models = [{ code: 'car_mini' }];
  await zezoLoad(true);
  expect(ZEZO.carModels).toHaveLength(1);
});

test("a failed answer keeps the player's record, but a refused sign-in clears it", async () => {
  const city = await openCity({ player: '@anna' });
  await city.zezoLoad();
  city.answers.empire_me = new Error('<h1>Bad gateway</h1>');
  await city.zezoLoad(true);
  expect(city.ZEZO).toMatchObject({ me: anna, meErr: null });
  const richer = { ...anna, balance: 15_000 };
  city.answers.empire_me = richer;
  await city.zezoLoad();
  expect(city.ZEZO.me).toEqual(richer);
  city.answers.empire_me = new Error('JWT expired');
  await city.zezoLoad(true);
  expect(city.ZEZO).toMatchObject({ me: null, meErr: 'JWT expired' });
});

test('the level computed by the server replaces the one in the record', async () => {
  const city = await openCity({
    player: '@anna',
    answers: { empire_level_info: { built: '7000', level: 3, cur: 6000, next: 9000 } },
  });
  await city.zezoLoad();
  expect(city.ZEZO.me).toMatchObject({ balance: 10_000, built: 7000, level: 3, cur: 6000, next: 9000 });
});

test('without a server, the panel shows an error, and a loaded city stays', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const city = await openCity({ answers: { empire_district_map: new Error('down') } });
  await city.zezoLoad();
  expect(city.panel.text).toBe("Korl Zezo can't be reached right now. Try again in a minute.");
  city.answers.empire_district_map = [];
  await city.zezoLoad();
  city.panel.text = '';
  city.answers.empire_map = new Error('down');
  await city.zezoLoad(true);
  expect(city.ZEZO.map).toHaveProperty('10,10');
  expect(city.panel.text).toBe('');
});

test("signing out while the city loads leaves no player's record", async () => {
  const me = later<typeof anna>();
  const city = await openCity({ player: '@anna', answers: { empire_me: me.answer } });
  const { signOut } = await import('../../core/player.ts');
  const loading = city.zezoLoad();
  await vi.waitFor(() => expect(city.calls).toContain('empire_me'), 10_000);
  signOut(true);
  me.send(anna);
  await loading;
  expect(city.ZEZO.me).toBeNull();
});
