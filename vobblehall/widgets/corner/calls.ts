/** Requests of scripts beside the game, which can't import the game's own. */
import { KEY, SB } from '../../shared/address.ts';
import { ls } from '../../shared/device.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';
import type { SignIn } from '../../shared/sign-in-record.ts';

/** Reads a view. If the game is on the page, uses its cache. */
export async function read<Row>(query: string): Promise<Row[]> {
  if (globalThis.__zezoApi) return globalThis.__zezoApi.read(query);
  const answer = await fetchWithTimeout(`${SB}/rest/v1/${query}`, { headers: { apikey: KEY } });
  if (!answer.ok) throw new Error(String(answer.status));
  return answer.json();
}

/** Calls a procedure as the player. Throws the backend's error code. */
export async function call<Answer>(procedure: string, args: object) {
  await globalThis.korlToken?.();
  const player = signedIn();
  const answer = await fetchWithTimeout(`${SB}/rest/v1/rpc/${procedure}`, {
    method: 'POST',
    headers: {
      apikey: KEY,
      'Content-Type': 'application/json',
      ...(player && { Authorization: `Bearer ${player.at}` }),
    },
    body: JSON.stringify(args),
  });
  globalThis.__zezoApi?.invalidateChanged(answer);
  const body = await answer.text();
  if (answer.ok) return JSON.parse(body || 'null') as Answer;
  // Renewing the token shows whether the player is still signed in. The herd chat refuses guests with `x_only`.
  if (player && /not_signed_in|x_only/.test(body)) await globalThis.korlToken?.(player.at);
  throw new Error(body);
}

/** The player's sign-in. Undefined if it expires within seconds. */
export function signedIn() {
  const record = ls<Partial<SignIn> | null>('korl-auth', null);
  const { at, handle, kind, exp = 0 } = record ?? {};
  return at && handle && exp - Date.now() > 20_000 ? { at, handle, kind } : undefined;
}
