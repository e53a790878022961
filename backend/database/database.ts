import fs from 'node:fs';
import net from 'node:net';
import { PGlite } from '@electric-sql/pglite';
import { NodeFS } from '@electric-sql/pglite/nodefs';
import pg from 'pg';
import { EmbeddedSocket } from './embedded-socket.ts';
import { listenOn } from './listening.ts';
import { openQueue, type Queue } from './queue.ts';
import { noteDatabase, noticingSilence } from './unavailable.ts';

/** An amount in wei comes as its text, as a number would round it. */
function exactly(text: string) {
  const number = Number(text);
  return Number.isInteger(number) && !Number.isSafeInteger(number) ? text : number;
}

for (const type of [20, 1700]) pg.types.setTypeParser(type, exactly);
// A day comes as its text, too.
pg.types.setTypeParser(1082, String);

/** Between two tries to open the city again. */
const PAUSE = 5000;
/** For how many milliseconds a server may look for what anybody asks. */
const LONGEST = 5000;
/** For how many it waits where a new version is changing the city. */
const PATIENCE = 4000;
/** A transaction that says nothing for so long ends: its server has gone, and everybody would wait for what it was changing. */
const SILENCE = 60_000;
/** How many visitors who haven't signed in are served side by side. */
const PLACES = 3;
/** How much of one processor's time they may have together. */
const SHARE = { server: 1, embedded: 0.25 };

/** PostgreSQL, embedded or as a server: both speak through the same client. */
export interface Database {
  readonly pool: pg.Pool;
  /** Connections for what anybody may ask, so that nobody keeps players waiting. Missing for the embedded database. */
  readonly forAnybody?: pg.Pool;
  /** Lets those who ask without an account wait for each other. */
  readonly queue: Queue;
  /** The folder of an embedded one. On a server, transactions run side by side and sometimes have to be repeated. */
  readonly embedded?: string;
  /** Hears what servers tell on a channel, and tells how to stop. Missing for the embedded database, which has one. */
  readonly listen?: (channel: string, hear: (text: string) => void) => () => Promise<void>;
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

function open(dir: string) {
  const startParams = PGlite.defaultStartParams.filter((param) => param !== '-F');
  const settings = [
    'wal_sync_method=fsync',
    // Planning a small statement again takes longer than the statement.
    'plan_cache_mode=force_generic_plan',
    // All of it is in memory, so that an index is worth it from the first page on.
    'random_page_cost=1.1',
  ];
  return PGlite.create({
    fs: new SyncedFiles(dir),
    startParams: [...startParams, ...settings.flatMap((setting) => ['-c', setting])],
  });
}

/** Sends what is asked at once in one piece, as each piece costs more than a small question. */
class GatheringSocket extends net.Socket {
  override uncork() {
    process.nextTick(() => super.uncork());
  }
}

/** Connections to a database that may go away and come back, also while somebody is using them. */
function poolOf(config: pg.PoolConfig) {
  const pool = new pg.Pool({
    pipeline: true,
    stream: () => new GatheringSocket(),
    ...noticingSilence,
    ...config,
  });
  pool.on('connect', (client) => client.on('error', noteDatabase));
  // The connection itself has said it.
  pool.on('error', () => {});
  return pool;
}

/**
 * The embedded database in its folder. A write that was answered is on the disk. When the disk is full, the database
 * has to be opened anew, which is tried until there is room again.
 */
export async function openFolder(dir: string): Promise<Database> {
  fs.mkdirSync(dir, { recursive: true });
  let opened = open(dir);
  await opened;

  function openAgain() {
    opened = open(dir);
    opened.catch(() => setTimeout(openAgain, PAUSE).unref());
  }

  const pool = poolOf({
    stream: () => new EmbeddedSocket(opened, openAgain),
    // The database doesn't notice that a connection ends, and keeps what was open in it for the next one.
    onConnect: (client) => client.query('rollback; deallocate all'),
    user: 'postgres',
    ssl: false,
    max: 1,
    idleTimeoutMillis: 0,
  });
  return {
    pool,
    embedded: dir,
    queue: openQueue({ places: 1, share: SHARE.embedded }),
    async close() {
      await pool.end();
      await (await opened).close();
    },
  };
}

/**
 * Nearly all of a city is in memory, so that an index is worth it early. For its small questions, workers that look side by
 * side and plans that are compiled take longer than the answer.
 */
const SMALL = 'set random_page_cost = 1.1; set max_parallel_workers_per_gather = 0; set jit = off';

export function openServer(connectionString: string, max = 10, silence = max > 1 ? SILENCE : 0): Database {
  const onConnect: pg.PoolConfig['onConnect'] = (client) =>
    client.query(`${SMALL}; set idle_in_transaction_session_timeout = ${silence}`);
  const pool = poolOf({ connectionString, max, onConnect });
  // A single connection is one transaction, in which all of a test happens.
  const forAnybody =
    max > 1
      ? poolOf({
          connectionString,
          // One is left for what the city itself looks at.
          max: PLACES + 1,
          onConnect: (client) =>
            client.query(`${SMALL}; set statement_timeout = ${LONGEST}; set lock_timeout = ${PATIENCE}`),
        })
      : undefined;
  return {
    pool,
    ...(forAnybody && { forAnybody }),
    queue: openQueue({ places: PLACES, share: SHARE.server }),
    listen: (channel, hear) => listenOn(connectionString, channel, hear),
    close: async () => {
      await Promise.all([pool.end(), forAnybody?.end()]);
    },
  };
}
