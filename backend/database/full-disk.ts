import fs from 'node:fs';
import type { ServerSettings } from '../../settings.ts';

/** With less, the database can't begin the next file of its log. */
const ROOM = 16 * 2 ** 20;

/** Says so when an error came from a full disk, which the embedded database tells in a different way each time. */
export function fullDisk(
  error: unknown,
  { dataDir, databaseUrl }: Pick<ServerSettings, 'dataDir' | 'databaseUrl'>,
) {
  const isFull = (error as { code?: string }).code === '53100';
  if (databaseUrl) return isFull ? "The PostgreSQL server's disk is full." : '';
  if (!fs.existsSync(dataDir)) return '';
  const { bavail, bsize } = fs.statfsSync(dataDir);
  return isFull || bavail * bsize < ROOM
    ? `The disk is full: the city in ${dataDir} needs room for 100 MB more.`
    : '';
}
