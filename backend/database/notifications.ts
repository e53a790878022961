import pg from 'pg';
import { keepAliveOptions } from './unavailable.ts';

const RECONNECT_DELAY_MS = 2000;

/** Subscribes to a PostgreSQL channel, reconnecting when needed. Returns a function that unsubscribes. */
export function subscribe(connectionString: string, channel: string, onMessage: (text: string) => void) {
  let client: pg.Client | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;

  async function connect() {
    const opened = new pg.Client({ connectionString, ...keepAliveOptions });
    client = opened;
    opened.on('notification', ({ payload = '' }) => onMessage(payload));
    opened.on('error', () => opened.end().catch(() => {}));
    opened.once('end', () => {
      if (!isOver) retry = setTimeout(connect, RECONNECT_DELAY_MS);
    });
    try {
      await opened.connect();
      await opened.query(`listen ${channel}`);
    } catch {
      await opened.end().catch(() => {});
    }
  }

  void connect();
  return async () => {
    isOver = true;
    clearTimeout(retry);
    await client?.end();
  };
}
