/** Requests and answers: reads what comes in, compresses what goes out, and words refusals. */
import { createHash } from 'node:crypto';
import http from 'node:http';
import { promisify } from 'node:util';
import zlib from 'node:zlib';
import { need, Refused } from './define.ts';

/** A request, read to its end. */
export interface Visit {
  readonly method: string;
  /** The address as the browser sees it. */
  readonly address: URL;
  /** What stood in place of a door's star. */
  readonly rest: string;
  readonly headers: http.IncomingHttpHeaders;
  readonly body: Buffer;
  /** Where it came from. */
  readonly from: string;
}

export interface Answer {
  readonly status?: number;
  readonly type?: string;
  readonly headers?: Record<string, string>;
  readonly body?: Buffer | string;
  /** For how long the browser may use it: until it has changed, or for ever; never when left out. */
  readonly kept?: 'unchanged' | 'forever';
}

export type Door = (visit: Visit) => Promise<Answer> | Answer;

/** What answers where: `'GET /rest/v1/*'` stands for every address that begins so, unless a longer one fits. */
export type Doors = Record<string, Door>;

export function json(value: unknown, more: Answer = {}): Answer {
  return { type: 'application/json', body: JSON.stringify(value ?? null), ...more };
}

export function redirect(location: string): Answer {
  return { status: 302, headers: { location } };
}

/** The body of a visit as a JSON object; no body is an empty one. */
export function fields(visit: Visit): Record<string, unknown> {
  if (!visit.body.length) return {};
  try {
    const value = JSON.parse(visit.body.toString());
    if (value && typeof value === 'object' && !Array.isArray(value)) return value;
  } catch {}
  throw new Refused('bad_json');
}

const nothing = Buffer.alloc(0);
const largestBody = 2_000_000;

async function bodyOf(request: http.IncomingMessage) {
  const parts: Buffer[] = [];
  let size = 0;
  // The sender of too much still gets an answer, so the connection outlives the loop.
  for await (const part of request.iterator({ destroyOnReturn: false })) {
    size += part.length;
    need(size <= largestBody, 'too_large', 413);
    parts.push(part);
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

const brotli = promisify(zlib.brotliCompress);
const gzip = promisify(zlib.gzip);
const packers = {
  br: (body: Buffer) => brotli(body, { params: { [zlib.constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (body: Buffer) => gzip(body),
};

/** What was worked out for a body, for as long as somebody keeps that body. */
const packed = new WeakMap<Buffer, { br?: Promise<Buffer>; gzip?: Promise<Buffer>; tag?: string }>();

function workedOut(body: Buffer) {
  const known = packed.get(body) ?? {};
  packed.set(body, known);
  return known;
}

function tagOf(body: Buffer) {
  const known = workedOut(body);
  known.tag ??= `"${createHash('sha256').update(body).digest('base64url').slice(0, 20)}"`;
  return known.tag;
}

const cacheControl = {
  never: 'no-store',
  unchanged: 'no-cache',
  forever: 'public, max-age=31536000, immutable',
};

async function send(request: http.IncomingMessage, response: http.ServerResponse, answer: Answer) {
  let body: Buffer = typeof answer.body === 'string' ? Buffer.from(answer.body) : (answer.body ?? nothing);
  const type = answer.type ?? 'text/plain';
  const isText = /^text|json|javascript|svg/.test(type);
  const headers: http.OutgoingHttpHeaders = {
    ...(body.length && { 'content-type': isText ? `${type}; charset=utf-8` : type }),
    'x-content-type-options': 'nosniff',
    'cache-control': cacheControl[answer.kept ?? 'never'],
    ...answer.headers,
  };
  if (answer.kept) {
    headers.etag = tagOf(body);
    if (request.headers['if-none-match'] === headers.etag) return response.writeHead(304, headers).end();
  }
  if (isText && body.length > 1000) {
    headers.vary = 'accept-encoding';
    const accepted = String(request.headers['accept-encoding']);
    const coding = (['br', 'gzip'] as const).find((name) => accepted.includes(name));
    if (coding) {
      const known = workedOut(body);
      known[coding] ??= packers[coding](body);
      body = await known[coding];
      headers['content-encoding'] = coding;
    }
  }
  headers['content-length'] = body.length;
  response.writeHead(answer.status ?? 200, headers).end(request.method === 'HEAD' ? undefined : body);
}

/** What the page reads its error codes from. Whatever wasn't meant as a refusal stays in the server's log. */
function refusal(error: unknown, request: http.IncomingMessage): Answer {
  if (error instanceof Refused) {
    const headers: Record<string, string> = error.status === 413 ? { connection: 'close' } : {};
    return json({ message: error.code, error: error.code }, { status: error.status, headers });
  }
  console.error(`${request.method} ${request.url}`, error instanceof Error ? error.stack : error);
  return json({ message: 'internal', error: 'internal' }, { status: 500 });
}

export function httpServer(doors: Doors) {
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

  return http.createServer(async (request, response) => {
    try {
      const address = addressOf(request);
      const [door, rest] = open(request.method ?? 'GET', decoded(address.pathname));
      const visit: Visit = {
        method: request.method ?? 'GET',
        address,
        rest,
        headers: request.headers,
        body: await bodyOf(request),
        from: request.socket.remoteAddress ?? '',
      };
      await send(request, response, await door(visit));
    } catch (error) {
      if (!response.headersSent) await send(request, response, refusal(error, request));
    }
  });
}
