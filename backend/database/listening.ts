import pg from 'pg';
import { noticingSilence } from './unavailable.ts';

/** Milliseconds before reconnecting. */
const PAUSE = 2000;

/** Subscribes to a PostgreSQL channel, reconnecting when needed. Returns a function that unsubscribes. */
export function listenOn(connectionString: string, channel: string, hear: (text: string) => void) {
  let client: pg.Client | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;

  async function connect() {
    const opened = new pg.Client({ connectionString, ...noticingSilence });
    client = opened;
    opened.on('notification', ({ payload = '' }) => hear(payload));
    opened.on('error', () => opened.end().catch(() => {}));
    opened.once('end', () => {
      if (!isOver) retry = setTimeout(connect, PAUSE);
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
