/** PostgreSQL reports this when a prepared statement's table has changed, as during an update of the game. */
const STALE_PLAN = '0A000';

/** Whether the connection has to be replaced, as its prepared statements are outdated. */
export function isStalePlan(error: unknown) {
  return Object(error).code === STALE_PLAN;
}

/** More than the pool has, as all of its connections may be outdated. */
const MAX_CONNECTIONS = 20;

/** Retries on another connection while the error is a passing one. */
export async function retry<T>(work: () => Promise<T>, isPassing = isStalePlan) {
  for (let others = MAX_CONNECTIONS; ; others--) {
    try {
      return await work();
    } catch (error) {
      if (!others || !isPassing(error)) throw error;
    }
  }
}
