import { randomUUID } from 'node:crypto';
import type { Database } from './database.ts';

const CHANNEL = 'writes';
/** Milliseconds in which writes are collected before other servers are notified. */
const TOGETHER = 50;

/** PostgreSQL limits a notification to 8,000 characters. */
const MOST_PLACES = 150;

type Hearer = (places: ReadonlySet<string>) => void;

export type Writes = ReturnType<typeof openWrites>;

/** Announces which tables and columns were written to, to listeners in this process and on other servers. */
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
      // Without it, other servers refresh their caches within a second anyway.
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
    /** Called after each commit. */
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
