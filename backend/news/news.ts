import { isUnavailable, logError, Unavailable } from '../database/unavailable.ts';
import type { Writes } from '../database/writes.ts';
import type { Sources } from './sources.ts';

/** What is written within so many milliseconds is told together. */
const TOGETHER = 50;
/** Looking at what was written takes a tenth of the time at most. */
const REST = 9;
/** What was said or agreed on for a time to come shows then, and some views move with time. */
const AGAIN = { signs: 3000, views: 30_000 };

/** Short for what some views and signs show. */
export type Marks = Record<string, string | undefined>;

export interface Listener {
  /** The names that it follows, each by its key. */
  readonly follows: ReadonlyMap<string, string>;
  hear(marks: Marks): void;
  end(): void;
}

export type News = ReturnType<typeof openNews>;

/**
 * Tells listeners which views and signs show something else than before. They are named only once that is so: the mere
 * time of a write could tell of rows that nobody may read.
 */
export function openNews(sources: Sources, writes: Writes) {
  const listeners = new Set<Listener>();
  /** Those who haven't been told yet how things stand. */
  const newcomers = new Set<Listener>();
  /** What everything that somebody follows has shown last; nothing for what could never be read. */
  const marks = new Map<string, string | undefined>();
  let written = new Set<string>();
  let restsUntil = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let turn = Promise.resolve();

  /** One look at a time: a write during one is seen by the next. */
  function inTurn(work: () => Promise<void>) {
    turn = turn.then(work).catch((error) => logError('The news could not be read:', error));
    return turn;
  }

  /** One name that can't be read keeps the others from nobody. */
  async function read(name: string, parts: string[]) {
    try {
      return await sources.look(name, parts);
    } catch (error) {
      if (error instanceof Unavailable || isUnavailable(error)) throw error;
      logError(`The news of ${name} could not be read:`, error as Error);
      const keys = parts.map((part) => (part ? `${name}:${part}` : name));
      return new Map(keys.map((key) => [key, marks.get(key)]));
    }
  }

  /** Looks at some keys, and tells those that have changed. */
  async function look(keys: Iterable<string>) {
    const parts = new Map<string, string[]>();
    for (const key of keys) {
      const [name = '', part = ''] = key.split(':');
      const theirs = parts.get(name) ?? [];
      theirs.push(part);
      parts.set(name, theirs);
    }
    const changed = new Set<string>();
    for (const [name, theirs] of parts)
      for (const [key, mark] of await read(name, theirs)) {
        if (mark !== marks.get(key)) changed.add(key);
        marks.set(key, mark);
      }
    return changed;
  }

  function tell({ follows, hear }: Listener, keys: ReadonlySet<string>) {
    const told = Array.from(follows).filter(([key]) => keys.has(key));
    if (told.length) hear(Object.fromEntries(told.map(([key, name]) => [name, marks.get(key)])));
  }

  /** Looks again at everything with one of these names. */
  async function lookAgain(names: ReadonlySet<string>) {
    const keys = Array.from(marks.keys()).filter((key) => names.has(key.split(':', 1)[0] ?? ''));
    const changed = await look(keys);
    if (changed.size) for (const listener of listeners) tell(listener, changed);
  }

  async function lookAtWritten() {
    const places = written;
    written = new Set();
    await lookAgain(await sources.on(places));
  }

  function lookSoon() {
    timer ??= setTimeout(
      async () => {
        const began = performance.now();
        await inTurn(lookAtWritten);
        restsUntil = performance.now() + REST * (performance.now() - began);
        timer = undefined;
        if (written.size) lookSoon();
      },
      Math.max(TOGETHER, restsUntil - performance.now()),
    );
  }

  writes.hear((places) => {
    for (const place of places) written.add(place);
    lookSoon();
  });

  function forgetUnfollowed() {
    const followed = new Set(Array.from(listeners, ({ follows }) => [...follows.keys()]).flat());
    for (const key of marks.keys()) if (!followed.has(key)) marks.delete(key);
  }

  async function lookAtAll(kind: keyof typeof AGAIN) {
    forgetUnfollowed();
    await lookAgain(await sources.all(kind));
  }

  /** All who have come meanwhile are greeted together: after a restart, these are all open pages. */
  async function greet() {
    const come = [...newcomers];
    const keys = new Set(come.flatMap(({ follows }) => [...follows.keys()]));
    try {
      await look(Array.from(keys).filter((key) => !marks.has(key)));
    } catch (error) {
      // They come again.
      for (const { end } of come) end();
      throw error;
    }
    for (const listener of come) {
      // Some have left again.
      if (!newcomers.delete(listener)) continue;
      listeners.add(listener);
      tell(listener, keys);
    }
  }

  const clocks = new Map<string, ReturnType<typeof setTimeout>>();

  function lookFromNowOn(kind: keyof typeof AGAIN, pause = AGAIN[kind]) {
    const clock = setTimeout(async () => {
      const began = performance.now();
      await inTurn(() => lookAtAll(kind));
      if (clocks.has(kind)) lookFromNowOn(kind, Math.max(AGAIN[kind], REST * (performance.now() - began)));
    }, pause);
    clocks.set(kind, clock);
  }

  lookFromNowOn('signs');
  lookFromNowOn('views');

  return {
    /** Tells a new listener first how everything stands that it follows, and from then on what changes. */
    join(listener: Listener) {
      newcomers.add(listener);
      return inTurn(greet);
    },
    leave(listener: Listener) {
      listeners.delete(listener);
      newcomers.delete(listener);
    },
    async close() {
      for (const clock of clocks.values()) clearTimeout(clock);
      clocks.clear();
      clearTimeout(timer);
      marks.clear();
      for (const { end } of [...listeners, ...newcomers]) end();
      await turn;
    },
  };
}
