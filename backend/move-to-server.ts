/** Moves a city from the embedded database to a PostgreSQL server. Uploaded pictures stay in the data folder. */
import fs from 'node:fs';
import path from 'node:path';
import pg from 'pg';
import { pathsIn } from './database/data-folder.ts';
import { type Database, openEmbedded } from './database/database.ts';
import { lockFolder } from './database/lock.ts';
import { openSteps, runSql, sqlFiles } from './migrations.ts';
import { OperatorError } from './operator-error.ts';

const BATCH_SIZE = 500;

interface Table {
  name: string;
  columns: string[];
  types: string[];
}

interface ForeignKey {
  table: string;
  name: string;
  rule: string;
}

/** Copies the embedded database into an empty one, in one transaction. Only adds a marker file to the old folder. */
export async function moveToServer({ pool }: Database, databaseUrl: string, dataDir: string) {
  const { city, moving, moved } = pathsIn(dataDir);
  if (!fs.existsSync(path.join(city, 'PG_VERSION'))) return;
  const { host, database } = new pg.Client(databaseUrl);
  const place = `the database ${database} on ${host}`;
  const client = await pool.connect();
  try {
    await client.query('begin');
    await openSteps(client);
    const isEmpty = !(await client.query('select from steps limit 1')).rowCount;
    if (isEmpty) {
      if (fs.existsSync(moved))
        throw new OperatorError(
          `The city in ${city} has moved to ${fs.readFileSync(moved, 'utf8').trim()}, and ${place} is empty. Copy that database with pg_dump, or delete ${moved} to copy the city again as it was before.`,
        );
      console.log(`Copying the city to ${place}.`);
      await copyCity(client, city, dataDir);
      // Written before the commit: if the server stops in between, the next start finds out whether the move succeeded.
      fs.writeFileSync(moving, `${place}\n`);
    }
    await client.query('commit');
    if (fs.existsSync(moving)) fs.renameSync(moving, moved);
    else if (!fs.existsSync(moved))
      console.warn(`Both ${place} and the folder ${city} contain a city. Using the one in the database.`);
    if (isEmpty)
      console.log(
        `The city has moved. Its pictures stay in ${dataDir}, and the old copy in ${city} can no longer be opened.`,
      );
  } catch (error) {
    await client.query('rollback').catch(() => {});
    throw error;
  } finally {
    client.release();
  }
}

async function copyCity(client: pg.ClientBase, city: string, dataDir: string) {
  const unlock = await lockFolder(dataDir);
  const folder = await openEmbedded(city);
  const from = await folder.pool.connect();
  try {
    await from.query('begin isolation level repeatable read read only');
    await createTables(from, client, city);
    await copyRows(from, client);
    await from.query('rollback');
  } finally {
    from.release();
    await folder.close();
    unlock();
  }
}

/** Runs the migrations that the city has had. Newer ones follow at the start, as for any city. */
async function createTables(from: pg.ClientBase, to: pg.ClientBase, city: string) {
  const { rows } = await from.query<{ name: string }>("select name from steps where name like 'tables/%'");
  const files = new Map(sqlFiles('tables').map(([name, sql]) => [`tables/${name}`, sql]));
  if (!rows.length || rows.some(({ name }) => !files.has(name)))
    throw new OperatorError(
      `The city in ${city} is of another version of the game: start that version once first.`,
    );
  const existing = new Set(rows.map(({ name }) => name));
  for (const [name, sql] of files) if (existing.has(name)) await runSql(to, `${name}.sql`, sql);
}

/** Copies all rows as text, which PostgreSQL converts without loss. */
async function copyRows(from: pg.ClientBase, to: pg.ClientBase) {
  const { rows: tables } = await from.query<Table>(
    `select c.oid::regclass::text as name, array_agg(quote_ident(attname)::text order by attnum) as columns,
      array_agg(format_type(atttypid, atttypmod) order by attnum) as types
    from pg_class c join pg_attribute on attrelid = c.oid
    where relkind = 'r' and relnamespace = 'public'::regnamespace and attnum > 0 and not attisdropped
      and attgenerated = '' group by c.oid`,
  );
  const { rows: foreignKeys } = await to.query<ForeignKey>(
    `select conrelid::regclass::text as table, quote_ident(conname) as name, pg_get_constraintdef(oid) as rule
    from pg_constraint where contype = 'f' and connamespace = 'public'::regnamespace`,
  );
  for (const { table, name } of foreignKeys) await to.query(`alter table ${table} drop constraint ${name}`);
  await to.query(`truncate ${tables.map(({ name }) => name)} restart identity`);
  for (const table of tables) {
    await to.query(`alter table ${table.name} disable trigger user`);
    await copyTable(from, to, table);
    await to.query(`alter table ${table.name} enable trigger user`);
  }
  for (const { table, name, rule } of foreignKeys)
    await to.query(`alter table ${table} add constraint ${name} ${rule}`);
  const { rows: counters } = await from.query<{ name: string; last: string }>(
    `select quote_ident(sequencename) as name, last_value::text as last from pg_sequences
    where schemaname = 'public' and last_value is not null`,
  );
  for (const { name, last } of counters) await to.query('select setval($1, $2)', [name, last]);
  // The start recreates the views.
  await to.query("delete from steps where name like 'views/%'");
  await to.query('analyze');
}

async function copyTable(from: pg.ClientBase, to: pg.ClientBase, { name, columns, types }: Table) {
  const texts = columns.map((column) => `${column}::text`);
  const places = columns.map((_, index) => `c${index}`);
  const insert = `insert into ${name} (${columns}) overriding system value
    select ${places.map((place, index) => `${place}::${types[index]}`)}
    from unnest(${places.map((_, index) => `$${index + 1}::text[]`)}) as given (${places})`;
  await from.query(`declare given no scroll cursor for select ${texts} from ${name}`);
  for (;;) {
    const { rows } = await from.query<(string | null)[]>({
      text: `fetch ${BATCH_SIZE} from given`,
      rowMode: 'array',
    });
    if (!rows.length) break;
    await to.query(
      insert,
      columns.map((_, index) => rows.map((row) => row[index])),
    );
  }
  await from.query('close given');
}
