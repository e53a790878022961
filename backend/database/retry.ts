/** PostgreSQL's word for a question that was prepared before another version of the city changed its table. */
const OUTDATED = '0A000';

/** Whether a connection knows a table as it was. It has to end. */
export function isStalePlan(error: unknown) {
  return Object(error).code === OUTDATED;
}

/** More than a server has: all of them may be as old. */
const MOST_CONNECTIONS = 20;

/** Begins again, on another connection where one knew a table as it was. */
export async function retry<T>(work: () => Promise<T>, isPassing = isStalePlan) {
  for (let others = MOST_CONNECTIONS; ; others--) {
    try {
      return await work();
    } catch (error) {
      if (!others || !isPassing(error)) throw error;
    }
  }
}
