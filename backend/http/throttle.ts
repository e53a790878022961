import { performance } from 'node:perf_hooks';
import { setImmediate as otherWork, setTimeout as pause } from 'node:timers/promises';

/** Milliseconds for which requests count, and the longest delay. */
const WINDOW_MS = 10_000;
const MAX_DELAY_MS = 1000;
/** More requests than a page needs to open the city. */
const MAX_FREE_REQUESTS = 40;
/** The share of its time from which a server counts as busy. */
const BUSY_LOAD = 0.7;
/** Milliseconds between two looks at the load. */
const LOAD_INTERVAL_MS = 40;

/** Returns a function that measures the load since its last call, from 0 to 1. */
export function serverLoad() {
  let last = performance.eventLoopUtilization();
  return () => {
    const now = performance.eventLoopUtilization();
    const { utilization } = performance.eventLoopUtilization(now, last);
    last = now;
    return utilization;
  };
}

/**
 * While the server is busy, delays visitors with many requests, unless they are alone in the city. Players' actions are
 * never delayed, and don't count as requests.
 */
export function throttle(howBusy = serverLoad(), limit = MAX_FREE_REQUESTS) {
  const requests = new Map<string, number>();
  let resetAt = performance.now();
  let measuredAt = 0;
  let isBusy = false;
  let wereOthers = false;
  let last: Promise<unknown> = Promise.resolve();

  function isServerBusy() {
    const now = performance.now();
    if (now - measuredAt < LOAD_INTERVAL_MS) return isBusy;
    measuredAt = now;
    isBusy = howBusy() > BUSY_LOAD;
    return isBusy;
  }

  return async (visitor: string, isPlayer = false) => {
    const began = performance.now();
    if (began - resetAt > WINDOW_MS) {
      wereOthers = requests.size > 1;
      // Visitors with many requests start the next period at the limit.
      for (const [client, count] of requests)
        if (count > limit) requests.set(client, limit);
        else requests.delete(client);
      resetAt = began;
    }
    const count = (requests.get(visitor) ?? 0) + Number(!isPlayer);
    requests.set(visitor, count);
    if (isPlayer || count <= limit || !(wereOthers || requests.size > 1)) return;
    while (isServerBusy() && performance.now() - began < MAX_DELAY_MS)
      await pause(LOAD_INTERVAL_MS * (0.5 + Math.random()));
    // One at a time. Otherwise all delayed requests would run before any new one.
    last = last.then(() => otherWork());
    await last;
  };
}
