import { setTimeout as pause } from 'node:timers/promises';
import { isStalePlan } from './retry.ts';
import { logError, Unavailable } from './unavailable.ts';

type Work<T> = () => Promise<T>;

/** Attempts next to other transactions, before one runs exclusively. Background jobs can wait longer than players. */
const CONCURRENT_ATTEMPTS = { player: 2, city: 8 };
const MAX_ATTEMPTS = 50;

/** Whether PostgreSQL asks to retry: after a conflict or a deadlock, or with an outdated prepared statement. */
export function needsRetry(error: unknown) {
  return ['40001', '40P01'].includes((error as { code?: string }).code ?? '') || isStalePlan(error);
}

/**
 * Runs transactions concurrently, and retries those that conflict. After a few attempts a transaction runs exclusively,
 * as the same ones would collide again and again. Only other servers can still get in its way.
 */
export function transactionRunner() {
  const running = new Set<Promise<unknown>>();
  let lastExclusive: Promise<unknown> = Promise.resolve();

  async function runConcurrently<T>(work: Work<T>) {
    for (let awaited: unknown; awaited !== lastExclusive; ) {
      awaited = lastExclusive;
      await awaited;
    }
    const result = work();
    running.add(result);
    return result.finally(() => running.delete(result));
  }

  /** Waits for running transactions to end, and holds up new ones. */
  function runExclusively<T>(work: Work<T>) {
    const result = lastExclusive.then(() => Promise.allSettled(running)).then(work);
    lastExclusive = result.catch(() => {});
    return result;
  }

  async function retry<T>(work: Work<T>) {
    for (let tries = 1; ; tries++) {
      try {
        return await work();
      } catch (error) {
        if (!needsRetry(error)) throw error;
        if (tries === MAX_ATTEMPTS) {
          logError('A transaction failed after too many conflicts:', error);
          throw new Unavailable(false, error);
        }
      }
      await pause(tries * 5 * Math.random());
    }
  }

  return async <T>(work: Work<T>, caller: keyof typeof CONCURRENT_ATTEMPTS) => {
    for (let tries = 0; tries < CONCURRENT_ATTEMPTS[caller]; tries++) {
      try {
        return await runConcurrently(work);
      } catch (error) {
        if (!needsRetry(error)) throw error;
      }
    }
    return runExclusively(() => retry(work));
  };
}
