import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Session } from '../call.ts';
import type { Database } from '../database/database.ts';
import { openWrites } from '../database/writes.ts';
import type { Call } from '../define.ts';
import { openStore } from '../store.ts';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import { type Hashes, openNews } from './news.ts';
import { openSources } from './sources.ts';

let city: CityCopy;
const opened: Database[] = [];

/** Starts a server. On a PostgreSQL server, several may share the city. */
async function openServer() {
  const database = await city.open();
  opened.push(database);
  const writes = openWrites(database);
  const store = openStore(database, { onWrite: writes.publish });
  const sources = openSources(store, database);
  const news = openNews(sources, writes);
  return {
    atomic: store.atomic,
    async listen(names: string[], session?: Session) {
      const received: Hashes[] = [];
      const follows = new Map<string, string>();
      for (const name of names) follows.set((await sources.keyOf(name, session?.id)) ?? '', name);
      follows.delete('');
      await news.join({ follows, send: (hashes) => received.push(hashes), end: () => {} });
      return received;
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

function signIn(handle: string) {
  return server.atomic(async (call) => {
    const account = await call.one<{ id: string }>`insert into accounts (kind) values ('email') returning id`;
    const player = await call.one<{ id: string }>`insert into players (handle, account)
      values (${handle}, ${account?.id}) returning id`;
    const session = await call.one<Session>`insert into sessions (account, refresh_token)
      values (${account?.id}, ${handle}) returning *`;
    return { player: player?.id, session: session as Session };
  });
}

test('listeners are notified when their views change', async () => {
  const map = await server.listen([
    'empire_map',
    'empire_items',
    'signing_key',
    'talk:plaza',
    'talk:r_lounge',
  ]);
  expect(map).toEqual([
    {
      empire_map: expect.any(String),
      empire_items: expect.any(String),
      'talk:plaza': expect.any(String),
      // Only players in a room can follow its chat.
      'talk:r_lounge': '-',
    },
  ]);
  const items = await server.listen(['empire_items']);
  await server.atomic(paint);
  await expect.poll(() => map.length).toBe(2);
  expect(Object.keys(map[1] ?? {})).toEqual(['empire_map']);
  expect(map[1]?.empire_map).not.toBe(map[0]?.empire_map);
  expect(items).toHaveLength(1);
  // New listeners get the same state.
  expect((await server.listen(['empire_map']))[0]).toEqual(map[1]);
});

test.each<[string, (call: Call) => Promise<unknown>]>([
  ['a changed balance', (call) => call.all`update players set balance = balance + 1 where balance > 0`],
  ['updates that change nothing', (call) => call.all`update plots set item = item`],
  [
    'a first report of a message',
    (call) => call.all`insert into chat_reports
      select max(chat_messages.id), min(players.id), ${call.now} from chat_messages, players`,
  ],
])("listeners aren't notified of %s", async (_, work) => {
  const received = await server.listen(['empire_map', 'empire_board', 'chat_feed']);
  await server.atomic(work);
  await server.atomic(paint);
  await expect.poll(() => received.length).toBe(2);
  expect(Object.keys(received[1] ?? {})).toEqual(['empire_map']);
});

test("only a message's sender and receiver are notified of it, on time and while signed in", async () => {
  const [anna, ben, carl] = [await signIn('@anna'), await signIn('@ben'), await signIn('@carl')];
  const write = (after = 0) =>
    server.atomic(
      (call) => call.all`insert into messages (sender, receiver, at, body)
        values (${anna.player}, ${ben.player}, ${new Date(call.now.getTime() + after)}, 'Hello')`,
    );
  const [mine, theirs, others, guests] = [
    await server.listen(['mail'], anna.session),
    await server.listen(['mail'], ben.session),
    await server.listen(['mail', 'purse', 'dealings'], carl.session),
    await server.listen(['mail', 'purse', 'dealings']),
  ];
  await write();
  await expect.poll(() => theirs.length).toBe(2);
  // The player's other device also gets a notification.
  expect(mine).toHaveLength(2);
  await write(1000);
  expect(theirs).toHaveLength(2);
  await expect.poll(() => theirs.length).toBe(3);
  await server.atomic((call) => call.all`delete from sessions where id = ${ben.session.id}`);
  await write();
  await expect.poll(() => theirs.at(-1)).toEqual({ mail: '-' });
  expect([others.length, guests.length]).toEqual([1, 0]);
});

test.each<[string, string, (call: Call, anna?: string, ben?: string) => Promise<unknown>]>([
  ['a loan that is taken back', 'dealings', (call) => call.all`update loans set status = 'cancelled'`],
  [
    'a like for a small city',
    'own_works',
    (call, anna, ben) => call.all`insert into my_city_likes values (${anna}, ${ben}, ${call.now}, true)`,
  ],
  [
    'a plot that is put up for sale',
    'dealings',
    (call, anna) => call.all`update plots set listing = offers.id from plot_listings offers
      where owner = ${anna} and seller = owner`,
  ],
  [
    'a plot that is taken off the market',
    'dealings',
    (call, anna) => call.all`update plots set listing = null where owner = ${anna}`,
  ],
])('listeners are notified of %s', async (event, name, work) => {
  const [anna, ben] = [await signIn(`@anna ${event}`), await signIn(`@ben ${event}`)];
  await server.atomic(async (call) => {
    await call.all`insert into loans (lender, borrower, amount, interest_bps, term_days)
      values (${ben.player}, ${anna.player}, 100, 0, 3)`;
    await call.all`insert into my_cities (owner, cells, version, size, base, stats, founded_at)
      values (${anna.player}, '[]', 1, 24, 0, '{}', ${call.now})`;
    const offer = await call.one<{ id: number }>`insert into plot_listings (x, y, seller, price, listed_at)
      values (1, 1, ${anna.player}, 500, ${call.now}) returning id`;
    const listing = event.includes('taken off') ? offer?.id : null;
    await call.all`insert into plots (x, y, owner, land, paid, listing) values (1, 1, ${anna.player}, 0, 0, ${listing})
      on conflict (x, y) do update set owner = excluded.owner, listing = excluded.listing`;
  });
  const received = await server.listen([name], anna.session);
  await server.atomic((call) => work(call, anna.player, ben.player));
  await expect.poll(() => received).toHaveLength(2);
});

test("an unreadable view doesn't stop notifications of others", async () => {
  const rename = (from: string, to: string) =>
    opened[0]?.pool.query(`alter view signs.${from} rename to ${to}`);
  vi.spyOn(console, 'error').mockReturnValue();
  await rename('vault', 'lost');
  const received = await server.listen(['vault', 'empire_items']);
  expect(received).toEqual([{ empire_items: expect.any(String) }]);
  await rename('lost', 'vault');
  await expect.poll(() => received[1]).toEqual({ vault: expect.any(String) });
});

test.runIf(process.env.DATABASE_SERVER)('listeners are notified of changes by another server', async () => {
  const other = await openServer();
  const received = await other.listen(['empire_map']);
  // The other server's database connection may take a while.
  await expect
    .poll(async () => {
      await server.atomic(paint);
      return received.length;
    })
    .toBeGreaterThan(1);
  await other.close();
});
