import fs from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { Database } from './database.ts';

const minute = 60_000;
const copiesKept = 24;

/** What a PostgreSQL server does by itself, and an hourly copy: unpacked into the empty folder `city`, it is the city of that hour. */
export function startUpkeep({ embedded, pool }: Database, dataDir: string) {
  if (!embedded) return () => {};
  const copies = path.join(dataDir, 'copies');

  async function copy() {
    const files = await embedded?.dumpDataDir('none');
    if (!files) return;
    const packed = await promisify(gzip)(await files.arrayBuffer(), { level: 1 });
    await fs.mkdir(copies, { recursive: true });
    const name = path.join(copies, `${new Date().toISOString().slice(0, 13)}.tar.gz`);
    await fs.writeFile(`${name}.part`, packed, { flush: true });
    await fs.rename(`${name}.part`, name);
    const all = (await fs.readdir(copies)).sort();
    for (const old of all.slice(0, -copiesKept)) await fs.rm(path.join(copies, old));
  }

  function often(minutes: number, work: () => Promise<unknown>) {
    const failed = (error: Error) => console.error('The upkeep of the city failed:', error.message);
    return setInterval(() => work().catch(failed), minutes * minute);
  }

  const timers = [
    often(1, () => pool.query('checkpoint')),
    often(10, () => pool.query('vacuum analyze')),
    often(60, copy),
  ];
  return () => timers.forEach(clearInterval);
}
