import { KEY, SB } from './address.ts';
import { ls } from './device.ts';
import { AUTH, keepSignIn, signOut } from './player.ts';
import { type SignIn, signInFrom } from './sign-in-record.ts';

let refreshing: Promise<void> | undefined;

/** The access token for the next write, renewed when it is about to expire; null for guests. */
export async function token() {
  if (!AUTH?.at) return null;
  if (lasts(AUTH)) return AUTH.at;
  if (!AUTH.rt) {
    signOut(true);
    return null;
  }
  refreshing ??= oneTabAtATime(refresh).finally(() => {
    refreshing = undefined;
  });
  await refreshing;
  return AUTH?.at ?? null;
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

function lasts(record: SignIn) {
  return record.exp - Date.now() > 60_000;
}

/** A backend may take each refresh token only once: two tabs that spend the same one would be signed out. */
function oneTabAtATime<T>(run: () => Promise<T>): Promise<T> {
  const locks = globalThis.navigator?.locks;
  // Where the browser blocks its store, it refuses locks too.
  return locks ? locks.request('korl-auth', run).catch(run) : run();
}

async function refresh() {
  const stored = ls<SignIn | null>('korl-auth', null);
  if (AUTH && stored && stored.handle === (AUTH.handle ?? stored.handle)) keepSignIn(stored);
  const old = AUTH;
  if (!old || lasts(old)) return;
  const renewed = await renew(old).catch(() => null);
  if (AUTH !== old) return;
  if (renewed) keepSignIn(renewed);
  else signOut(true);
}

async function renew(old: SignIn): Promise<SignIn | null> {
  const answer = await fetch(`${SB}/auth/v1/token?grant_type=refresh_token`, {
    method: 'POST',
    headers: { apikey: KEY, 'Content-Type': 'application/json' },
    body: JSON.stringify({ refresh_token: old.rt }),
  });
  if (!answer.ok) return null;
  const renewed = signInFrom(await answer.json());
  return { ...old, ...renewed, rt: renewed.rt || old.rt };
}
