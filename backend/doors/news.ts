/** `/news/v1/stream`: an answer without an end, which tells an open page what has changed. */
import type { ServerResponse } from 'node:http';
import type { Tokens } from '../accounts/tokens.ts';
import { need } from '../define.ts';
import type { Doors, Visit } from '../http/http.ts';
import type { News } from '../news/news.ts';
import type { Sources } from '../news/sources.ts';

/** Well within the half minute after which networks cut a silent connection. */
const PULSE = 12_000;
const MOST_NAMES = 60;
const MOST_STREAMS = 10_000;
/** Some schools and offices have one address for everybody. */
const MOST = { address: 100, account: 10 };
/** Whoever reads so slowly is let go, and catches up on a new stream. */
const MOST_UNREAD = 100_000;
/** So many milliseconds for each listener are there for all of them to ask what they were told of. */
const PACE = 2;

interface Needs {
  news: News;
  sources: Sources;
  tokens: Tokens;
}

export function newsDoors({ news, sources, tokens }: Needs): Doors {
  /** Who has opened which. */
  const streams = new Map<ServerResponse, string>();

  setInterval(() => {
    for (const connection of streams.keys()) connection.write(':\n\n');
  }, PULSE).unref();

  function needRoom(who: string, most: number) {
    const theirs = Array.from(streams.values()).filter((other) => other === who).length;
    need(streams.size < MOST_STREAMS && theirs < most, 'too_many_streams', 429);
  }

  /** What is named in a visit's address, by its keys. */
  async function followed({ address }: Visit, session?: string) {
    const names = (address.searchParams.get('names') ?? '').split(',').slice(0, MOST_NAMES);
    const follows = new Map<string, string>();
    for (const name of names) {
      const key = await sources.keyOf(name, session);
      if (key) follows.set(key, name);
    }
    return follows;
  }

  return {
    async 'GET /news/v1/stream'(visit) {
      need(visit.method === 'GET', 'not_found', 404);
      const session = await tokens.session(visit.headers.authorization);
      const who = session?.account ?? visit.from;
      needRoom(who, session ? MOST.account : MOST.address);
      const follows = await followed(visit, session?.id);

      function live(connection: ServerResponse) {
        if (connection.destroyed) return;
        const listener = {
          follows,
          hear(marks: object) {
            connection.write(`retry: ${PACE * streams.size}\ndata: ${JSON.stringify(marks)}\n\n`);
            if (connection.writableLength > MOST_UNREAD) connection.destroy();
          },
          end: () => void connection.end(),
        };
        streams.set(connection, who);
        connection.once('close', () => {
          streams.delete(connection);
          news.leave(listener);
        });
        void news.join(listener);
      }
      // A proxy on the way has to pass on every line at once.
      return { type: 'text/event-stream', headers: { 'x-accel-buffering': 'no' }, live };
    },
  };
}
