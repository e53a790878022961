import { constants, copyFileSync, mkdirSync, readdirSync, rmSync, statSync } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import type { Database } from './database.ts';

/** Within this time, a file may change again and keep its time. */
const FILE_TIME_PRECISION_MS = 100;

interface Listing {
  folders: string[];
  files: Map<string, { mtimeMs: number; size: number }>;
}

const WAL_FOLDER = 'pg_wal';

/** The WAL segments that a copy needs to start: those since the last checkpoint. */
const NEEDED_SEGMENTS = `select pg_walfile_name(redo_lsn) as first, pg_walfile_name(pg_current_wal_lsn()) as last
  from pg_control_checkpoint()`;

function listFiles(folder: string): Listing {
  const found: Listing = { folders: [], files: new Map() };
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    const place = path.join(entry.parentPath, entry.name);
    const name = path.relative(folder, place);
    if (entry.isDirectory()) found.folders.push(name);
    else found.files.set(name, statSync(place));
  }
  return found;
}

/**
 * Copies the embedded database in a consistent state. Most files are copied while queries go on; only those that
 * changed meanwhile are copied again with the database blocked. Throws when `signal` aborts.
 */
export async function takeSnapshot({ pool, embedded = '' }: Database, to: string, signal?: AbortSignal) {
  await pool.query('checkpoint');
  const began = Date.now();
  const before = listFiles(embedded);
  for (const folder of ['', ...before.folders]) await fs.mkdir(path.join(to, folder), { recursive: true });
  for (const name of before.files.keys()) {
    signal?.throwIfAborted();
    if (path.dirname(name) === WAL_FOLDER) continue;
    // Deleted since it was listed.
    await fs
      .copyFile(path.join(embedded, name), path.join(to, name), constants.COPYFILE_FICLONE)
      .catch((error) => {
        if (error.code !== 'ENOENT') throw error;
      });
  }

  const client = await pool.connect();
  try {
    await client.query('checkpoint');
    const { rows } = await client.query<{ first: string; last: string }>(NEEDED_SEGMENTS);
    const [{ first, last } = { first: '', last: '' }] = rows;
    const now = listFiles(embedded);
    for (const folder of now.folders) mkdirSync(path.join(to, folder), { recursive: true });
    for (const [name, { mtimeMs, size }] of now.files) {
      const isLog = path.dirname(name) === WAL_FOLDER;
      if (isLog && (path.basename(name) < first || path.basename(name) > last)) continue;
      const previous = before.files.get(name);
      const isSame =
        !isLog &&
        previous?.mtimeMs === mtimeMs &&
        previous.size === size &&
        mtimeMs < began - FILE_TIME_PRECISION_MS;
      if (!isSame) copyFileSync(path.join(embedded, name), path.join(to, name), constants.COPYFILE_FICLONE);
    }
    for (const name of before.files.keys())
      if (!now.files.has(name)) rmSync(path.join(to, name), { force: true });
  } finally {
    client.release();
  }
}
