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

/** Tells callers when the database was away. What was asked to be kept may be kept, although nobody has said so. */
export async function orAway<T>(work: (keeping: () => void) => Promise<T>) {
  let mayBeDone = false;
  try {
    return await work(() => {
      mayBeDone = true;
    });
  } catch (error) {
    throw isAway(error) ? new Away(mayBeDone, error) : error;
  }
}
