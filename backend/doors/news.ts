/** `/news/v1/stream`: an answer without an end, which tells an open page what has changed. */
import type { ServerResponse } from 'node:http';
import { need } from '../define.ts';
import type { Doors } from '../http/http.ts';
import type { News } from '../news/news.ts';

/** Well within the half minute after which networks cut a silent connection. */
const PULSE = 12_000;
const MOST_NAMES = 60;
const MOST_STREAMS = 10_000;
/** For each address: some schools and offices have one for everybody. */
const MOST_FROM_ONE = 100;
/** Whoever reads so slowly is let go, and catches up on a new stream. */
const MOST_UNREAD = 100_000;

export function newsDoors(news: News): Doors {
  const streams = new Map<ServerResponse, string>();

  setInterval(() => {
    for (const connection of streams.keys()) connection.write(':\n\n');
  }, PULSE).unref();

  function write(connection: ServerResponse, text: string) {
    connection.write(text);
    if (connection.writableLength > MOST_UNREAD) connection.destroy();
  }

  return {
    'GET /news/v1/stream'({ method, address, from }) {
      need(method === 'GET', 'not_found', 404);
      const theirs = [...streams.values()].filter((other) => other === from).length;
      need(streams.size < MOST_STREAMS && theirs < MOST_FROM_ONE, 'too_many_streams', 429);
      const names = (address.searchParams.get('names') ?? '').split(',');

      function live(connection: ServerResponse) {
        const listener = {
          names: names.slice(0, MOST_NAMES),
          hear: (marks: object) => write(connection, `data: ${JSON.stringify(marks)}\n\n`),
          end: () => void connection.end(),
        };
        streams.set(connection, from);
        connection.once('close', () => {
          streams.delete(connection);
          news.leave(listener);
        });
        void news.join(listener);
      }
      return { type: 'text/event-stream', live };
    },
  };
}
