import { onWho } from './player.ts';

/** What the server last told the player about something, when, and the reading under way. */
export interface LastAnswer<T> {
  d: T | null;
  at: number;
  busy: Promise<T> | null;
}

export function noAnswer<T>(): LastAnswer<T> {
  return { d: null, at: 0, busy: null };
}

/** A function that reads it, unless it is fresh, or by force. Whoever asks meanwhile waits for the same answer. */
export function readerOf<T>(last: LastAnswer<T>, ask: () => Promise<T>, milliseconds: number) {
  return (force = false): Promise<T> => {
    if (last.busy) return last.busy;
    if (!force && last.d && Date.now() - last.at < milliseconds) return Promise.resolve(last.d);
    const reading = ask();
    last.busy = reading;
    // By the time the answer comes, somebody else may play.
    const isOurs = () => last.busy === reading;
    reading.then(
      (d) => isOurs() && Object.assign(last, { d, at: Date.now(), busy: null }),
      () => isOurs() && Object.assign(last, { busy: null }),
    );
    return reading;
  };
}

/** Whoever plays next is told something else. */
export function forgetWithPlayer(name: string, last: LastAnswer<unknown>) {
  onWho.after(name, () => Object.assign(last, noAnswer()));
}
