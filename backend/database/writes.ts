import { randomUUID } from 'node:crypto';
import type { Database } from './database.ts';

const CHANNEL = 'writes';
/** Other servers hear of all writes within so many milliseconds at once. */
const TOGETHER = 50;

/** PostgreSQL passes 8,000 characters on at once. */
const MOST_PLACES = 150;

type Hearer = (places: ReadonlySet<string>) => void;

export type Writes = ReturnType<typeof openWrites>;

/**
 * Tells which tables and columns are written to: at once by this server, and through the database by others that share
 * it.
 */
export function openWrites({ pool, listen }: Database) {
  const self = randomUUID();
  const hearers: Hearer[] = [];
  const untold = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function tellOthers() {
    timer = undefined;
    const places = [...untold];
    untold.clear();
    while (places.length) {
      const text = [self, ...places.splice(0, MOST_PLACES)].join(' ');
      // Whoever misses it looks for itself before long.
      pool.query('select pg_notify($1, $2)', [CHANNEL, text]).catch(() => {});
    }
  }

  function tell(places: ReadonlySet<string>) {
    for (const hear of hearers) hear(places);
  }

  const silence = listen?.(CHANNEL, (text) => {
    const [server, ...places] = text.split(' ');
    if (server !== self) tell(new Set(places));
  });

  return {
    /** A transaction that wrote there is through. */
    note(places: ReadonlySet<string>) {
      if (!places.size) return;
      tell(places);
      if (!listen) return;
      for (const place of places) untold.add(place);
      timer ??= setTimeout(tellOthers, TOGETHER);
    },
    hear(hearer: Hearer) {
      hearers.push(hearer);
    },
    async close() {
      clearTimeout(timer);
      await silence?.();
    },
  };
}
