/** How the scripts beside the game ask the backend: they can't use the game's own requests. */
import { KEY, SB } from '../../shared/address.ts';
import { ls } from '../../shared/device.ts';
import type { SignIn } from '../../shared/sign-in-record.ts';

/** What views last answered, as text, with what the game knew of them then. */
const kept = new Map<string, { mark: string | undefined; text: string }>();
let calls = 0;

/** Reads a view, unless the game has heard that nothing has changed there. */
export async function read<Row>(query: string): Promise<Row[]> {
  const mark = globalThis.__zezoApi?.markOf(query.split('?')[0] ?? '');
  const known = kept.get(query);
  if (mark && known?.mark === mark) return JSON.parse(known.text);
  const before = calls;
  const headers = { apikey: KEY };
  // What has just changed is asked past what the page remembers.
  const answer = await fetch(`${SB}/rest/v1/${query}`, mark ? { headers, cache: 'no-cache' } : { headers });
  if (!answer.ok) throw new Error(String(answer.status));
  const text = await answer.text();
  if (calls === before) kept.set(query, { mark, text });
  return JSON.parse(text);
}

/** Calls a procedure, as the player who is signed in; what it refuses with is the error's text. */
export async function call(procedure: string, args: object) {
  await globalThis.korlToken?.();
  const player = signedIn();
  const answer = await fetch(`${SB}/rest/v1/rpc/${procedure}`, {
    method: 'POST',
    headers: {
      apikey: KEY,
      'Content-Type': 'application/json',
      ...(player && { Authorization: `Bearer ${player.at}` }),
    },
    body: JSON.stringify(args),
  });
  calls++;
  kept.clear();
  if (!answer.ok) throw new Error(await answer.text());
}

/** Who is signed in on this device, unless that ends within the next seconds. */
export function signedIn() {
  const record = ls<Partial<SignIn> | null>('korl-auth', null);
  const { at, handle, kind, exp = 0 } = record ?? {};
  return at && handle && exp - Date.now() > 20_000 ? { at, handle, kind } : undefined;
}
