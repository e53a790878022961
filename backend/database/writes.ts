import { randomUUID } from 'node:crypto';
import type { Database } from './database.ts';

const CHANNEL = 'writes';
const BATCH_MS = 50;

/** PostgreSQL limits a notification to 8,000 characters. */
const MAX_NAMES = 150;

type Listener = (names: ReadonlySet<string>) => void;

export type Writes = ReturnType<typeof openWrites>;

/** Announces which tables and columns were written to, to listeners in this process and on other servers. */
export function openWrites({ pool, listen }: Database) {
  const self = randomUUID();
  const listeners: Listener[] = [];
  const pending = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function notifyServers() {
    timer = undefined;
    const names = [...pending];
    pending.clear();
    while (names.length) {
      const text = [self, ...names.splice(0, MAX_NAMES)].join(' ');
      // Without it, other servers refresh their caches within a second anyway.
      pool.query('select pg_notify($1, $2)', [CHANNEL, text]).catch(() => {});
    }
  }

  function notifyListeners(names: ReadonlySet<string>) {
    for (const listener of listeners) listener(names);
  }

  const unsubscribe = listen?.(CHANNEL, (text) => {
    const [server, ...names] = text.split(' ');
    if (server !== self) notifyListeners(new Set(names));
  });

  return {
    /** Called after each commit. */
    publish(names: ReadonlySet<string>) {
      if (!names.size) return;
      notifyListeners(names);
      if (!listen) return;
      for (const name of names) pending.add(name);
      timer ??= setTimeout(notifyServers, BATCH_MS);
    },
    subscribe(listener: Listener) {
      listeners.push(listener);
    },
    async close() {
      clearTimeout(timer);
      await unsubscribe?.();
    },
  };
}
