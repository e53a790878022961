import { expect, test } from 'vitest';
import { readSettings } from '../settings.ts';
import { accountDoors } from './accounts/accounts.ts';
import { tokensOf } from './accounts/tokens.ts';
import { limit } from './http/limit.ts';
import { platformSites } from './outside/platform.ts';
import { openStore } from './store.ts';
import { copyOfTheCity } from './testing/founded-city.ts';

test('whatever somebody asks without an account waits for their turn, and players go on', async () => {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  const { page, server } = readSettings({});
  const settings = { ...page, ...server };
  const tokens = tokensOf(store, 'any key');
  const doors = {
    ...accountDoors({ store, tokens, settings, post: async () => {}, newcomers: limit(10, 1), key: '' }),
    ...platformSites(store, { ...page, chainNetwork: 'local' }, ''),
  };
  const from = '203.0.113.7';
  let end = () => {};
  const busy = store.turns.take(from, () => new Promise<void>((done) => (end = done)));

  const answered: string[] = [];
  const asked = [
    ['POST /auth/v1/token', '?grant_type=refresh_token'],
    ['GET /auth/v1/verify', '?token=any'],
    ['POST /auth/v1/verify', '?token=any'],
    ['GET /trade/terminal/'],
    ['GET /rampway/'],
    ['GET /spinwell/'],
  ].map(async ([door = '', search = '']) => {
    const address = new URL(`http://city.test/${search}`);
    const visit = { method: '', address, rest: '', headers: {}, body: Buffer.alloc(0), from };
    await Promise.resolve(doors[door]?.(visit)).catch(() => {});
    answered.push(door);
  });
  for (let turn = 0; turn < 3; turn++) await store.atomic(async (call) => call.one`select 1`);
  expect(answered).toEqual([]);
  end();
  await Promise.all([busy, ...asked]);
  await database.close();
  await city.remove();
});
