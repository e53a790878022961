import { marksOf } from './news/news.ts';
import { onWho } from './player.ts';
import { slot } from './slot.ts';

/** What the server last told the player about something, when, and the reading under way. */
export interface LastAnswer<T> {
  d: T | null;
  at: number;
  busy: Promise<T> | null;
  /** What it depends on showed this then. */
  marks?: string | undefined;
}

interface News {
  /** The views and signs that it depends on. */
  follows: string[];
  /** In milliseconds: so long it is believed while none of them changes, as it also moves with time. */
  lasts: number;
}

/** Has everything asked again that was told, or is on its way: whoever links a wallet pays other prices. */
export const renewAnswers = slot(() => {});

export function noAnswer<T>(): LastAnswer<T> {
  return { d: null, at: 0, busy: null };
}

/**
 * A function that reads it, unless it is fresh. Whoever asks meanwhile waits for the same answer; by force, it is asked
 * anew, as what is under way may not tell of what the player has just done. It is fresh for some milliseconds, or until
 * the server tells of a change.
 */
export function readerOf<T>(last: LastAnswer<T>, ask: () => Promise<T>, milliseconds: number, news?: News) {
  return (force = false): Promise<T> => {
    if (last.busy && !force) return last.busy;
    const marks = news && marksOf(...news.follows);
    const age = Date.now() - last.at;
    const isFresh = news && marks ? marks === last.marks && age < news.lasts : age < milliseconds;
    if (!force && last.d && isFresh) return Promise.resolve(last.d);
    const reading = ask();
    last.busy = reading;
    // By the time the answer comes, somebody else may play.
    const isOurs = () => last.busy === reading;
    reading.then(
      (d) => isOurs() && Object.assign(last, { d, at: Date.now(), busy: null, marks }),
      () => isOurs() && Object.assign(last, { busy: null }),
    );
    return reading;
  };
}

/** Whoever plays next is told something else. */
export function forgetWithPlayer(name: string, last: LastAnswer<unknown>) {
  onWho.after(name, () => Object.assign(last, noAnswer()));
  renewAnswers.after(name, () => Object.assign(last, { at: 0, busy: null }));
}
