import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { CITY_ACCOUNT } from '../../records/city.ts';
import type { Database } from '../database/database.ts';
import { openStore } from '../store.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';

let city: CityCopy;
let database: Database;

beforeAll(async () => {
  city = await copyOfTheCity();
  database = await city.open();
});
afterAll(async () => {
  await database.close();
  await city.remove();
});

async function read(view: string, query: string) {
  return JSON.parse(String(await openStore(database).view(view, new URLSearchParams(query))));
}

test('the page can read the whole city', async () => {
  const map = await read('empire_map', 'select=*');
  const own = map.filter(({ handle }: { handle: string }) => handle === CITY_ACCOUNT);
  expect(own).toContainEqual(expect.objectContaining({ x: 38, y: 30, item: 'citybank' }));
  expect(own.filter(({ item }: { item: string }) => item === 'cb_part')).toHaveLength(8);

  const [richest, next] = await read('empire_board', 'select=*&order=value.desc&limit=200');
  expect(richest.value).toBeGreaterThan(next.value);
  const onMap = map.find(({ handle }: { handle: string }) => handle === richest.handle);
  expect(onMap).toMatchObject({ level: richest.level, clan: richest.clan, debt: false });

  const [district] = await read('empire_district_map', 'select=*');
  expect(district).toEqual({
    block: expect.any(Number),
    hq_level: expect.any(Number),
    hq: expect.any(Number),
    tag: expect.any(String),
    name: expect.any(String),
  });
  const [road, path] = await read('empire_items', 'select=*&order=sort');
  expect([road.code, path.code]).toEqual(['road', 'path']);
  const models = await read('empire_car_models', 'select=*&order=sort');
  const traffic = await read('empire_traffic', 'select=*');
  const codes = models.map(({ code }: { code: string }) => code);
  expect(
    traffic.filter(({ model, x }: { model: string; x: number }) => !codes.includes(model) || x === null),
  ).toEqual([]);
});

test('the map is read again only when something on it has changed', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const store = openStore(database);
  const map = () => store.view('empire_map', new URLSearchParams('select=x&limit=1'));
  const first = await map();
  await store.atomic((call) => call.all`insert into jobs values ('test', ${call.now})`);
  expect(await map()).toBe(first);
  await store.atomic((call) => call.all`update vehicles set skin = 'gold' where x = 1`);
  expect(await map()).not.toBe(first);
  vi.useRealTimers();
});
