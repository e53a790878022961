import { isTold, noteOutage, noteRecovery } from '../outages.ts';

/**
 * The database has gone away for a moment, such as for a restart, or has had no room for a call. Without `mayBeDone`, nothing
 * of the call was done.
 */
export class Unavailable extends Error {
  constructor(
    readonly mayBeDone: boolean,
    cause: unknown,
  ) {
    super('The database is away', { cause });
  }
}

/** Connections that end or can't begin, as PostgreSQL, its client and the system name them. */
const CODES = /^(08\w{3}|57P0[123]|53300|ECONN\w+|EPIPE|ETIMEDOUT)$/;
const WORDS =
  /^(Cannot use a pool after calling end|Connection terminated|Client has encountered a connection error|timeout exceeded when trying)/;

export function isUnavailable(error: unknown) {
  const { code = '', syscall, message = '' } = Object(error) as Record<string, string | undefined>;
  return CODES.test(code) || syscall === 'connect' || WORDS.test(message);
}

/** For connections: one to a machine that has gone without a word ends within half a minute, else it would wait without end. */
export const noticingSilence = { keepAlive: true, keepAliveInitialDelayMillis: 10_000 };

const DATABASE = 'The database';
/** What the server closes itself isn't away. */
const CLOSED = /^Cannot use a pool after calling end/;

/** Tells the operator that the database is away, or that it is back. */
export function noteDatabase(cause?: unknown) {
  if (!cause) noteRecovery(DATABASE);
  else if (!CLOSED.test((cause as Error).message)) noteOutage(DATABASE, cause);
}

/** Tells the operator of something that failed, unless it comes of what is away, which has been said. */
export function logError(what: string, error: unknown) {
  if (isUnavailable(error)) noteDatabase(error);
  else if (!(error instanceof Unavailable || isTold(error)))
    console.error(what, error instanceof Error ? error.stack : error);
}

/** Tells callers when the database was away. What was asked to be kept may be kept, although nobody has said so. */
export async function orUnavailable<T>(work: (keeping: () => void) => Promise<T>) {
  let mayBeDone = false;
  try {
    const answer = await work(() => {
      mayBeDone = true;
    });
    noteDatabase();
    return answer;
  } catch (error) {
    if (!isUnavailable(error)) throw error;
    noteDatabase(error);
    throw new Unavailable(mayBeDone, error);
  }
}
