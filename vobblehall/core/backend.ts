import { KEY, SB } from '../shared/address.ts';
import { Refusal, textOf } from './errors.ts';
import { itmFix } from './items.ts';
import { askView, forgetViews } from './news/kept-views.ts';
import { signOut, verified } from './player.ts';
import type { Answer, Bare, Given, Name } from './procedures.ts';
import { hdr } from './token.ts';

/** Reads a view, always as a stranger. A failure carries only the status. */
export async function get<T>(path: string): Promise<T> {
  return itmFix(JSON.parse(await askView(path, (options) => read(path, options))));
}

/** Seconds between tries while the server can do nothing, such as during a restart of its database. */
const PAUSES = [1, 2, 3, 5, 8];

/** Asks again only when the server says that nothing was done. */
async function persist(address: string, options: RequestInit) {
  let answer = await fetch(address, options);
  for (const seconds of PAUSES) {
    if (answer.status !== 503 || !answer.headers.has('retry-after')) break;
    await new Promise((done) => setTimeout(done, 1000 * seconds));
    answer = await fetch(address, options);
  }
  return answer;
}

async function read(path: string, { headers, ...options }: RequestInit) {
  const answer = await persist(`${SB}/rest/v1/${path}`, { headers: { apikey: KEY, ...headers }, ...options });
  if (!answer.ok) throw new Error(String(answer.status));
  return answer;
}

/** Writes as the player. What the backend refuses is a `Refusal`. */
export async function send<T>(path: string, body: unknown, prefer?: string): Promise<T> {
  const headers = await hdr(prefer ? { Prefer: prefer } : {});
  const answer = await persist(`${SB}/rest/v1/${path}`, {
    method: 'POST',
    headers,
    body: JSON.stringify(body),
  });
  const text = await answer.text();
  heed(answer);
  if (answer.ok) return parsed(text);
  const failure = failureFrom(text || String(answer.status), path);
  // A new password ends the sign-ins on other devices, and this page may be on one of them.
  if (headers.Authorization && verified() && textOf(failure).includes('not_signed_in')) signOut(true);
  throw failure;
}

/** An answer tells which views the player has changed by it. */
export function heed({ headers }: Response) {
  forgetViews(headers.get('x-changes')?.split(' ') ?? []);
}

function failureFrom(text: string, path: string) {
  const { error: code } = Object(parsed(text));
  const failure = typeof code === 'string' ? new Refusal(text, code) : new Error(text);
  return Object.assign(failure, { asked: path.replace('rpc/', '') });
}

/** Calls one of the backend's procedures as the player. */
export function rpc<N extends Bare>(name: N): Promise<Answer<N>>;
export function rpc<N extends Name>(name: N, args: Given<N>): Promise<Answer<N>>;
export async function rpc(name: string, args: object = {}) {
  return itmFix(await send(`rpc/${name}`, args));
}

function parsed(text: string) {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
