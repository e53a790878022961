import fs from 'node:fs';
import { PGlite } from '@electric-sql/pglite';
import { NodeFS } from '@electric-sql/pglite/nodefs';
import pg from 'pg';
import { EmbeddedSocket } from './embedded-socket.ts';

// Large numbers come as numbers, and a day as its text.
for (const type of [20, 1700]) pg.types.setTypeParser(type, Number);
pg.types.setTypeParser(1082, String);

/** PostgreSQL, embedded or as a server: both speak through the same client. */
export interface Database {
  readonly pool: pg.Pool;
  /** Missing for a PostgreSQL server, whose transactions run side by side and sometimes have to be repeated. */
  readonly embedded?: PGlite;
  close(): Promise<void>;
}

/** What the embedded database wants on the disk is waited for, which its own file system leaves out. */
class SyncedFiles extends NodeFS {
  override async init(...args: Parameters<NodeFS['init']>) {
    const result = await super.init(...args);
    result.emscriptenOpts.preRun?.push((module) => {
      // biome-ignore lint/suspicious/noExplicitAny: the file system's inner table has no type
      (module as any).NODEFS.stream_ops.fsync = (stream: { nfd?: number }) => {
        if (stream.nfd !== undefined) fs.fsyncSync(stream.nfd);
        return 0;
      };
    });
    return result;
  }
}

/** The embedded database in its folder. A write that was answered is on the disk. */
export async function openFolder(dir: string): Promise<Database> {
  fs.mkdirSync(dir, { recursive: true });
  const startParams = PGlite.defaultStartParams.filter((param) => param !== '-F');
  const settings = [
    'wal_sync_method=fsync',
    // Planning a small statement again takes longer than the statement.
    'plan_cache_mode=force_generic_plan',
    // All of it is in memory, so that an index is worth it from the first page on.
    'random_page_cost=1.1',
  ];
  const embedded = await PGlite.create({
    fs: new SyncedFiles(dir),
    startParams: [...startParams, ...settings.flatMap((setting) => ['-c', setting])],
  });
  const pool = new pg.Pool({
    stream: () => new EmbeddedSocket(embedded),
    // The database doesn't notice that a connection ends, and keeps what was open in it for the next one.
    onConnect: (client) => client.query('rollback; deallocate all'),
    user: 'postgres',
    ssl: false,
    max: 1,
    idleTimeoutMillis: 0,
  });
  return {
    pool,
    embedded,
    async close() {
      await pool.end();
      await embedded.close();
    },
  };
}

export function openServer(connectionString: string, max = 10): Database {
  const pool = new pg.Pool({ connectionString, max });
  pool.on('error', (error) => console.error('The database closed a connection:', error.message));
  return { pool, close: () => pool.end() };
}
