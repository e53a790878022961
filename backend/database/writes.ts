import { randomUUID } from 'node:crypto';
import type { Database } from './database.ts';

const CHANNEL = 'writes';
const BATCH_MS = 50;

/** PostgreSQL limits a notification to 8,000 characters. */
const MAX_PLACES = 150;

type Listener = (places: ReadonlySet<string>) => void;

export type Writes = ReturnType<typeof openWrites>;

/** Announces which tables and columns were written to, to listeners in this process and on other servers. */
export function openWrites({ pool, listen }: Database) {
  const self = randomUUID();
  const listeners: Listener[] = [];
  const pending = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function notifyServers() {
    timer = undefined;
    const places = [...pending];
    pending.clear();
    while (places.length) {
      const text = [self, ...places.splice(0, MAX_PLACES)].join(' ');
      // Without it, other servers refresh their caches within a second anyway.
      pool.query('select pg_notify($1, $2)', [CHANNEL, text]).catch(() => {});
    }
  }

  function tell(places: ReadonlySet<string>) {
    for (const hear of listeners) hear(places);
  }

  const silence = listen?.(CHANNEL, (text) => {
    const [server, ...places] = text.split(' ');
    if (server !== self) tell(new Set(places));
  });

  return {
    /** Called after each commit. */
    publish(places: ReadonlySet<string>) {
      if (!places.size) return;
      tell(places);
      if (!listen) return;
      for (const place of places) pending.add(place);
      timer ??= setTimeout(notifyServers, BATCH_MS);
    },
    hear(hearer: Listener) {
      listeners.push(hearer);
    },
    async close() {
      clearTimeout(timer);
      await silence?.();
    },
  };
}
