import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Call } from './define.ts';
import { openStore, type Store } from './store.ts';
import { type CityCopy, copyOfTheCity } from './testing/founded-city.ts';

let city: CityCopy;
let store: Store;
let close: () => Promise<void>;

beforeAll(async () => {
  city = await copyOfTheCity();
  const database = await city.open();
  store = openStore(database);
  close = database.close;
});
afterAll(async () => {
  await close();
  await city.remove();
});

test('a slow call gets through, however many quick ones come between', async () => {
  const count = async (call: Call, thinking: number) => {
    const known = await call.one<{ mails: number }>`select count(*) as mails from mails`;
    await pause(thinking);
    await call.all`insert into mails (at, "to", subject, text) values (${call.now}, '', ${known?.mails}, '')`;
  };
  let isDone = false;
  async function hurry() {
    while (!isDone) await store.atomic((call) => count(call, 0));
  }
  const others = Array.from({ length: 4 }, hurry);
  await store
    .atomic((call) => count(call, 50))
    .finally(() => {
      isDone = true;
    });
  await Promise.all(others);
  const wrong = await store.reading(
    (call) => call.all`select subject from mails group by subject having count(*) > 1`,
  );
  expect(wrong).toEqual([]);
});
