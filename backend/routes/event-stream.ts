/** `/news/v1/stream`: server-sent events, which tell an open page what has changed. */
import type { ServerResponse } from 'node:http';
import type { Tokens } from '../accounts/tokens.ts';
import { need } from '../define.ts';
import type { Routes, Visit } from '../http/http.ts';
import { sharesOf } from '../http/rate-limit.ts';
import type { News } from '../news/news.ts';
import type { Sources } from '../news/sources.ts';

/** Well within the half minute after which networks cut a silent connection. */
const PULSE = 12_000;
const MOST_NAMES = 60;
/** Of all together. What guests leave is for players. */
const MOST_STREAMS = { guests: 8000, all: 10_000 };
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

export function newsRoutes({ news, sources, tokens }: Needs): Routes {
  const streams = new Set<ServerResponse>();
  /** How many of them each account or network has, and all guests together. */
  const counts = new Map<string, number>();

  setInterval(() => {
    for (const connection of streams) connection.write(':\n\n');
  }, PULSE).unref();

  /** Whose streams one more counts among, and how many those may have. */
  function placesOf({ from }: Visit, account?: string) {
    if (account) return new Map([[account, MOST.account]]);
    return sharesOf(from, MOST.address).set('guests', MOST_STREAMS.guests);
  }

  function needRoom(places: ReadonlyMap<string, number>) {
    const hasRoom = Array.from(places).every(([place, most]) => (counts.get(place) ?? 0) < most);
    need(hasRoom && streams.size < MOST_STREAMS.all, 'too_many_streams', 429);
  }

  function count(places: ReadonlyMap<string, number>, change: 1 | -1) {
    for (const place of places.keys()) {
      const left = (counts.get(place) ?? 0) + change;
      if (left) counts.set(place, left);
      else counts.delete(place);
    }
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
      const follows = await followed(visit, session?.id);
      const places = placesOf(visit, session?.account);
      needRoom(places);

      function live(connection: ServerResponse) {
        if (connection.destroyed) return;
        // Behind another answer nobody would hear it, and it wouldn't end with its connection.
        if (!connection.socket) return void connection.req.socket.destroy();
        const listener = {
          follows,
          hear(marks: object) {
            connection.write(`retry: ${PACE * streams.size}\ndata: ${JSON.stringify(marks)}\n\n`);
            if (connection.writableLength > MOST_UNREAD) connection.destroy();
          },
          end() {
            leave();
            connection.end();
          },
        };
        function leave() {
          if (!streams.delete(connection)) return;
          count(places, -1);
          news.leave(listener);
        }
        streams.add(connection);
        count(places, 1);
        connection.once('close', leave);
        void news.join(listener);
      }
      // A proxy on the way has to pass on every line at once: one that compresses would wait for more.
      const headers = {
        'x-accel-buffering': 'no',
        'cache-control': 'no-store, no-transform',
        // Some look only at this.
        'content-encoding': 'identity',
      };
      return { type: 'text/event-stream', headers, live };
    },
  };
}
