/** `/news/v1/stream`: server-sent events that tell open pages what has changed. */
import type { ServerResponse } from 'node:http';
import type { Tokens } from '../accounts/tokens.ts';
import { need } from '../define.ts';
import type { HttpRequest, Routes } from '../http/http.ts';
import { networkLimits } from '../http/rate-limit.ts';
import type { News } from '../news/news.ts';
import type { Sources } from '../news/sources.ts';

/** Milliseconds. Networks close silent connections after about 30 seconds. */
const HEARTBEAT_MS = 12_000;
const MAX_NAMES = 60;
/** In total. 2,000 are reserved for players. */
const MAX_STREAMS = { guests: 8000, all: 10_000 };
/** Per network or account. Some schools and offices share one address. */
const MAX_STREAMS_BY = { address: 100, account: 10 };
/** Bytes. Slower readers are disconnected, and catch up on a new stream. */
const MAX_UNREAD_BYTES = 100_000;
/** Milliseconds per open stream. Pages spread their requests over this time after a change. */
const SPREAD_MS = 2;

interface Services {
  news: News;
  sources: Sources;
  tokens: Tokens;
}

export function newsRoutes({ news, sources, tokens }: Services): Routes {
  const streams = new Set<ServerResponse>();
  /** Open streams by account or network, and of all guests. */
  const counts = new Map<string, number>();

  setInterval(() => {
    for (const connection of streams) connection.write(':\n\n');
  }, HEARTBEAT_MS).unref();

  /** Returns the counters for a new stream, with their limits. */
  function streamLimits({ from }: HttpRequest, account?: string) {
    if (account) return new Map([[account, MAX_STREAMS_BY.account]]);
    return networkLimits(from, MAX_STREAMS_BY.address).set('guests', MAX_STREAMS.guests);
  }

  function needRoom(places: ReadonlyMap<string, number>) {
    const hasRoom = Array.from(places).every(([place, most]) => (counts.get(place) ?? 0) < most);
    need(hasRoom && streams.size < MAX_STREAMS.all, 'too_many_streams', 429);
  }

  function count(places: ReadonlyMap<string, number>, change: 1 | -1) {
    for (const place of places.keys()) {
      const left = (counts.get(place) ?? 0) + change;
      if (left) counts.set(place, left);
      else counts.delete(place);
    }
  }

  /** Returns the names in the request by their keys. */
  async function followed({ address }: HttpRequest, session?: string) {
    const names = (address.searchParams.get('names') ?? '').split(',').slice(0, MAX_NAMES);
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
      const places = streamLimits(visit, session?.account);
      needRoom(places);

      function live(connection: ServerResponse) {
        if (connection.destroyed) return;
        // This response is queued behind another one on the same connection, and would never be sent or closed.
        if (!connection.socket) return void connection.req.socket.destroy();
        const listener = {
          follows,
          send(hashes: object) {
            connection.write(`retry: ${SPREAD_MS * streams.size}\ndata: ${JSON.stringify(hashes)}\n\n`);
            if (connection.writableLength > MAX_UNREAD_BYTES) connection.destroy();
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
      // Proxies have to forward every line at once. Compressing ones would buffer them.
      const headers = {
        'x-accel-buffering': 'no',
        'cache-control': 'no-store, no-transform',
        // Some proxies only check this.
        'content-encoding': 'identity',
      };
      return { type: 'text/event-stream', headers, live };
    },
  };
}
