import http from 'node:http';
import { asVisitor } from '../database/request-context.ts';
import { logError, Unavailable } from '../database/unavailable.ts';
import { need, Refused } from '../define.ts';
import { bodyReader } from './bodies.ts';
import { clientNetwork, type Proxies, unnamedProxy, visitorAt } from './client-address.ts';
import { type Handler, type HttpRequest, type HttpResponse, json, type Routes } from './http.ts';
import { send } from './sending.ts';
import { serverLoad, throttle } from './throttle.ts';

function addressOf(request: http.IncomingMessage) {
  const address = `http://${request.headers.host ?? 'localhost'}${request.url}`;
  need(request.url?.startsWith('/') && URL.canParse(address), 'bad_address');
  return new URL(address);
}

function decoded(path: string) {
  try {
    return decodeURIComponent(path);
  } catch {
    throw new Refused('bad_address');
  }
}

/** Pages from other origins may use this server as their `backend`. That is safe, as no cookie authorises a call. */
const corsHeaders = new Headers({
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PUT',
  'access-control-allow-headers': 'apikey, authorization, content-type, prefer, x-since, x-upsert',
  'access-control-expose-headers': 'etag, retry-after, x-changes, x-mark, x-now, x-reads',
  'access-control-max-age': '86400',
});

function isForOtherPages({ pathname }: URL) {
  return /^\/(rest|functions|auth|storage|news)\/v1\//.test(pathname);
}

/** More requests than a class of students causes when they all open the game. */
const MAX_FREE_REQUESTS = 3000;

/** Seconds. By then, players give up or press again. */
const SLOW_SECONDS = 10;
/** Milliseconds between two warnings. A blocked server delays every request. */
const WARNING_INTERVAL_MS = 60_000;

/** Sent if a call has changed nothing, so that the page may retry it. */
const TRY_AGAIN = 'try_again';

/** Whether the server stops reading the request. */
function stopsReading({ status }: Refused, { complete }: http.IncomingMessage) {
  return !complete && [408, 413, 503].includes(status);
}

/** Removes the query for the log, as it may contain a sign-in token. */
function pathForLog({ url }: http.IncomingMessage) {
  return url?.split('?')[0];
}

/** Turns an error into a response with a code for the page. Unexpected errors are only logged. */
function errorResponse(error: unknown, request: http.IncomingMessage): HttpResponse {
  if (error instanceof Unavailable)
    return errorResponse(new Refused(error.mayBeDone ? 'maybe_done' : TRY_AGAIN, 503), request);
  if (error instanceof Refused) {
    const headers = {
      ...(stopsReading(error, request) && { connection: 'close' }),
      // Allows the page to retry the call.
      ...(error.code === TRY_AGAIN && { 'retry-after': '1' }),
    };
    return json({ message: error.code, error: error.code }, { status: error.status, headers });
  }
  logError(`${request.method} ${pathForLog(request)}`, error);
  return json({ message: 'internal', error: 'internal' }, { status: 500 });
}

/** Warns about slow requests while they are running, as they may never end. */
function warnOfSlowRequests() {
  let warnedAt = Number.NEGATIVE_INFINITY;

  function warn(request: http.IncomingMessage) {
    if (performance.now() - warnedAt < WARNING_INTERVAL_MS) return;
    warnedAt = performance.now();
    console.warn(`${request.method} ${pathForLog(request)} has taken more than ${SLOW_SECONDS} seconds.`);
  }

  return async <T>(request: http.IncomingMessage, answer: Promise<T>) => {
    const late = setTimeout(warn, 1000 * SLOW_SECONDS, request);
    return answer.finally(() => clearTimeout(late));
  };
}

interface Options {
  /** Returns undefined for guests and invalid tokens. */
  accountOf: (authorization: string | undefined) => Promise<string | undefined>;
  bodyOf?: ReturnType<typeof bodyReader>;
  isProxy?: Proxies;
}

export function httpServer(
  routes: Routes,
  { accountOf, bodyOf = bodyReader(), isProxy = () => false }: Options,
) {
  const stars = Object.keys(routes)
    .filter((name) => name.endsWith('*'))
    .map((name) => name.slice(0, -1))
    .sort((one, other) => other.length - one.length);

  function open(method: string, path: string): [handler: Handler, rest: string] {
    const visited = `${method === 'HEAD' ? 'GET' : method} ${path}`;
    const star = Object.hasOwn(routes, visited) ? visited : stars.find((start) => visited.startsWith(start));
    const handler = routes[star === visited ? visited : `${star}*`];
    need(handler, 'not_found', 404);
    return [handler, visited.slice(star?.length)];
  }

  const waitIfBusy = throttle(serverLoad(), MAX_FREE_REQUESTS);
  const watch = warnOfSlowRequests();
  let hasWarned = false;

  /** Warns if all visitors seem to share one address. */
  function warnOfProxy(request: http.IncomingMessage) {
    const proxy = hasWarned ? null : unnamedProxy(request, isProxy);
    if (!proxy) return;
    hasWarned = true;
    console.warn(
      `Visitors come through ${proxy}. If that is your proxy, add it to PROXIES: until then, all of them share one network.`,
    );
  }

  async function answer(request: http.IncomingMessage, response: http.ServerResponse) {
    warnOfProxy(request);
    try {
      const address = addressOf(request);
      if (isForOtherPages(address)) for (const [name, value] of corsHeaders) response.setHeader(name, value);
      if (request.method === 'OPTIONS') return await send(request, response, { status: 204 });
      const [handler, rest] = open(request.method ?? 'GET', decoded(address.pathname));
      const from = clientNetwork(request, isProxy);
      const visitor = { network: visitorAt(from), account: await accountOf(request.headers.authorization) };
      await waitIfBusy(visitor.network, Boolean(visitor.account));
      const visit: HttpRequest = {
        method: request.method ?? 'GET',
        address,
        rest,
        headers: request.headers,
        body: await bodyOf(request, visitor),
        from,
      };
      const answer = await watch(
        request,
        asVisitor(visitor, async () => handler(visit)),
      );
      await send(request, response, answer);
    } catch (error) {
      if (response.headersSent) throw error;
      await send(request, response, errorResponse(error, request));
    }
  }

  const server = http.createServer((request, response) => {
    /** Closes a connection that can't be answered. Unhandled, the error would end the server. */
    function giveUp(error: Error) {
      console.error(`${request.method} ${pathForLog(request)} was cut off:`, error.stack);
      response.destroy();
    }
    response.on('error', giveUp);
    answer(request, response).catch(giveUp);
  });
  // Longer than the pauses between a page's calls, to reuse connections.
  server.keepAliveTimeout = 65_000;
  return server;
}
