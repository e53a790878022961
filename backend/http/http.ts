/** What routes are made of: the visits to an address, and their answers. */
import type { IncomingHttpHeaders, ServerResponse } from 'node:http';
import { need, Refused } from '../define.ts';

/** A request, read to its end. */
export interface Visit {
  readonly method: string;
  /** The address as the browser sees it. */
  readonly address: URL;
  /** What stood in place of a route's star. */
  readonly rest: string;
  readonly headers: IncomingHttpHeaders;
  readonly body: Buffer;
  /** The network it came from. */
  readonly from: string;
}

export interface Answer {
  readonly status?: number;
  readonly type?: string;
  readonly headers?: Record<string, string>;
  readonly body?: Buffer | string;
  /** In place of the body: a file that is read as fast as the visitor takes it. */
  readonly file?: string;
  /** For how long the browser may use it: until it has changed, or for ever; never when left out. */
  readonly kept?: 'unchanged' | 'hour' | 'forever';
  /** Stands for the content in place of the body's own sum. A file has none. */
  readonly mark?: string;
  /** Goes on with an answer that has no end yet, until the visitor leaves. */
  readonly live?: (connection: ServerResponse) => void;
}

export type Handler = (visit: Visit) => Promise<Answer> | Answer;

/** What answers where: `'GET /rest/v1/*'` stands for every address that begins so, unless a longer one fits. */
export type Routes = Record<string, Handler>;

export function json(value: unknown, more: Answer = {}): Answer {
  return { type: 'application/json', body: JSON.stringify(value ?? null), ...more };
}

export function redirect(location: string): Answer {
  return { status: 302, headers: { location } };
}

/** Far deeper than anything a page sends, and shallow enough for whatever looks into it. */
const DEEPEST = 50;
/** Twice what the largest house takes. Each needs far longer to be read than its few letters say. */
const MOST_VALUES = 20_000;
/** Before nearly every value stands one of these. */
const [COMMA, LIST, OBJECT] = Buffer.from(',[{');

function isShallow(value: unknown, depth = 0): boolean {
  if (!value || typeof value !== 'object') return true;
  return depth < DEEPEST && Object.values(value).every((inner) => isShallow(inner, depth + 1));
}

function hasFewValues(body: Buffer) {
  let values = 0;
  for (let at = 0; at < body.length && values <= MOST_VALUES; at++) {
    const letter = body[at];
    if (letter === COMMA || letter === LIST || letter === OBJECT) values++;
  }
  return values <= MOST_VALUES;
}

/** The body of a visit as a JSON object; no body is an empty one. */
export function fields({ body }: Visit): Record<string, unknown> {
  if (!body.length) return {};
  need(hasFewValues(body), 'too_large', 413);
  try {
    const value = JSON.parse(body.toString());
    if (value && typeof value === 'object' && !Array.isArray(value) && isShallow(value)) return value;
  } catch {}
  throw new Refused('bad_json');
}
