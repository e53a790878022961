import { markOf, viewsOn } from '../database/views.ts';
import type { Writes } from '../database/writes.ts';
import type { Store } from '../store.ts';

/** What is written within so many milliseconds is told together. */
const TOGETHER = 50;
/** Looking at what was written takes a tenth of the time at most. */
const REST = 9;
/** Some views move with time. */
const AGAIN = 30_000;

/** Short for what each of some views answers. */
export type Marks = Record<string, string | undefined>;

export interface Listener {
  /** The views that it follows. */
  readonly names: readonly string[];
  hear(marks: Marks): void;
  end(): void;
}

export type News = ReturnType<typeof openNews>;

/**
 * Tells listeners which views answer something else than before. A view is named only once that is so: the mere time
 * of a write could tell of rows that the view doesn't show.
 */
export function openNews(store: Store, writes: Writes) {
  const listeners = new Set<Listener>();
  /** What each view that somebody follows answered last. */
  const marks = new Map<string, string>();
  let written = new Set<string>();
  let restsUntil = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let turn = Promise.resolve();

  /** One look at a time: a write during one is seen by the next. */
  function inTurn(work: () => Promise<void>) {
    turn = turn.then(work).catch((error) => console.error('The news could not be read:', error.message));
    return turn;
  }

  /** Looks at some views, and notes those that have changed. */
  async function look(names: Iterable<string>) {
    const changed: string[] = [];
    for (const name of names) {
      const mark = markOf(await store.view(name, new URLSearchParams('select=*')));
      if (mark !== marks.get(name)) changed.push(name);
      marks.set(name, mark);
    }
    return changed;
  }

  function tell(listener: Listener, names: readonly string[]) {
    const told = listener.names.filter((name) => names.includes(name));
    if (told.length) listener.hear(Object.fromEntries(told.map((name) => [name, marks.get(name)])));
  }

  async function lookAndTell(names: Iterable<string>) {
    const changed = await look(names);
    for (const listener of listeners) tell(listener, changed);
  }

  async function lookAtWritten() {
    const places = written;
    written = new Set();
    const followed = viewsOn(places, await store.views()).filter((name) => marks.has(name));
    await lookAndTell(followed);
  }

  function lookSoon() {
    timer ??= setTimeout(
      async () => {
        const began = Date.now();
        await inTurn(lookAtWritten);
        restsUntil = Date.now() + REST * (Date.now() - began);
        timer = undefined;
        if (written.size) lookSoon();
      },
      Math.max(TOGETHER, restsUntil - Date.now()),
    );
  }

  writes.hear((places) => {
    for (const place of places) written.add(place);
    lookSoon();
  });

  const clock = setInterval(() => {
    const followed = new Set(Array.from(listeners, ({ names }) => names).flat());
    for (const name of marks.keys()) if (!followed.has(name)) marks.delete(name);
    void inTurn(() => lookAndTell(marks.keys()));
  }, AGAIN);

  return {
    /** Tells a new listener how things stand, and from then on what changes. */
    join(listener: Listener) {
      listeners.add(listener);
      return inTurn(async () => {
        const views = await store.views();
        await look(listener.names.filter((name) => views.has(name) && !marks.has(name)));
        tell(listener, listener.names);
      });
    },
    leave(listener: Listener) {
      listeners.delete(listener);
    },
    async close() {
      clearInterval(clock);
      clearTimeout(timer);
      marks.clear();
      for (const { end } of listeners) end();
      await turn;
    },
  };
}
