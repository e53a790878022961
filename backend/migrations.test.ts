import { PGlite } from '@electric-sql/pglite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { sqlFiles } from './migrations.ts';
import { schemaOf } from './testing/schema.ts';

/** Earlier migrations need real data in other tables. When a new one does, too, set this to the one after it. */
const FIRST = '193';

/** A value for a required column: the first that its checks name, or any of its type. */
const VALUE = `coalesce(
  (select substring(pg_get_constraintdef(oid) from 'ARRAY\\[([^],]+)') from pg_constraint
    where contype = 'c' and conrelid = attrelid and attnum = any(conkey) limit 1),
  case when typcategory = 'N' then '1' when typcategory = 'D' then 'now()' when typcategory = 'B' then 'false'
    when typcategory = 'A' or typname like 'json%' then '''{}''' else '''x''' end)`;

const EMPTY = `select attrelid::regclass::text as name,
    string_agg(quote_ident(attname), ', ' order by attnum) as columns, string_agg(${VALUE}, ', ' order by attnum) as values
  from pg_attribute join pg_class on pg_class.oid = attrelid join pg_type on pg_type.oid = atttypid
  where relkind = 'r' and relnamespace = 'public'::regnamespace and attnum > 0 and attnotnull and not atthasdef
    and attidentity = '' group by attrelid`;

/** Inserts a row into each empty table, except where its checks ask for more than the right types. */
async function fill(database: PGlite) {
  const { rows } = await database.query<{ name: string; columns: string; values: string }>(EMPTY);
  for (const { name, columns, values } of rows)
    await database
      .exec(`insert into ${name} (${columns}) select ${values} where not exists (select from ${name})`)
      .catch(() => {});
}

const wrong: string[] = [];
let database: PGlite;

beforeAll(async () => {
  database = await PGlite.create();
  // Turns off foreign keys.
  await database.exec('set session_replication_role = replica');
  for (const [name, sql] of sqlFiles('tables')) {
    if (name >= FIRST) await fill(database);
    await database.exec(sql).catch(({ message }) => wrong.push(`backend/tables/${name}.sql: ${message}`));
  }
});

afterAll(() => database.close());

test('migrations run on a database with data', async () => {
  const { rows } = await database.query('select from players');
  expect(wrong).toEqual([]);
  expect(rows, 'the tables contain data').not.toEqual([]);
});

test('schema.sql is up to date: run this test with -u to update it', async () => {
  const about =
    '-- All tables, indexes and functions, to read. To change them, add a migration to `tables/`.';
  await expect(`${about}\n\n${await schemaOf(database)}\n`).toMatchFileSnapshot('schema.sql');
});
