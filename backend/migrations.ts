import fs from 'node:fs';
import type pg from 'pg';
import { createCall, hashed } from './call.ts';
import type { Seed } from './define.ts';
import { rules } from './rules.ts';
import { seeds } from './seeds.ts';

/** A migration, seed or version of the views that a city has run. Migrations also store a hash of their file. */
interface Step {
  name: string;
  content: string | null;
}

/** The SQL files of a folder by name. The path is the same from the source and from the bundle. */
export function sqlFiles(folder: string) {
  const at = new URL(`../backend/${folder}/`, import.meta.url);
  const files = fs.readdirSync(at).filter((file) => file.endsWith('.sql'));
  return files.sort().map((file) => [file.slice(0, -4), fs.readFileSync(new URL(file, at), 'utf8')] as const);
}

/** Creates the table of applied steps. The lock makes servers that start together migrate one by one. */
export async function openSteps(client: pg.ClientBase) {
  await client.query('select pg_advisory_xact_lock(2)');
  await client.query(
    'create table if not exists steps (name text primary key, done_at timestamptz not null)',
  );
  await client.query('alter table steps add column if not exists content text');
}

/** Whether an existing city has pending migrations. */
export async function needsMigration(pool: pg.Pool) {
  const { rows } = await pool.query<{ isKnown: boolean }>(
    `select to_regclass('steps') is not null as "isKnown"`,
  );
  if (!rows[0]?.isKnown) return false;
  const steps = await pool.query<Step>("select name from steps where name like 'tables/%'");
  const done = new Set(steps.rows.map(({ name }) => name));
  return done.size > 0 && sqlFiles('tables').some(([name]) => !done.has(`tables/${name}`));
}

/** Runs pending migrations and seeds, and updates the views, in an open transaction. Returns whether tables changed. */
export async function migrate(client: pg.ClientBase, now: Date) {
  await openSteps(client);
  const { rows: steps } = await client.query<Step>('select name, content from steps');
  const done = new Set(steps.map(({ name }) => name));
  const recordStep = (name: string) => client.query('insert into steps values ($1, $2)', [name, now]);

  const allTables = sqlFiles('tables');
  const tables = allTables.filter(([name]) => !done.has(`tables/${name}`));
  const views = new Map(sqlFiles('views'));
  const signs = new Map(sqlFiles('signs'));
  const mark = `views/${hashed(JSON.stringify([...views, ...signs])).slice(0, 12)}`;
  if (tables.length || !done.has(mark)) {
    await client.query('drop schema if exists page, signs cascade');
    if (tables.length) await lockAllTables(client);
    for (const [name, sql] of tables) {
      await runSql(client, `tables/${name}.sql`, sql);
      await recordStep(`tables/${name}`);
    }
    await client.query('create schema page');
    await createViews(client, views);
    await client.query('create schema signs');
    for (const [name, sql] of signs)
      await runSql(client, `signs/${name}.sql`, `create view signs."${name}" as ${sql}`);
    await client.query("delete from steps where name like 'views/%'");
    await recordStep(mark);
  }

  await warnOfOtherVersions(client, allTables, steps);

  for (const [name, seed] of Object.entries<Seed>(seeds)) {
    const isDone = done.has(`seeds/${name}`);
    if (isDone && !seed.again) continue;
    await seed.run(createCall(client, undefined, now, { rules }));
    if (!isDone) await recordStep(`seeds/${name}`);
  }
  return tables.length > 0;
}

/**
 * Locks all tables before the first change, as older servers are still running. Starts with `players`, which calls read
 * first: new ones wait there without holding locks, which avoids deadlocks.
 */
async function lockAllTables(client: pg.ClientBase) {
  await client.query(`do $$ begin
    execute (select 'lock table ' || string_agg(oid::regclass::text, ', ' order by relname <> 'players', oid) from pg_class
      where relkind = 'r' and relnamespace = 'public'::regnamespace);
  end $$`);
}

/** Warns about migrations that were edited after they ran, and about a database that a newer version has migrated. */
async function warnOfOtherVersions(
  client: pg.ClientBase,
  tables: ReturnType<typeof sqlFiles>,
  steps: readonly Step[],
) {
  const names = new Set(tables.map(([name]) => `tables/${name}`));
  const later = steps.find(({ name }) => name.startsWith('tables/') && !names.has(name));
  if (later)
    console.warn(
      `A newer version has migrated this database (${later.name}). Start that version, or restore an older backup.`,
    );
  const hashes = new Map(steps.map(({ name, content }) => [name, content]));
  for (const [name, sql] of tables) {
    const content = hashed(sql.replace(/--.*|\s+/g, ' ').replace(/ +/g, ' ')).slice(0, 12);
    const before = hashes.get(`tables/${name}`);
    if (!before)
      await client.query('update steps set content = $1 where name = $2', [content, `tables/${name}`]);
    else if (before !== content)
      console.warn(
        `backend/tables/${name}.sql was edited after this database ran it. Put the change into a new migration.`,
      );
  }
}

/** Runs an SQL file, and names it in errors. Keeps the error's code, which decides on retries. */
export async function runSql(client: pg.ClientBase, file: string, sql: string) {
  try {
    await client.query(sql);
  } catch (error) {
    const { code, message } = error as pg.DatabaseError;
    throw Object.assign(new Error(`backend/${file}: ${message}`), { code });
  }
}

/** Creates views in the order in which they use each other, as `page.NAME`. */
async function createViews(client: pg.ClientBase, views: Map<string, string>) {
  const waiting = new Map(views);
  async function create(name: string, sql: string) {
    waiting.delete(name);
    for (const [other, otherSql] of waiting) {
      if (new RegExp(`\\bpage\\.${other}\\b`).test(sql)) await create(other, otherSql);
    }
    await runSql(client, `views/${name}.sql`, `create view page."${name}" as ${sql}`);
  }
  for (const [name, sql] of waiting) await create(name, sql);
}
