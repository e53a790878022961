import { KEY, SB } from '../shared/address.ts';
import { fetchWithTimeout } from '../shared/fetch-with-timeout.ts';
import { type SignIn, signInFrom } from '../shared/sign-in-record.ts';
import { AUTH, hasSignedOutElsewhere, signOut, storedSignIn, storeSignIn } from './player.ts';

let refreshing: Promise<string | null> | undefined;

/**
 * The access token for a write, or null for guests. Renews it if it expires soon, or was `refused`. Throws if that
 * fails, as the write would count as a guest's.
 */
export async function token(refused = '') {
  if (!AUTH?.at) return null;
  if (isFresh(AUTH) && AUTH.at !== refused) return AUTH.at;
  if (!AUTH.rt) {
    signOut(true);
    return null;
  }
  refreshing ??= withTabLock(() => refresh(refused)).finally(() => {
    refreshing = undefined;
  });
  return refreshing;
}

/** The headers of a write. */
export async function hdr(extra: Record<string, string> = {}): Promise<Record<string, string>> {
  const bearer = await token();
  return {
    apikey: KEY,
    'Content-Type': 'application/json',
    ...(bearer && { Authorization: `Bearer ${bearer}` }),
    ...extra,
  };
}

function isFresh(record: SignIn) {
  return record.exp - Date.now() > 60_000;
}

/** A refresh token may be valid only once: two tabs that use the same one would be signed out. */
function withTabLock<T>(run: () => Promise<T>): Promise<T> {
  const locks = globalThis.navigator?.locks;
  if (!locks) return run();
  let running: Promise<T> | undefined;
  const begin = () => {
    running = run();
    return running;
  };
  // Browsers that block their storage refuse locks, too.
  return locks.request('korl-auth', begin).catch(() => running ?? run());
}

async function refresh(refused: string) {
  const stored = AUTH && storedSignIn();
  if (stored) storeSignIn(stored);
  const old = AUTH;
  if (!old || (isFresh(old) && old.at !== refused)) return old?.at ?? null;
  const renewed = await renew(old).catch(() => undefined);
  if (AUTH !== old) return AUTH?.at ?? null;
  // The session may still be valid, so the next call retries.
  if (renewed === undefined) throw new Error('could not connect');
  if (renewed && !hasSignedOutElsewhere()) storeSignIn(renewed);
  else signOut(true);
  return AUTH?.at ?? null;
}

/** Returns null if the session has ended. Throws if the failure is temporary, such as a stalled network. */
async function renew(old: SignIn): Promise<SignIn | null> {
  const answer = await fetchWithTimeout(`${SB}/auth/v1/token?grant_type=refresh_token`, {
    method: 'POST',
    headers: { apikey: KEY, 'Content-Type': 'application/json' },
    body: JSON.stringify({ refresh_token: old.rt }),
  });
  if ([400, 401].includes(answer.status)) return null;
  if (!answer.ok) throw new Error(String(answer.status));
  const renewed = signInFrom(await answer.json());
  return { ...old, ...renewed, rt: renewed.rt || old.rt };
}
