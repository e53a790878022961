import type { IncomingHttpHeaders, ServerResponse } from 'node:http';
import { need, Refused } from '../define.ts';

/** A request with its complete body. */
export interface HttpRequest {
  readonly method: string;
  /** The address as the browser sees it. */
  readonly address: URL;
  /** The part of the path that matches the route's `*`. */
  readonly rest: string;
  readonly headers: IncomingHttpHeaders;
  readonly body: Buffer;
  /** The client's network. */
  readonly from: string;
}

export interface HttpResponse {
  readonly status?: number;
  readonly type?: string;
  readonly headers?: Record<string, string>;
  readonly body?: Buffer | string;
  /** Streams this file instead of a body. */
  readonly file?: string;
  /** How long browsers may cache the response. `unchanged` revalidates it each time. Not cached by default. */
  readonly cache?: 'unchanged' | 'hour' | 'forever';
  /** The ETag; by default a hash of the body. Files need one. */
  readonly etag?: string;
  /** Continues an open response until the client disconnects. */
  readonly live?: (connection: ServerResponse) => void;
}

export type Handler = (visit: HttpRequest) => Promise<HttpResponse> | HttpResponse;

/**
 * Handlers by method and path. `'GET /rest/v1/*'` matches all paths that begin like this, unless a longer route does.
 */
export type Routes = Record<string, Handler>;

export function json(value: unknown, more: HttpResponse = {}): HttpResponse {
  return { type: 'application/json', body: JSON.stringify(value ?? null), ...more };
}

export function redirect(location: string): HttpResponse {
  return { status: 302, headers: { location } };
}

/** Levels of nested JSON. Pages send far fewer, and more could overflow the stack. */
const MAX_DEPTH = 50;
/** Twice as many values as the largest house has. Parsing one takes far longer than its length suggests. */
const MAX_VALUES = 20_000;
/** Nearly every JSON value follows one of these. */
const [COMMA, LIST, OBJECT] = Buffer.from(',[{');

function isShallow(value: unknown, depth = 0): boolean {
  if (!value || typeof value !== 'object') return true;
  return depth < MAX_DEPTH && Object.values(value).every((inner) => isShallow(inner, depth + 1));
}

function hasFewValues(body: Buffer) {
  let values = 0;
  for (let at = 0; at < body.length && values <= MAX_VALUES; at++) {
    const letter = body[at];
    if (letter === COMMA || letter === LIST || letter === OBJECT) values++;
  }
  return values <= MAX_VALUES;
}

/** Parses the body as a JSON object. No body means an empty one. */
export function fields({ body }: HttpRequest): Record<string, unknown> {
  if (!body.length) return {};
  need(hasFewValues(body), 'too_large', 413);
  try {
    const value = JSON.parse(body.toString());
    if (value && typeof value === 'object' && !Array.isArray(value) && isShallow(value)) return value;
  } catch {}
  throw new Refused('bad_json');
}
