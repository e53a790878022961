/** Runs in a test's server before its own code, and lets time pass when the test says so. */
import fs from 'node:fs';

/** A test's city needn't outlive a power cut, and most of its answers would wait for the disk. */
fs.fsyncSync = () => {};

const { now } = Date;
/** In milliseconds: what has passed for the whole city, and beyond that on its chain. */
const ahead = { city: 0, chain: 0 };
Date.now = () => now() + ahead.city + ahead.chain;
globalThis.Date = new Proxy(Date, {
  construct: (date, given) => Reflect.construct(date, given.length ? given : [now() + ahead.city]),
});

/**
 * What the server does every so many milliseconds.
 * @type {Map<unknown, { work(): void, every: number }>}
 */
const rounds = new Map();
const { setInterval: begin, clearInterval: end } = globalThis;
Object.assign(globalThis, {
  /** @type {(work: () => void, every: number) => unknown} */
  setInterval(work, every) {
    const timer = begin(work, every);
    rounds.set(timer, { work, every });
    return timer;
  },
  /** @type {(timer: NodeJS.Timeout) => void} */
  clearInterval(timer) {
    rounds.delete(timer);
    end(timer);
  },
});

process.on('message', (/** @type {{ seconds: number, where: 'city' | 'chain' }} */ { seconds, where }) => {
  ahead[where] += 1000 * seconds;
  const due = where === 'city' ? [...rounds.values()].filter(({ every }) => every <= 1000 * seconds) : [];
  for (const { work } of due) work();
  process.send?.(ahead);
});
