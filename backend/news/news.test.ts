import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Database } from '../database/database.ts';
import { openWrites } from '../database/writes.ts';
import type { Call } from '../define.ts';
import { openStore } from '../store.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import { type Marks, openNews } from './news.ts';

let city: CityCopy;
const opened: Database[] = [];

/** A server of the city; on a PostgreSQL server, several may share it. */
async function openServer() {
  const database = await city.open();
  opened.push(database);
  const writes = openWrites(database);
  const store = openStore(database, { wrote: writes.note });
  const news = openNews(store, writes);
  return {
    store,
    async listen(...names: string[]) {
      const heard: Marks[] = [];
      await news.join({ names, hear: (marks) => heard.push(marks), end: () => {} });
      return heard;
    },
    async close() {
      await news.close();
      await writes.close();
    },
  };
}

let server: Awaited<ReturnType<typeof openServer>>;

beforeAll(async () => {
  city = await copyOfTheCity();
  server = await openServer();
});
afterAll(async () => {
  await server.close();
  for (const database of opened) await database.close();
  await city.remove();
});

const paint = (call: Call) =>
  call.all`update vehicles set skin = ${String(call.now.getTime())} where x is not null`;

test('listeners hear of the views that they follow, once what these answer has changed', async () => {
  const map = await server.listen('empire_map', 'empire_items', 'signing_key');
  expect(map).toEqual([{ empire_map: expect.any(String), empire_items: expect.any(String) }]);
  const items = await server.listen('empire_items');
  await server.store.atomic(paint);
  await expect.poll(() => map.length).toBe(2);
  expect(Object.keys(map[1] ?? {})).toEqual(['empire_map']);
  expect(map[1]?.empire_map).not.toBe(map[0]?.empire_map);
  expect(items).toHaveLength(1);
  // Whoever comes now hears the same.
  expect((await server.listen('empire_map'))[0]).toEqual(map[1]);
});

test.each<[string, (call: Call) => Promise<unknown>]>([
  [
    'a coin that changes hands',
    (call) => call.all`update players set balance = balance + 1 where balance > 0`,
  ],
  ['a neighbour who writes down the same again', (call) => call.all`update plots set item = item`],
  [
    'a word that nobody else may read',
    (call) => call.all`insert into chat_reports
    select max(chat_messages.id), min(players.id), ${call.now} from chat_messages, players`,
  ],
])('%s stays unheard', async (_, work) => {
  const heard = await server.listen('empire_map', 'empire_board', 'chat_feed', 'empire_traffic');
  await server.store.atomic(work);
  await server.store.atomic(paint);
  await expect.poll(() => heard.length).toBe(2);
  expect(Object.keys(heard[1] ?? {})).toEqual(['empire_map']);
});

test.runIf(process.env.DATABASE_SERVER)(
  'what one server writes, the listeners of another one hear',
  async () => {
    const other = await openServer();
    const heard = await other.listen('empire_map');
    // Its own connection may still be on the way.
    await expect
      .poll(async () => {
        await server.store.atomic(paint);
        return heard.length;
      })
      .toBeGreaterThan(1);
    await other.close();
  },
);
