import fs from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { PGlite } from '@electric-sql/pglite';
import type { Database } from './database.ts';

const copiesKept = 24;

/** Keeps the city as it is now, as `copies/HOUR.tar.gz`; unpacked into an empty `city/` folder, it opens again. */
export async function copyCity(embedded: PGlite, dataDir: string) {
  const copies = path.join(dataDir, 'copies');
  const files = await embedded.dumpDataDir('none');
  const packed = await promisify(gzip)(await files.arrayBuffer(), { level: 1 });
  await fs.mkdir(copies, { recursive: true });
  const copy = path.join(copies, `${new Date().toISOString().slice(0, 13)}.tar.gz`);
  try {
    await fs.writeFile(`${copy}.part`, packed, { flush: true });
    await fs.rename(`${copy}.part`, copy);
  } finally {
    // On a full disk, half a copy would take what room is left.
    await fs.rm(`${copy}.part`, { force: true });
  }
  const all = (await fs.readdir(copies)).sort();
  for (const old of all.slice(0, -copiesKept)) await fs.rm(path.join(copies, old));
  return copy;
}

/** Does for the embedded database what a PostgreSQL server does by itself, and copies it every hour. */
export function startUpkeep({ embedded, pool }: Database, dataDir: string) {
  if (!embedded) return () => {};

  function often(minutes: number, work: () => Promise<unknown>) {
    const failed = (error: Error) => console.error('The upkeep of the city failed:', error.message);
    return setInterval(() => work().catch(failed), minutes * 60_000);
  }

  const timers = [
    often(1, () => pool.query('checkpoint')),
    often(10, () => pool.query('vacuum analyze')),
    often(60, async () => copyCity(await embedded(), dataDir)),
  ];
  return () => timers.forEach(clearInterval);
}
