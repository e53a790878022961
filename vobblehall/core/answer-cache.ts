import { versionsOf } from './news/news.ts';
import { onWho } from './player.ts';
import { slot } from './slot.ts';

/** The server's last answer, with its time, and the request in progress. */
export interface CachedAnswer<T> {
  d: T | null;
  at: number;
  busy: Promise<T> | null;
  /** The state of the views and signs that it depends on, when it was requested. */
  versions?: string | undefined;
}

interface Freshness {
  /** The views and signs that the answer depends on. */
  follows: string[];
  /** Milliseconds until it expires even without a change, as it also depends on the time. */
  maxAge: number;
}

/** Invalidates all cached answers, such as after linking a wallet, which changes prices. */
export const invalidateAnswers = slot(() => {});

export function createAnswerCache<T>(): CachedAnswer<T> {
  return { d: null, at: 0, busy: null };
}

/** Returns a function that reads through the cache. `force` asks again, even if a request is in progress. */
export function cachedReader<T>(
  last: CachedAnswer<T>,
  ask: () => Promise<T>,
  milliseconds: number,
  news?: Freshness,
) {
  return (force = false): Promise<T> => {
    if (last.busy && !force) return last.busy;
    const versions = news && versionsOf(...news.follows);
    const age = Date.now() - last.at;
    const isFresh = news && versions ? versions === last.versions && age < news.maxAge : age < milliseconds;
    if (!force && last.d && isFresh) return Promise.resolve(last.d);
    const reading = ask();
    last.busy = reading;
    // The player may change before the answer arrives.
    const isOurs = () => last.busy === reading;
    reading.then(
      (d) => isOurs() && Object.assign(last, { d, at: Date.now(), busy: null, versions }),
      () => isOurs() && Object.assign(last, { busy: null }),
    );
    return reading;
  };
}

/** Clears a cached answer when the player changes. */
export function clearOnPlayerChange(name: string, last: CachedAnswer<unknown>) {
  onWho.after(name, () => Object.assign(last, createAnswerCache()));
  invalidateAnswers.after(name, () => Object.assign(last, { at: 0, busy: null }));
}
