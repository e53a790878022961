import fs from 'node:fs';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type CityCopy, copyOfTheCity } from '../testing/founded-city.ts';
import { type Database, openServer } from './database.ts';
import { reportDatabase } from './unavailable.ts';

let city: CityCopy;
let database: Database;

beforeAll(async () => {
  city = await copyOfTheCity();
  database = await city.open(1);
});
afterAll(async () => {
  // Resets the outage, which later tests would inherit.
  reportDatabase();
  await database.close();
  await city.remove();
});

test('a closed connection loses its transaction and prepared statements', async () => {
  const count = { name: 'count', text: 'select count(*) from mails where subject <> $1', values: [''] };
  const client = await database.pool.connect();
  await client.query('begin');
  await client.query(`insert into mails (at, "to", subject, text) values (now(), '', 'Hello', '')`);
  expect((await client.query(count)).rows).toEqual([{ count: 1 }]);
  client.release(true);
  expect((await database.pool.query(count)).rows).toEqual([{ count: 0 }]);
});

test('a connection works after a failed statement, and for large answers', async () => {
  const divide = { name: 'divide', text: 'select 6 / $1::int as result' };
  const client = await database.pool.connect();
  await expect(client.query({ ...divide, values: [0] })).rejects.toThrow('division by zero');
  expect((await client.query({ ...divide, values: [2] })).rows).toEqual([{ result: 3 }]);
  const { rows } = await client.query(`select repeat('é', 1000000) as text`);
  expect(rows[0].text).toBe('é'.repeat(1_000_000));
  client.release();
});

test('parses numbers, except those that would lose precision', async () => {
  const { rows } = await database.pool.query(
    `select 1.50 as price, 9007199254740991 as most, 1234567890123456789::numeric as wei`,
  );
  expect(rows).toEqual([{ price: 1.5, most: Number.MAX_SAFE_INTEGER, wei: '1234567890123456789' }]);
});

test.runIf(process.env.DATABASE_SERVER)('releases the locks of a server that lost power', async () => {
  const server = openServer(city.settings.DATABASE_URL, 2, 500);
  const client = await server.pool.connect();
  await client.query('begin');
  await client.query('lock table mails');
  await database.pool.query(`insert into mails (at, "to", subject, text) values (now(), '', 'Hello', '')`);
  client.release(true);
  await server.close();
});

test.skipIf(process.env.DATABASE_SERVER)('writes work again once a full disk has room', async () => {
  const write = (subject: string) =>
    database.pool.query(`insert into mails (at, "to", subject, text) values (now(), '', '${subject}', '')`);
  await write('before');
  // Leaves PostgreSQL no WAL segment to write to, and no way to create one.
  const { rows: full } = await database.pool.query('select pg_walfile_name(pg_switch_wal()) as name');
  const log = `${city.settings.DATA_DIR}/city/pg_wal`;
  const last: string = full[0].name;
  for (const name of fs.readdirSync(log))
    if (/^\w{24}$/.test(name) && name > last) fs.rmSync(`${log}/${name}`);
  const next = `${log}/${(BigInt(`0x${last}`) + 1n).toString(16).padStart(24, '0').toUpperCase()}`;
  fs.mkdirSync(next);
  const client = await database.pool.connect();
  await expect(client.query('delete from mails')).rejects.toThrow();
  await expect(client.query('rollback')).rejects.toThrow();
  client.release(true);
  fs.rmdirSync(next);
  await expect
    .poll(
      () =>
        write('after').then(
          () => true,
          () => false,
        ),
      { timeout: 90_000 },
    )
    .toBe(true);
  const { rows } = await database.pool.query('select subject from mails order by id');
  expect(rows.map(({ subject }) => subject)).toEqual(['before', 'after']);
});

test.skipIf(process.env.DATABASE_SERVER)('a steady stream of queries lets other work run', async () => {
  let answers = 0;
  const questions = Array.from({ length: 100 }, async () => {
    await database.pool.query('select count(*) from generate_series(1, 10000)');
    answers++;
  });
  await new Promise((done) => setTimeout(done, 1));
  expect(answers).toBeLessThan(questions.length);
  await Promise.all(questions);
});
