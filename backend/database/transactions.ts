import { setTimeout as pause } from 'node:timers/promises';
import { isStalePlan } from './retry.ts';
import { logError, Unavailable } from './unavailable.ts';

type Work<T> = () => Promise<T>;

/** So often a transaction is tried beside the others. Nobody waits for what the city does by itself. */
const BESIDE = { player: 2, city: 8 };
const MOST_TRIES = 50;

/**
 * Whether PostgreSQL wants a transaction to begin again: after a serialization failure or a deadlock, or as its connection
 * knows a table as it was.
 */
export function needsRetry(error: unknown) {
  return ['40001', '40P01'].includes((error as { code?: string }).code ?? '') || isStalePlan(error);
}

/**
 * Runs transactions side by side, and retries those that have to begin again. After a few tries one runs alone, else the
 * same ones would get in each other's way for long; only those of other servers can still disturb it.
 */
export function transactionRunner() {
  const underWay = new Set<Promise<unknown>>();
  let alone: Promise<unknown> = Promise.resolve();

  async function together<T>(work: Work<T>) {
    for (let seen: unknown; seen !== alone; ) {
      seen = alone;
      await seen;
    }
    const mine = work();
    underWay.add(mine);
    return mine.finally(() => underWay.delete(mine));
  }

  /** Whoever comes meanwhile waits. */
  function byItself<T>(work: Work<T>) {
    const mine = alone.then(() => Promise.allSettled(underWay)).then(work);
    alone = mine.catch(() => {});
    return mine;
  }

  async function retry<T>(work: Work<T>) {
    for (let tries = 1; ; tries++) {
      try {
        return await work();
      } catch (error) {
        if (!needsRetry(error)) throw error;
        if (tries === MOST_TRIES) {
          logError('Others came between a transaction each time:', error);
          throw new Unavailable(false, error);
        }
      }
      await pause(tries * 5 * Math.random());
    }
  }

  return async <T>(work: Work<T>, who: keyof typeof BESIDE) => {
    for (let tries = 0; tries < BESIDE[who]; tries++) {
      try {
        return await together(work);
      } catch (error) {
        if (!needsRetry(error)) throw error;
      }
    }
    return byItself(() => retry(work));
  };
}
