/** Provides tests with copies of a newly founded city, as founding one takes long. */
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import pg from 'pg';
import type { TestProject } from 'vitest/node';
import { type Database, openEmbedded, openServer } from '../database/database.ts';

/** Changes whenever a new city might turn out differently. */
async function version() {
  const { build } = await import('esbuild');
  const hash = createHash('sha256').update(process.env.TEST_TIME ?? '');
  const { outputFiles } = await build({
    entryPoints: ['backend/migrations.ts'],
    bundle: true,
    write: false,
    platform: 'node',
    format: 'esm',
    packages: 'external',
  });
  for (const { contents } of outputFiles) hash.update(contents);
  hash.update(fs.readFileSync('backend/testing/founded-city.ts'));
  for (const folder of ['backend/tables', 'backend/views', 'backend/signs'])
    for (const file of fs.readdirSync(folder).sort())
      hash.update(file).update(fs.readFileSync(`${folder}/${file}`));
  return hash.digest('hex').slice(0, 12);
}

/** Seconds. Less frequent jobs are paused, as they would run in the middle of tests that take over a minute. */
const MAX_JOB_INTERVAL = 300;

/** Imports the server only now, since most tests find a founded city. */
async function found(database: Database) {
  const { openStore } = await import('../store.ts');
  const store = openStore(database);
  await store.migrate();
  const jobs = Object.entries(await import('../jobs.ts'));
  const rare = jobs.filter(([, { seconds }]) => seconds > MAX_JOB_INTERVAL);
  const never = rare.map(([name]) => ({ name, done_at: 'infinity' }));
  await store.atomic((call) => call.insert('jobs', never));
  await database.close();
}

const folder = 'node_modules/.cache/founded-city';

/** Runs once before all tests of a project, with an embedded database or on a PostgreSQL server. */
export function setup({ config }: TestProject) {
  return foundCity(config.env?.DATABASE_SERVER);
}

/** Founds the city that `copyOfTheCity` copies, in a folder or on a PostgreSQL server. */
export async function foundCity(server?: string) {
  const now = await version();
  if (server) return setupOnServer(server, now);
  const isFounded = () => fs.existsSync(`${folder}/${now}`);
  if (isFounded()) return;
  const own = `${folder}-${process.pid}`;
  try {
    await found(await openEmbedded(`${own}/city`));
    fs.writeFileSync(`${own}/${now}`, '');
    // Another test run may have finished first, and be copying its city already.
    if (isFounded()) return;
    fs.rmSync(folder, { recursive: true, force: true });
    fs.renameSync(own, folder);
  } finally {
    fs.rmSync(own, { recursive: true, force: true });
  }
}

async function setupOnServer(server: string, now: string) {
  const marked = `select from pg_database where datname = 'founded' and shobj_description(oid, 'pg_database') = '${now}'`;
  if ((await run(server, marked)).rowCount) return;
  await run(server, 'drop database if exists founded');
  await run(server, 'create database founded');
  await found(openServer(named(server, 'founded')));
  await run(server, `comment on database founded is '${now}'`);
}

function named(server: string, database: string) {
  const address = new URL(server);
  address.pathname = database;
  return address.href;
}

async function run(server: string, sql: string) {
  const client = new pg.Client(server);
  await client.connect();
  return client.query(sql).finally(() => client.end());
}

export interface CityCopy {
  /** Settings to start a server with this city. */
  readonly settings: { DATA_DIR: string; DATABASE_URL: string };
  /** Opens the database without a server. */
  open(connections?: number): Promise<Database>;
  remove(): Promise<void>;
}

/** Copies the founded city into a new folder, or into a new database on the PostgreSQL server. */
export async function copyOfTheCity(): Promise<CityCopy> {
  const dataDir = fs.mkdtempSync(path.join(os.tmpdir(), 'city-'));
  const { DATABASE_SERVER: server } = process.env;
  if (!server) {
    fs.cpSync(`${folder}/city`, `${dataDir}/city`, { recursive: true });
    return {
      settings: { DATA_DIR: dataDir, DATABASE_URL: '' },
      open: () => openEmbedded(`${dataDir}/city`),
      remove: async () => fs.rmSync(dataDir, { recursive: true }),
    };
  }
  const name = path.basename(dataDir);
  const url = named(server, name);
  await run(server, `create database "${name}" template founded`);
  return {
    settings: { DATA_DIR: dataDir, DATABASE_URL: url },
    open: async (connections) => openServer(url, connections),
    async remove() {
      fs.rmSync(dataDir, { recursive: true });
      await run(server, `drop database "${name}" with (force)`);
    },
  };
}
