import { constants, copyFileSync, mkdirSync, readdirSync, rmSync, statSync } from 'node:fs';
import fs from 'node:fs/promises';
import path from 'node:path';
import type { Database } from './database.ts';

/** The system's clock for files ticks so seldom, in milliseconds: two writes may bear the same time. */
const TICK = 100;

interface Found {
  folders: string[];
  /** When each file was last written to, and its size. */
  files: Map<string, { mtimeMs: number; size: number }>;
}

function look(folder: string): Found {
  const found: Found = { folders: [], files: new Map() };
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    const place = path.join(entry.parentPath, entry.name);
    const name = path.relative(folder, place);
    if (entry.isDirectory()) found.folders.push(name);
    else found.files.set(name, statSync(place));
  }
  return found;
}

/**
 * Copies the embedded database as it is at one moment. Nearly all of it is copied while the city goes on; only for what was
 * written meanwhile does everybody wait. It ends early when it is told to by the signal.
 */
export async function copyFiles({ pool, embedded = '' }: Database, to: string, signal?: AbortSignal) {
  await pool.query('checkpoint');
  const began = Date.now();
  const before = look(embedded);
  for (const folder of ['', ...before.folders]) await fs.mkdir(path.join(to, folder), { recursive: true });
  for (const name of before.files.keys()) {
    signal?.throwIfAborted();
    // One that has gone since is missed by nobody.
    await fs
      .copyFile(path.join(embedded, name), path.join(to, name), constants.COPYFILE_FICLONE)
      .catch((error) => {
        if (error.code !== 'ENOENT') throw error;
      });
  }

  const client = await pool.connect();
  try {
    await client.query('checkpoint');
    const now = look(embedded);
    for (const folder of now.folders) mkdirSync(path.join(to, folder), { recursive: true });
    for (const [name, { mtimeMs, size }] of now.files) {
      const known = before.files.get(name);
      const isSame = known?.mtimeMs === mtimeMs && known.size === size && mtimeMs < began - TICK;
      if (!isSame) copyFileSync(path.join(embedded, name), path.join(to, name), constants.COPYFILE_FICLONE);
    }
    for (const name of before.files.keys())
      if (!now.files.has(name)) rmSync(path.join(to, name), { force: true });
  } finally {
    client.release();
  }
}
