/** The database has gone away for a moment, such as for a restart. Without `mayBeDone`, nothing of the call was done. */
export class Away extends Error {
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
  /^(Connection terminated|Client has encountered a connection error|timeout exceeded when trying)/;

export function isAway(error: unknown) {
  const { code = '', syscall, message = '' } = Object(error) as Record<string, string | undefined>;
  return CODES.test(code) || syscall === 'connect' || WORDS.test(message);
}

let isGone = false;

/** Tells the operator once that the database is away, whatever fails meanwhile, and once that it is back. */
export function noteAway(cause?: unknown) {
  if (isGone === Boolean(cause)) return;
  isGone = Boolean(cause);
  console.error(cause ? `The database is away: ${(cause as Error).message}` : 'The database is back.');
}

/** Tells the operator of something that failed, unless the database was away, which has been said. */
export function complain(what: string, error: Error) {
  if (!(error instanceof Away)) console.error(what, error.stack);
}

/** Tells callers when the database was away. What was asked to be kept may be kept, although nobody has said so. */
export async function orAway<T>(work: (keeping: () => void) => Promise<T>) {
  let mayBeDone = false;
  try {
    const answer = await work(() => {
      mayBeDone = true;
    });
    noteAway();
    return answer;
  } catch (error) {
    if (!isAway(error)) throw error;
    noteAway(error);
    throw new Away(mayBeDone, error);
  }
}
