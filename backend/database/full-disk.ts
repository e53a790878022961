import fs from 'node:fs';
import type { ServerSettings } from '../../settings.ts';

/** PostgreSQL needs room for its next WAL segment. */
const MIN_FREE_BYTES = 16 * 2 ** 20;

/**
 * A message for the operator if a full disk caused this error, else an empty string. The embedded database reports that
 * differently each time, so the free space is checked.
 */
export function fullDiskMessage(
  error: unknown,
  { dataDir, databaseUrl }: Pick<ServerSettings, 'dataDir' | 'databaseUrl'>,
) {
  const isFull = (error as { code?: string }).code === '53100';
  if (databaseUrl) return isFull ? "The PostgreSQL server's disk is full." : '';
  if (!fs.existsSync(dataDir)) return '';
  const { bavail, bsize } = fs.statfsSync(dataDir);
  return isFull || bavail * bsize < MIN_FREE_BYTES
    ? `The disk is full: the city in ${dataDir} needs room for 100 MB more.`
    : '';
}
