/** Runs in a test's server before its own code, and advances its clock on request. */
import fs from 'node:fs';

/** Test data needn't survive a power cut, and waiting for the disk would slow down most requests. */
fs.fsyncSync = () => {};

const { now } = Date;
/** Milliseconds by which the city's clock is ahead, and how much more its chain's. */
const ahead = { city: 0, chain: 0 };
Date.now = () => now() + ahead.city + ahead.chain;
globalThis.Date = new Proxy(Date, {
  construct: (date, given) => Reflect.construct(date, given.length ? given : [now() + ahead.city]),
});

/**
 * The server's intervals.
 * @type {Map<unknown, { work(): void, every: number }>}
 */
const intervals = new Map();
const { setInterval: begin, clearInterval: end } = globalThis;
Object.assign(globalThis, {
  /** @type {(work: () => void, every: number) => unknown} */
  setInterval(work, every) {
    const timer = begin(work, every);
    intervals.set(timer, { work, every });
    return timer;
  },
  /** @type {(timer: NodeJS.Timeout) => void} */
  clearInterval(timer) {
    intervals.delete(timer);
    end(timer);
  },
});

process.on('message', (/** @type {{ seconds: number, where: 'city' | 'chain' }} */ { seconds, where }) => {
  ahead[where] += 1000 * seconds;
  const due = where === 'city' ? [...intervals.values()].filter(({ every }) => every <= 1000 * seconds) : [];
  for (const { work } of due) work();
  process.send?.(ahead);
});
