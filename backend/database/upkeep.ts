import { createWriteStream } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createGzip } from 'node:zlib';
import { copyFiles } from './copying.ts';
import type { Database } from './database.ts';
import { packed } from './packing.ts';

const copiesKept = 24;
const ending = '.tar.gz';
/** What is being copied, by its folder: whoever wants a copy meanwhile gets the same one. */
const underWay = new Map<string, Promise<string>>();

/** Keeps the city as it is now, as `copies/HOUR.tar.gz`; unpacked into an empty `city/` folder, it opens again. */
export function copyCity(database: Database, dataDir: string) {
  const copy = underWay.get(dataDir) ?? makeCopy(database, dataDir).finally(() => underWay.delete(dataDir));
  underWay.set(dataDir, copy);
  return copy;
}

async function makeCopy(database: Database, dataDir: string) {
  const copies = path.join(dataDir, 'copies');
  const plain = path.join(copies, 'plain');
  const copy = path.join(copies, `${new Date().toISOString().slice(0, 13)}${ending}`);
  await fs.rm(plain, { recursive: true, force: true });
  try {
    await copyFiles(database, plain);
    await pipeline(
      packed(plain),
      createGzip({ level: 1 }),
      createWriteStream(`${copy}.part`, { flush: true }),
    );
    await fs.rename(`${copy}.part`, copy);
  } finally {
    // On a full disk, half a copy would take what room is left.
    for (const left of [plain, `${copy}.part`]) await fs.rm(left, { recursive: true, force: true });
  }
  const all = (await fs.readdir(copies)).filter((name) => name.endsWith(ending)).sort();
  for (const old of all.slice(0, -copiesKept)) await fs.rm(path.join(copies, old));
  return copy;
}

/** One table after the other, as others get their turn in between. */
async function tidyUp({ pool }: Database) {
  const { rows } = await pool.query<{ name: string }>(
    "select oid::regclass::text as name from pg_class where relkind = 'r' and relpersistence = 'p'",
  );
  for (const { name } of rows) await pool.query(`vacuum analyze ${name}`);
}

/** Does for the embedded database what a PostgreSQL server does by itself, and copies it every hour. */
export function startUpkeep(database: Database, dataDir: string) {
  if (!database.embedded) return () => {};

  function often(minutes: number, work: () => Promise<unknown>) {
    const failed = (error: Error) => console.error('The upkeep of the city failed:', error.message);
    return setInterval(() => work().catch(failed), minutes * 60_000);
  }

  const timers = [
    often(1, () => database.pool.query('checkpoint')),
    often(10, () => tidyUp(database)),
    often(60, () => copyCity(database, dataDir)),
  ];
  return () => timers.forEach(clearInterval);
}
