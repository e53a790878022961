import { createWriteStream } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';
import { createGzip } from 'node:zlib';
import type { Database } from './database.ts';
import { takeSnapshot } from './snapshot.ts';
import { PIECE, tarOf } from './tar.ts';

/** Copies are kept of so many of the last hours that have one, and of so many days before today. */
const KEPT = { hours: 24, days: 7 };
/** Of the disk that they lie on. */
const SHARE = 0.25;
const HOUR = 3_600_000;
const ending = '.tar.gz';

interface Copy {
  made: Promise<string>;
  stop: AbortController;
}

/** What is being copied, by its folder: whoever wants a copy meanwhile gets the same one. */
const underWay = new Map<string, Copy>();

/** Keeps the city as it is now, as `copies/TIME.tar.gz`; unpacked into an empty `city/` folder, it opens again. */
export function backUp(database: Database, dataDir: string) {
  const known = underWay.get(dataDir);
  if (known) return known.made;
  const stop = new AbortController();
  const made = makeCopy(database, dataDir, stop.signal).finally(() => underWay.delete(dataDir));
  underWay.set(dataDir, { made, stop });
  return made;
}

/** Copies a city that has no copy of this hour, however often its server starts anew. */
export async function backUpWhenDue(database: Database, dataDir: string) {
  const copies = path.join(dataDir, 'copies');
  const made = await Promise.all(
    (await copiesIn(copies)).map(async (name) => (await fs.stat(path.join(copies, name))).mtimeMs),
  );
  // One from a time to come was made by a clock that ran ahead.
  if (!made.some((time) => Math.abs(Date.now() - time) < HOUR)) await backUp(database, dataDir);
}

/** Their names are their times, so the oldest comes first. */
async function copiesIn(copies: string) {
  const names = await fs.readdir(copies).catch(() => []);
  return names.filter((name) => name.endsWith(ending)).sort();
}

async function makeCopy(database: Database, dataDir: string, signal: AbortSignal) {
  const copies = path.join(dataDir, 'copies');
  const plain = path.join(copies, 'plain');
  const time = new Date().toISOString().slice(0, 16).replace(':', '-');
  const copy = path.join(copies, `${time}${ending}`);
  await clearHalves(copies);
  try {
    await takeSnapshot(database, plain, signal);
    const file = createWriteStream(`${copy}.part`, { flush: true });
    await pipeline(tarOf(plain), createGzip({ level: 1, chunkSize: PIECE }), file, { signal });
    const now = new Date();
    await fs.utimes(`${copy}.part`, now, now);
    await fs.rename(`${copy}.part`, copy);
  } finally {
    // On a full disk, half a copy would take what room is left.
    await clearHalves(copies);
  }
  const names = await copiesIn(copies);
  // What seems to be from a time to come was there before this one: a clock was wrong.
  const ahead = names.splice(names.indexOf(path.basename(copy)) + 1);
  for (const old of expired([...ahead, ...names])) await fs.rm(path.join(copies, old));
  await makeRoom(copies);
  return copy;
}

async function makeRoom(copies: string) {
  const names = await copiesIn(copies);
  const sizes = new Map<string, number>();
  for (const name of names) sizes.set(name, (await fs.stat(path.join(copies, name))).size);
  const { blocks, bsize } = await fs.statfs(copies);
  const dropped = tooMany(sizes, SHARE * blocks * bsize);
  for (const name of dropped) await fs.rm(path.join(copies, name));
  if (dropped.length)
    console.warn(
      `The copies of the city may take a quarter of the disk. These were dropped: ${dropped.join(', ')}.`,
    );
}

/** Takes away what was being copied when its server was killed. */
async function clearHalves(copies: string) {
  const names = await fs.readdir(copies).catch(() => []);
  for (const name of names)
    if (name === 'plain' || name.endsWith('.part'))
      await fs.rm(path.join(copies, name), { recursive: true, force: true });
}

/** Of the copies by their names, the oldest first, those that needn't be kept: each hour and each day keeps its last one. */
export function expired(copies: string[]) {
  const lastOf = (time: string) =>
    Array.from(new Map(copies.map((name) => [name.slice(0, time.length), name])).values());
  const hours = lastOf('2027-01-31T22').slice(-KEPT.hours);
  const days = lastOf('2027-01-31').slice(-KEPT.days - 1);
  return copies.filter((name) => !hours.includes(name) && !days.includes(name));
}

/**
 * Of the copies by their names and sizes, the oldest first, those that don't fit. The newest stays in any case, and the last
 * one of the day before; then the last ones of earlier days, and of the others the newest.
 */
export function tooMany(sizes: ReadonlyMap<string, number>, room: number) {
  const names = [...sizes.keys()];
  const lastOfDays = new Map(names.map((name) => [name.slice(0, 10), name]));
  const wanted = new Set([...[...lastOfDays.values()].reverse(), ...names.reverse()]);
  let taken = 0;
  return [...wanted].filter((name, index) => {
    taken += sizes.get(name) ?? 0;
    return index > 1 && taken > room;
  });
}

/** One table after the other, as others get their turn in between. */
async function tidyUp({ pool }: Database) {
  const { rows } = await pool.query<{ name: string }>(
    "select oid::regclass::text as name from pg_class where relkind = 'r' and relpersistence = 'p'",
  );
  for (const { name } of rows) await pool.query(`vacuum analyze ${name}`);
}

/** Does for the embedded database what a PostgreSQL server does by itself, and copies it every hour. Tells how to stop. */
export function startMaintenance(database: Database, dataDir: string) {
  if (!database.embedded) return async () => {};
  let isOver = false;

  function often(minutes: number, work: () => Promise<unknown>) {
    const failed = (error: Error) => isOver || console.error('The upkeep of the city failed:', error.message);
    return setInterval(() => work().catch(failed), minutes * 60_000);
  }

  const timers = [
    often(1, () => database.pool.query('checkpoint')),
    often(10, () => tidyUp(database)),
    often(1, () => backUpWhenDue(database, dataDir)),
  ];
  return async () => {
    isOver = true;
    timers.forEach(clearInterval);
    const copy = underWay.get(dataDir);
    copy?.stop.abort();
    await copy?.made.catch(() => {});
  };
}
