import { createWriteStream } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createGzip } from 'node:zlib';
import type { Database } from './database.ts';
import { takeSnapshot } from './snapshot.ts';
import { CHUNK_SIZE, packTar } from './tar.ts';

/** Keeps the last backup of each of the last 24 hours that have one, and of each of the last 7 days. */
const RETENTION = { hours: 24, days: 7 };
const MAX_DISK_SHARE = 0.25;
const HOUR = 3_600_000;
const extension = '.tar.gz';

interface Backup {
  result: Promise<string>;
  stop: AbortController;
}

/** Running backups by folder, so that concurrent callers share one. */
const running = new Map<string, Backup>();

/** Writes a backup to `copies/TIME.tar.gz`. To restore it, unpack it into an empty `city/` folder. */
export function backUp(database: Database, dataDir: string) {
  const active = running.get(dataDir);
  if (active) return active.result;
  const stop = new AbortController();
  const result = writeBackup(database, dataDir, stop.signal).finally(() => running.delete(dataDir));
  running.set(dataDir, { result, stop });
  return result;
}

/** Backs up unless there is a backup from the last hour. Goes by file times, so restarts don't trigger extra ones. */
export async function backUpWhenDue(database: Database, dataDir: string) {
  const copies = path.join(dataDir, 'copies');
  const times = await Promise.all(
    (await listBackups(copies)).map(async (name) => (await fs.stat(path.join(copies, name))).mtimeMs),
  );
  // A backup from the future was made while the clock was wrong. It doesn't count.
  if (!times.some((time) => Math.abs(Date.now() - time) < HOUR)) await backUp(database, dataDir);
}

/** Sorted from old to new, as files are named after their time. */
async function listBackups(copies: string) {
  const names = await fs.readdir(copies).catch(() => []);
  return names.filter((name) => name.endsWith(extension)).sort();
}

async function writeBackup(database: Database, dataDir: string, signal: AbortSignal) {
  const copies = path.join(dataDir, 'copies');
  const plain = path.join(copies, 'plain');
  const time = new Date().toISOString().slice(0, 16).replace(':', '-');
  const copy = path.join(copies, `${time}${extension}`);
  await removePartialBackups(copies);
  try {
    await takeSnapshot(database, plain, signal);
    const file = createWriteStream(`${copy}.part`, { flush: true });
    await pipeline(packTar(plain), createGzip({ level: 1, chunkSize: CHUNK_SIZE }), file, { signal });
    const now = new Date();
    await fs.utimes(`${copy}.part`, now, now);
    await fs.rename(`${copy}.part`, copy);
  } finally {
    // Free the space at once: the disk may be full.
    await removePartialBackups(copies);
  }
  const names = await listBackups(copies);
  // Backups dated after this one come from a wrong clock. They count as the oldest.
  const ahead = names.splice(names.indexOf(path.basename(copy)) + 1);
  for (const old of expired([...ahead, ...names])) await fs.rm(path.join(copies, old));
  await deleteOverQuota(copies);
  return copy;
}

async function deleteOverQuota(copies: string) {
  const names = await listBackups(copies);
  const sizes = new Map<string, number>();
  for (const name of names) sizes.set(name, (await fs.stat(path.join(copies, name))).size);
  const { blocks, bsize } = await fs.statfs(copies);
  const dropped = overQuota(sizes, MAX_DISK_SHARE * blocks * bsize);
  for (const name of dropped) await fs.rm(path.join(copies, name));
  if (dropped.length) console.warn(`Backups exceeded a quarter of the disk. Deleted: ${dropped.join(', ')}.`);
}

/** Removes what a killed or failed backup has left. */
async function removePartialBackups(copies: string) {
  const names = await fs.readdir(copies).catch(() => []);
  for (const name of names)
    if (name === 'plain' || name.endsWith('.part'))
      await fs.rm(path.join(copies, name), { recursive: true, force: true });
}

/** Picks the backups to delete by age. Expects names sorted from old to new. */
export function expired(copies: string[]) {
  const lastOf = (time: string) =>
    Array.from(new Map(copies.map((name) => [name.slice(0, time.length), name])).values());
  const hours = lastOf('2027-01-31T22').slice(-RETENTION.hours);
  const days = lastOf('2027-01-31').slice(-RETENTION.days - 1);
  return copies.filter((name) => !hours.includes(name) && !days.includes(name));
}

/**
 * Picks the backups to delete so that the others fit into `room` bytes. Expects names sorted from old to new. Always
 * keeps the newest and the last one of the day before; after these, the last one of each day has priority.
 */
export function overQuota(sizes: ReadonlyMap<string, number>, room: number) {
  const names = [...sizes.keys()];
  const lastOfDays = new Map(names.map((name) => [name.slice(0, 10), name]));
  const byPriority = new Set([...[...lastOfDays.values()].reverse(), ...names.reverse()]);
  let used = 0;
  return [...byPriority].filter((name, index) => {
    used += sizes.get(name) ?? 0;
    return index > 1 && used > room;
  });
}

/** One statement per table, so that other queries run in between. */
async function vacuumTables({ pool }: Database) {
  const { rows } = await pool.query<{ name: string }>(
    "select oid::regclass::text as name from pg_class where relkind = 'r' and relpersistence = 'p'",
  );
  for (const { name } of rows) await pool.query(`vacuum analyze ${name}`);
}

/** Checkpoints, vacuums and backs up the embedded database. Returns a function that stops it. */
export function startMaintenance(database: Database, dataDir: string) {
  if (!database.embedded) return async () => {};
  let isOver = false;

  function runEvery(minutes: number, work: () => Promise<unknown>) {
    const failed = (error: Error) => isOver || console.error('Database maintenance failed:', error.message);
    return setInterval(() => work().catch(failed), minutes * 60_000);
  }

  const timers = [
    runEvery(1, () => database.pool.query('checkpoint')),
    runEvery(10, () => vacuumTables(database)),
    runEvery(1, () => backUpWhenDue(database, dataDir)),
  ];
  return async () => {
    isOver = true;
    timers.forEach(clearInterval);
    const copy = running.get(dataDir);
    copy?.stop.abort();
    await copy?.result.catch(() => {});
  };
}
