import http from 'node:http';
import { need, Refused } from '../define.ts';
import { type Answer, type Door, type Doors, json, type Visit } from './http.ts';
import { originOf } from './origin.ts';
import { send } from './sending.ts';

const largestBody = 2_000_000;

async function bodyOf(request: http.IncomingMessage) {
  const parts: Buffer[] = [];
  let size = 0;
  try {
    // The sender of too much still gets an answer, so the connection outlives the loop.
    for await (const part of request.iterator({ destroyOnReturn: false })) {
      size += part.length;
      need(size <= largestBody, 'too_large', 413);
      parts.push(part);
    }
  } catch (error) {
    throw error instanceof Refused ? error : new Refused('cut_off');
  }
  return Buffer.concat(parts);
}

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

/** A page may come from elsewhere and have this server as its `backend`. Nothing here goes by cookies. */
const invitation = new Headers({
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PUT',
  'access-control-allow-headers': 'apikey, authorization, content-type, prefer, x-since, x-upsert',
  'access-control-expose-headers': 'etag, x-changes, x-mark, x-reads',
  'access-control-max-age': '86400',
});

function isForOtherPages({ pathname }: URL) {
  return /^\/(rest|functions|auth|storage|news)\/v1\//.test(pathname);
}

/** What the page reads its error codes from. Whatever wasn't meant as a refusal stays in the server's log. */
function refusal(error: unknown, request: http.IncomingMessage): Answer {
  if (error instanceof Refused) {
    const headers: Record<string, string> = error.status === 413 ? { connection: 'close' } : {};
    return json({ message: error.code, error: error.code }, { status: error.status, headers });
  }
  // What follows the question mark may let its reader into an account.
  const path = request.url?.split('?')[0];
  console.error(`${request.method} ${path}`, error instanceof Error ? error.stack : error);
  return json({ message: 'internal', error: 'internal' }, { status: 500 });
}

/** Answers every visit at the door that stands for its address. */
export function httpServer(doors: Doors, proxies: string[] = []) {
  const stars = Object.keys(doors)
    .filter((name) => name.endsWith('*'))
    .map((name) => name.slice(0, -1))
    .sort((one, other) => other.length - one.length);

  function open(method: string, path: string): [door: Door, rest: string] {
    const visited = `${method === 'HEAD' ? 'GET' : method} ${path}`;
    const star = Object.hasOwn(doors, visited) ? visited : stars.find((start) => visited.startsWith(start));
    const door = doors[star === visited ? visited : `${star}*`];
    need(door, 'not_found', 404);
    return [door, visited.slice(star?.length)];
  }

  const server = http.createServer(async (request, response) => {
    try {
      const address = addressOf(request);
      if (isForOtherPages(address)) for (const [name, value] of invitation) response.setHeader(name, value);
      if (request.method === 'OPTIONS') return await send(request, response, { status: 204 });
      const [door, rest] = open(request.method ?? 'GET', decoded(address.pathname));
      const visit: Visit = {
        method: request.method ?? 'GET',
        address,
        rest,
        headers: request.headers,
        body: await bodyOf(request),
        from: originOf(request, proxies),
      };
      await send(request, response, await door(visit));
    } catch (error) {
      if (!response.headersSent) await send(request, response, refusal(error, request));
    }
  });
  // Longer than the pages' own pauses, so that they seldom need a new connection.
  server.keepAliveTimeout = 65_000;
  return server;
}
