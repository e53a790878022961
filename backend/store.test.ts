import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Database } from './database/database.ts';
import { type Call, together } from './define.ts';
import { openStore, type Store } from './store.ts';
import { type CityCopy, copyOfTheCity } from './testing/founded-city.ts';

let city: CityCopy;
let store: Store;
let database: Database;
let close: () => Promise<void>;

beforeAll(async () => {
  city = await copyOfTheCity();
  database = await city.open();
  store = openStore(database);
  close = database.close;
});
afterAll(async () => {
  await close();
  await city.remove();
});

test('a slow transaction succeeds despite many quick conflicting ones', async () => {
  const count = async (call: Call, thinking: number) => {
    const counted = await call.one<{ mails: number }>`select count(*) as mails from mails`;
    await pause(thinking);
    await call.all`insert into mails (at, "to", subject, text) values (${call.now}, '', ${counted?.mails}, '')`;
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

test('concurrent queries wait for each other before one throws', async () => {
  let isThrough = false;
  const answer = store.reading((call) => {
    const others = async () => {
      for (let turn = 0; turn < 5; turn++) await call.one`select ${turn}::int`.catch(() => {});
      isThrough = true;
    };
    return together([together([call.one`select 1 / 0`, others()]), call.one`select 1`]);
  });
  await expect(answer).rejects.toThrow('division by zero');
  expect(isThrough).toBe(true);
});

test("a repeated statement doesn't hide the first error", async () => {
  const answer = store.atomic((call) => {
    const twice = () => call.one`select 1 as twice`;
    return together([
      call.one`select 1`,
      together([together([call.one`select 1 / 0`, twice(), twice()])]),
      call.one`select 2`,
    ]);
  });
  await expect(answer).rejects.toThrow('division by zero');
});

test('calls and views survive a migration by another server', async () => {
  const readMails = (call: Call) => call.all`select * from mails where false`;
  const read = () => store.view('empire_items', new URLSearchParams('select=code&limit=1'));
  const all = () =>
    Promise.all([store.reading(readMails), store.atomic(readMails), store.reading(readMails), read()]);
  await all();
  await database.pool.query('alter table mails add column stamp int');
  expect((await all()).slice(0, 3)).toEqual([[], [], []]);
});

/** Transactions that wait for a lock. */
async function waiting() {
  const { rowCount } = await database.pool.query(`select from pg_stat_activity
    where datname = current_database() and wait_event_type = 'Lock'`);
  return rowCount;
}

test.runIf(process.env.DATABASE_SERVER)(
  'a migration and a concurrent read of its tables both succeed',
  async () => {
    await database.pool.query(`alter table payment_holds drop column minutes;
      delete from steps where name = 'tables/202-turns-to-pay'`);
    let begun: Promise<void> | undefined;
    await store.reading(async (call) => {
      await call.all`select from payment_holds`;
      if (!begun) {
        begun = store.migrate();
        await expect.poll(waiting).toBeGreaterThan(0);
      }
      // Both transactions now wait for each other, so PostgreSQL ends one.
      await call.all`select from page.empire_map limit 1`;
    });
    await begun;
  },
);

test.runIf(process.env.DATABASE_SERVER)(
  'a view asks pages to try again while a migration changes it',
  async () => {
    const readItems = () => store.view('empire_items', new URLSearchParams('select=code&limit=2'));
    const upgrade = await database.pool.connect();
    await upgrade.query('begin; lock table items');
    await expect(readItems()).rejects.toMatchObject({ code: 'try_again', status: 503 });
    await upgrade.query('rollback');
    upgrade.release();
    expect(String(await readItems())).toContain('code');
  },
);

test.runIf(process.env.DATABASE_SERVER)(
  'two players who write to each other at the same moment cause no deadlock',
  async () => {
    const { rows } = await database.pool.query('select id from players order by id limit 2');
    const [one, other] = rows.map(({ id }) => id);
    const write = (sender: string, receiver: string) =>
      store.atomic(
        (call) => call.all`insert into messages (sender, receiver, at, body)
          values (${sender}, ${receiver}, ${call.now}, 'Hello')`,
      );
    await write(one, other);
    const busy = await database.pool.connect();
    await busy.query('begin');
    const keep = 'select from chats where player = $1 for update nowait';
    await busy.query(keep, [one]);
    const letter = write(other, one);
    await expect.poll(waiting).toBe(1);
    await busy.query(keep, [other]);
    await busy.query('commit');
    busy.release();
    await letter;
  },
);

test('after a lost connection, tells whether the transaction may have been committed', async () => {
  const disconnected = new Error('Connection terminated unexpectedly');
  /** A database whose connection breaks at a statement. */
  function leavingAt(last: string) {
    async function connect() {
      if (last === 'connect') throw Object.assign(new Error('no server'), { code: 'ECONNREFUSED' });
      const client = await database.pool.connect();
      const query = (asked: string | object) =>
        asked === last ? Promise.reject(disconnected) : client.query(asked as string);
      return { query, release: () => client.release(true) };
    }
    return openStore({
      ...database,
      pool: { connect, query: database.pool.query.bind(database.pool) } as unknown as Database['pool'],
    });
  }
  const write = (call: Call) => call.one`select 1 as one`;
  const begin = 'begin isolation level serializable';
  for (const [last, mayBeDone] of [
    ['connect', false],
    [begin, false],
    ['commit', true],
  ] as const)
    await expect(leavingAt(last).atomic(write), last).rejects.toMatchObject({ mayBeDone });
  await expect(leavingAt('commit').reading(write)).rejects.toMatchObject({ mayBeDone: false });
});

test('reads the list of views again after a failure', async () => {
  const back = {
    query: database.pool.query.bind(database.pool),
    connect: database.pool.connect.bind(database.pool),
  };
  const pool = { query: () => Promise.reject(new Error('Connection terminated unexpectedly')) };
  const { queue } = database;
  const returning = openStore({ pool: pool as unknown as Database['pool'], queue, close });
  const readItems = () => returning.view('empire_items', new URLSearchParams('select=code&limit=1'));
  await expect(readItems()).rejects.toMatchObject({ mayBeDone: false });
  Object.assign(pool, back);
  expect(String(await readItems())).toContain('code');
});
