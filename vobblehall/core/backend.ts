import { MINUTE } from '../../records/time.ts';
import { KEY, SB } from '../shared/address.ts';
import { syncTime } from '../shared/city-clock.ts';
import { rid } from '../shared/device.ts';
import { fetchWithTimeout } from '../shared/fetch-with-timeout.ts';
import { Refusal, textOf } from './errors.ts';
import { itmFix } from './items.ts';
import { invalidateViews, readView } from './news/view-cache.ts';
import { AUTH, verified } from './player.ts';
import type { Answer, ArgumentsFor, Name, WithoutArguments } from './procedures.ts';
import { hdr, token } from './token.ts';

/** Reads a view, never as the player. Errors contain only the HTTP status. */
export async function get<T>(path: string): Promise<T> {
  return itmFix(JSON.parse(await readView(path, (options) => read(path, options))));
}

/** Seconds between retries while the server is unavailable, such as during a restart of its database. */
const RETRY_DELAYS = [1, 2, 3, 5, 8];

function pause(seconds: number) {
  return new Promise((done) => setTimeout(done, 1000 * seconds));
}

function isUnavailable({ status, headers }: Response) {
  return status === 503 && headers.has('retry-after');
}

/** Retries only if the server says that it has done nothing. */
async function fetchWithRetry(address: string, options: RequestInit) {
  let answer = await fetchWithTimeout(address, options);
  for (const seconds of RETRY_DELAYS) {
    if (!isUnavailable(answer)) break;
    await pause(seconds);
    answer = await fetchWithTimeout(address, options);
  }
  return answer;
}

/** Milliseconds for retries. Hours later, such as after a phone has slept, the server has forgotten the id. */
const RETRY_TIMEOUT_MS = 5 * MINUTE;

/** Responses of a proxy, or of a server without its database. The action may have been done. */
const GATEWAY_ERRORS = [502, 503, 504];

/** An action of the player. Retries use the same id, even with a new access token. */
interface Action {
  prefer: string;
  mayBeDone: boolean;
}

/**
 * Retries an action until the server answers. It runs each id once, and repeats its first answer. Retries are sent by
 * `PUT`, which servers of the previous version refuse, as they would run the action again.
 */
async function fetchOnce(address: string, { headers, ...options }: RequestInit, press: Action) {
  const began = Date.now();
  const isOffline = globalThis.navigator?.onLine === false;
  const action = { ...options, headers: { ...headers, Prefer: press.prefer } };
  const first = await fetchWithRetry(address, action).catch((failure) => {
    if (isOffline) throw failure;
  });
  if (first && (isUnavailable(first) || !GATEWAY_ERRORS.includes(first.status))) return first;
  press.mayBeDone = true;
  for (const seconds of RETRY_DELAYS) {
    await pause(seconds);
    if (Date.now() - began > RETRY_TIMEOUT_MS) break;
    const answer = await fetchWithTimeout(address, { ...action, method: 'PUT' }).catch(() => undefined);
    if (answer && ![404, ...GATEWAY_ERRORS].includes(answer.status)) return answer;
  }
  throw new Error('could not connect');
}

async function read(path: string, { headers, ...options }: RequestInit) {
  const answer = await fetchWithRetry(`${SB}/rest/v1/${path}`, {
    headers: { apikey: KEY, ...headers },
    ...options,
  });
  if (!answer.ok) throw new Error(String(answer.status));
  return answer;
}

/** Sends a change as the player, which the backend makes only once. Throws a `Refusal` if it refuses. */
export async function send<T>(path: string, body: unknown, prefer = ''): Promise<T> {
  const press = { prefer: [prefer, `once=${rid()}`].filter(Boolean).join(', '), mayBeDone: false };
  try {
    return await write<T>(path, body, (address, options) => fetchOnce(address, options, press));
  } catch (failure) {
    if (press.mayBeDone && !(failure instanceof Refusal)) throw new Refusal('maybe_done', 'maybe_done');
    throw failure;
  }
}

async function write<T>(path: string, body: unknown, ask: typeof fetchWithRetry, isLast = false): Promise<T> {
  const headers = await hdr();
  const asker = AUTH?.handle;
  const sentAt = Date.now();
  const answer = await ask(`${SB}/rest/v1/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  syncTime(answer.headers.get('x-now'), sentAt);
  const text = await answer.text();
  invalidateChanged(answer);
  // Another player has signed in meanwhile, and mustn't see this answer.
  if (asker && asker !== AUTH?.handle) throw new Refusal('not_signed_in', 'not_signed_in');
  if (answer.ok) return parsed(text);
  const failure = failureFrom(text || String(answer.status), path);
  const used = headers.Authorization?.replace('Bearer ', '');
  if (!used || isLast || !verified() || !textOf(failure).includes('not_signed_in')) throw failure;
  // The answer may be late, or the token expired. Renewing it shows whether the player is still signed in.
  if (!(await token(used))) throw failure;
  return write(path, body, ask, true);
}

/** Invalidates the views that the player has changed, which the response names. */
export function invalidateChanged({ headers }: Response) {
  invalidateViews(headers.get('x-changes')?.split(' ') ?? []);
}

function failureFrom(text: string, path: string) {
  const { error: code } = Object(parsed(text));
  const failure = typeof code === 'string' ? new Refusal(text, code) : new Error(text);
  return Object.assign(failure, { asked: path.replace('rpc/', '') });
}

/** Calls a procedure as the player. */
export function rpc<N extends WithoutArguments>(name: N): Promise<Answer<N>>;
export function rpc<N extends Name>(name: N, args: ArgumentsFor<N>): Promise<Answer<N>>;
export async function rpc(name: string, args: object = {}) {
  return itmFix(await write(`rpc/${name}`, args, fetchWithRetry));
}

const running = new Map<string, Promise<unknown>>();

/** Calls a procedure that changes something. It runs once, even if an answer gets lost or the player presses twice. */
export function once<N extends WithoutArguments>(name: N): Promise<Answer<N>>;
export function once<N extends Name>(name: N, args: ArgumentsFor<N>): Promise<Answer<N>>;
export function once(name: string, args: object = {}) {
  const action = JSON.stringify([name, args]);
  const doing =
    running.get(action) ??
    send(`rpc/${name}`, args)
      .then(itmFix)
      .finally(() => running.delete(action));
  running.set(action, doing);
  return doing;
}

function parsed(text: string) {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
