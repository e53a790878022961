import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { readSettings } from '../../settings.ts';
import { createNetworkLog } from '../accounts/networks.ts';
import { createTokens } from '../accounts/tokens.ts';
import { connectChain } from '../chain/chain.ts';
import type { Database } from '../database/database.ts';
import { asVisitor } from '../database/request-context.ts';
import { coins, edge, need, proc, reads, talk, text } from '../define.ts';
import type { Routes } from '../http/http.ts';
import { rateLimit } from '../http/rate-limit.ts';
import { openStore, type Store } from '../store.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import { callRoutes } from './calls.ts';
import { logPageError } from './error-reports.ts';

let city: CityCopy;
let database: Database;
let store: Store;
let routes: Routes;

/** Creates a player, and refuses long names only afterwards, to test the rollback. */
const insert_visitors = proc({ handle: text }, async (call, { handle }) => {
  const visitor = await call.one<{
    id: string;
  }>`insert into players (handle) values (${handle}) returning id`;
  await call.pay(visitor?.id ?? '', 5, 'welcome');
  need(handle.length < 10, 'too_long');
});

const tip = proc({ coins }, async (call, { coins }) => {
  need(coins < 1000, 'too_much');
  const waiter = await call.one<{ id: string }>`select id from players where handle = '#waiter'`;
  return call.pay(waiter?.id ?? '', coins, 'gift');
});

/** A player has left meanwhile, or something is broken. */
const greet = talk(
  { fault: text },
  async () => true,
  async (_call, { fault }) => {
    need(fault !== 'left', 'bad_channel');
    throw new Error(fault);
  },
);

const look = reads({}, (call) => call.one`select 1`);

const count = edge({ word: text }, async (context, { word }) => {
  const players = await context.atomic(
    (call) => call.one<{ count: number }>`select count(*) from players where handle like ${`${word}%`}`,
  );
  return { ok: true, players: players?.count };
});

/** Guests write a row, or only look. */
const note = edge(
  { word: text },
  async () => ({ ok: true }),
  ({ word }) => word !== 'look',
);

class Conflict extends Error {}

/** Rolls back the first attempt of every transaction, as PostgreSQL does after a conflict. */
function withConflicts(store: Store): Store {
  return {
    ...store,
    atomic: (work, ...rest) =>
      store.atomic(
        async (call) => {
          const first = call.savepoint(async () => {
            await work(call);
            throw new Conflict();
          });
          await first.catch((error) => {
            if (!(error instanceof Conflict)) throw error;
          });
          return work(call);
        },
        ...rest,
      ),
  };
}

beforeAll(async () => {
  city = await copyOfTheCity();
  database = await city.open();
  store = openStore(database);
  const functions = { 'zezo-count': count, 'zezo-note': note, 'page-failed': logPageError };
  const { page, server } = readSettings({});
  routes = callRoutes({
    store: withConflicts(store),
    tokens: createTokens(store, 'any key'),
    networks: createNetworkLog(store, 'any key'),
    settings: { ...page, ...server },
    chain: {
      ...connectChain({ ...page, chainRpc: 'http://chain.test' }, server),
      processTransaction: async () => 'pending',
      catchUp: async () => {},
    },
    newcomers: rateLimit(10, 1),
    procedures: { insert_visitors, tip, greet, look },
    functions,
    playerWrites: 3,
  });
});
afterAll(async () => {
  await database.close();
  await city.remove();
});

function visit(route: string, rest: string, body: object, from = '', headers: object = {}) {
  const address = new URL('http://city.test');
  return routes[route]?.({
    method: 'POST',
    address,
    rest,
    headers: { ...headers },
    body: Buffer.from(JSON.stringify(body)),
    from,
  });
}

/** Returns the access tokens of two new accounts. */
async function signInTwo() {
  const accounts = await store.atomic(
    (call) => call.all<{ id: string }>`insert into accounts (kind) values ('x'), ('x') returning id`,
  );
  return Promise.all(
    accounts.map(async ({ id }) => (await createTokens(store, 'any key').start(id)).access_token),
  );
}

test('calls procedures for rows and functions, and refuses invalid rows', async () => {
  expect(await visit('POST /rest/v1/*', 'visitors', { handle: '#short' })).toEqual({ status: 201 });
  await expect(visit('POST /rest/v1/*', 'visitors', { handle: '#much too long' })).rejects.toThrow(
    'too_long',
  );
  const answer = await visit('POST /functions/v1/*', 'zezo-count', { word: '#' });
  expect(JSON.parse(String(answer?.body))).toEqual({ ok: true, players: 1 });
});

test('a repeated request with the same id runs once, and gets the same answer', async () => {
  await visit('POST /rest/v1/*', 'visitors', { handle: '#waiter' });
  const tip = (coins: number, id?: string, route = 'PUT') =>
    visit(`${route} /rest/v1/rpc/*`, 'tip', { coins }, '', id ? { prefer: `once=${id}` } : {});
  const first = await tip(10, 'a', 'POST');
  expect(first?.body).toBe('15');
  const headers = { ...first?.headers, 'x-now': expect.any(String) };
  expect(await tip(10, 'a')).toEqual({ ...first, headers });
  const both = await Promise.all([tip(20, 'b', 'POST'), tip(20, 'b')]);
  expect(both.map((answer) => answer?.body)).toEqual(['35', '35']);
  // Pages of the previous version send no id.
  await tip(1, undefined, 'POST');
  expect((await tip(1, undefined, 'POST'))?.body).toBe('37');
  // Refused calls store no answer, and an id is only valid for one action.
  await expect(tip(1000, 'c', 'POST')).rejects.toThrow('too_much');
  await expect(tip(1000, 'a')).rejects.toThrow('too_much');
});

test('limits the rows that guests write per hour, but not their reads', async () => {
  const ask = (word: string) => visit('POST /functions/v1/*', 'zezo-note', { word }, 'a school');
  for (let turn = 0; turn < 1000; turn++) await ask('hello');
  await expect(ask('hello')).rejects.toThrow('over the rate limit');
  await ask('look');
});

test("limits a player's writes per hour, but not their reads", async () => {
  const account = await store.atomic(
    (call) => call.one<{ id: string }>`insert into accounts (kind) values ('x') returning id`,
  );
  const { access_token } = await createTokens(store, 'any key').start(account?.id ?? '');
  const ask = (name: string) =>
    visit('POST /rest/v1/rpc/*', name, { coins: 1 }, '', { authorization: `Bearer ${access_token}` });
  const first = Number((await ask('tip'))?.body);
  for (const _ of [2, 3]) await ask('tip');
  await expect(ask('tip')).rejects.toThrow('over the rate limit');
  await ask('look');
  // Refused calls are rolled back.
  expect(Number((await visit('POST /rest/v1/rpc/*', 'tip', { coins: 1 }))?.body)).toBe(first + 3);
});

test('logs errors in follow-ups, but no refusals', async () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  for (const fault of ['left', 'broken']) await visit('POST /rest/v1/rpc/*', 'greet', { fault });
  await expect.poll(() => logged.mock.calls.join()).toContain('broken');
  expect(logged).toHaveBeenCalledOnce();
});

test("a player's many error reports don't silence another player's", async () => {
  const logged = vi.spyOn(console, 'warn').mockReturnValue();
  const [noisy = '', other = ''] = await signInTwo();
  const report = (token: string, failure: string) =>
    visit('POST /functions/v1/*', 'page-failed', { failure }, 'home', { authorization: `Bearer ${token}` });
  for (let line = 0; line < 10; line++) await report(noisy, `nonsense ${line}`);
  await expect(report(noisy, 'more nonsense')).rejects.toThrow('over the rate limit');
  await report(other, 'map: no canvas');
  expect(logged).toHaveBeenLastCalledWith("In a player's page: map: no canvas");
});

test("many concurrent requests of one player don't delay others", async () => {
  const [greedy = '', other = ''] = await signInTwo();
  let answers = 0;
  async function ask(token: string) {
    const headers = { authorization: `Bearer ${token}` };
    await asVisitor({ network: token, account: token }, () =>
      visit('POST /rest/v1/rpc/*', 'look', {}, token, headers),
    );
    answers++;
  }
  // Verifying a token for the first time takes a while.
  await Promise.all([greedy, other].map(ask));
  answers = 0;
  const requests = Array.from({ length: 500 }, () => ask(greedy));
  await ask(other);
  expect(answers).toBeLessThan(400);
  await Promise.all(requests);

  const more = Array.from({ length: 500 }, () => ask(greedy));
  await Promise.race(more);
  answers = 0;
  const headers = { authorization: `Bearer ${greedy}` };
  await visit('POST /functions/v1/*', 'zezo-count', { word: '#' }, greedy, headers);
  expect(answers, 'others trade at the exchange that this player has woken').toBeLessThan(400);
  await Promise.all(more);
});
