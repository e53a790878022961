import fs from 'node:fs';
import net from 'node:net';
import { PGlite } from '@electric-sql/pglite';
import { NodeFS } from '@electric-sql/pglite/nodefs';
import pg from 'pg';
import { EmbeddedSocket } from './embedded-socket.ts';
import { subscribe } from './notifications.ts';
import { openQueue, type Queue } from './queue.ts';
import { keepAliveOptions, reportDatabase } from './unavailable.ts';

/** Keeps integers beyond the safe range, such as amounts in wei, as strings. */
function toExactNumber(text: string) {
  const number = Number(text);
  return Number.isInteger(number) && !Number.isSafeInteger(number) ? text : number;
}

for (const type of [20, 1700]) pg.types.setTypeParser(type, toExactNumber);
// Dates stay strings, too.
pg.types.setTypeParser(1082, String);

const REOPEN_DELAY_MS = 5000;
const GUEST_QUERY_TIMEOUT_MS = 5000;
const GUEST_LOCK_TIMEOUT_MS = 4000;
/** The server of an idle transaction is gone, but its locks would block all others. */
const IDLE_TRANSACTION_TIMEOUT_MS = 60_000;
const GUEST_CONNECTIONS = 3;
/** Processors that heavy guests may keep busy together. */
const HEAVY_GUESTS_SHARE = { server: 1, embedded: 0.25 };

/** The city's database: embedded (PGlite), or a PostgreSQL server. Both are used through the same client. */
export interface Database {
  readonly pool: pg.Pool;
  /** A pool of its own for guests' queries, so that they can't use up the players' connections. Only on a server. */
  readonly guestPool?: pg.Pool;
  /** Schedules what guests ask for. */
  readonly queue: Queue;
  /** The folder of the embedded database. Undefined on a server, where concurrent transactions may need retries. */
  readonly embedded?: string;
  /** Subscribes to a notification channel, and returns a function that unsubscribes. Only on a server. */
  readonly listen?: (channel: string, onMessage: (text: string) => void) => () => Promise<void>;
  close(): Promise<void>;
}

/** PGlite's file system ignores `fsync`. This one syncs, so that commits survive a power cut. */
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
    // For small statements, planning takes longer than running.
    'plan_cache_mode=force_generic_plan',
    // The data fits in memory, where random reads are as cheap as sequential ones.
    'random_page_cost=1.1',
  ];
  return PGlite.create({
    fs: new SyncedFiles(dir),
    startParams: [...startParams, ...settings.flatMap((setting) => ['-c', setting])],
  });
}

/** Sends everything that is written in one tick together, as each write costs more than a small query. */
class BatchingSocket extends net.Socket {
  override uncork() {
    process.nextTick(() => super.uncork());
  }
}

function createPool(config: pg.PoolConfig) {
  const pool = new pg.Pool({
    pipeline: true,
    stream: () => new BatchingSocket(),
    ...keepAliveOptions,
    ...config,
  });
  pool.on('connect', (client) => client.on('error', reportDatabase));
  // The client's own handler has reported it.
  pool.on('error', () => {});
  return pool;
}

/** Opens the embedded database. It panics when the disk is full, and is then reopened until there is space again. */
export async function openEmbedded(dir: string): Promise<Database> {
  fs.mkdirSync(dir, { recursive: true });
  let opened = open(dir);
  await opened;

  function openAgain() {
    opened = open(dir);
    opened.catch(() => setTimeout(openAgain, REOPEN_DELAY_MS).unref());
  }

  const pool = createPool({
    stream: () => new EmbeddedSocket(opened, openAgain),
    // PGlite has a single session, which outlives its connections.
    onConnect: (client) => client.query('rollback; deallocate all'),
    user: 'postgres',
    ssl: false,
    max: 1,
    idleTimeoutMillis: 0,
  });
  return {
    pool,
    embedded: dir,
    queue: openQueue({ places: 1, share: HEAVY_GUESTS_SHARE.embedded }),
    async close() {
      await pool.end();
      await (await opened).close();
    },
  };
}

/** The data fits in memory, and most queries are small: parallel workers and JIT would take longer than the query. */
const SESSION_SETTINGS = 'set random_page_cost = 1.1; set max_parallel_workers_per_gather = 0; set jit = off';

export function openServer(
  connectionString: string,
  max = 10,
  idleTimeout = max > 1 ? IDLE_TRANSACTION_TIMEOUT_MS : 0,
): Database {
  const onConnect: pg.PoolConfig['onConnect'] = (client) =>
    client.query(`${SESSION_SETTINGS}; set idle_in_transaction_session_timeout = ${idleTimeout}`);
  const pool = createPool({ connectionString, max, onConnect });
  // With a single connection, a test runs inside one transaction.
  const guestPool =
    max > 1
      ? createPool({
          connectionString,
          // One more for the server's own queries.
          max: GUEST_CONNECTIONS + 1,
          onConnect: (client) =>
            client.query(
              `${SESSION_SETTINGS}; set statement_timeout = ${GUEST_QUERY_TIMEOUT_MS}; set lock_timeout = ${GUEST_LOCK_TIMEOUT_MS}`,
            ),
        })
      : undefined;
  return {
    pool,
    ...(guestPool && { guestPool }),
    queue: openQueue({ places: GUEST_CONNECTIONS, share: HEAVY_GUESTS_SHARE.server }),
    listen: (channel, onMessage) => subscribe(connectionString, channel, onMessage),
    close: async () => {
      await Promise.all([pool.end(), guestPool?.end()]);
    },
  };
}
