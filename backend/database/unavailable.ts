import { isReported, reportOutage, reportRecovery } from '../outages.ts';

/** The database can't be reached, or had no room for a call. Unless `mayBeDone`, nothing was committed. */
export class Unavailable extends Error {
  constructor(
    readonly mayBeDone: boolean,
    cause: unknown,
  ) {
    super('The database is unavailable', { cause });
  }
}

/** Connection errors, as PostgreSQL, its client and the operating system report them. */
const CONNECTION_ERROR_CODES = /^(08\w{3}|57P0[123]|53300|ECONN\w+|EPIPE|ETIMEDOUT)$/;
const CONNECTION_ERROR_MESSAGES =
  /^(Cannot use a pool after calling end|Connection terminated|Client has encountered a connection error|timeout exceeded when trying)/;

export function isUnavailable(error: unknown) {
  const { code = '', syscall, message = '' } = Object(error) as Record<string, string | undefined>;
  return (
    CONNECTION_ERROR_CODES.test(code) || syscall === 'connect' || CONNECTION_ERROR_MESSAGES.test(message)
  );
}

/** Detects dead connections within half a minute, where queries would otherwise wait forever. */
export const keepAliveOptions = { keepAlive: true, keepAliveInitialDelayMillis: 10_000 };

const DATABASE = 'The database';
/** A pool that the server has closed itself is no outage. */
const CLOSED_POOL_MESSAGE = /^Cannot use a pool after calling end/;

/** Reports an outage, or without a cause the end of it. Both are logged once. */
export function reportDatabase(cause?: unknown) {
  if (!cause) reportRecovery(DATABASE);
  else if (!CLOSED_POOL_MESSAGE.test((cause as Error).message)) reportOutage(DATABASE, cause);
}

/** Logs an error, unless an outage that was already reported has caused it. */
export function logError(message: string, error: unknown) {
  if (isUnavailable(error)) reportDatabase(error);
  else if (!(error instanceof Unavailable || isReported(error)))
    console.error(message, error instanceof Error ? error.stack : error);
}

/**
 * Turns connection errors into `Unavailable`. Call `onCommit` before the commit: from then on, its outcome is unknown.
 */
export async function orUnavailable<T>(work: (onCommit: () => void) => Promise<T>) {
  let mayBeDone = false;
  try {
    const answer = await work(() => {
      mayBeDone = true;
    });
    reportDatabase();
    return answer;
  } catch (error) {
    if (!isUnavailable(error)) throw error;
    reportDatabase(error);
    throw new Unavailable(mayBeDone, error);
  }
}
