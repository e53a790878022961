import { KEY, SB } from '../shared/address.ts';
import { ls, lss } from '../shared/device.ts';
import { jwtClaims } from '../shared/sign-in-record.ts';

/** The storage key of sessions that the server still has to end. Their ids don't grant access. */
const PENDING_KEY = 'korl-left';
const RETRY_DELAY_MS = 30_000;

/** Ends the session of a token, which may have expired. */
export function endSignIn(token: string) {
  const session = jwtClaims(token)?.session;
  if (session) lss(PENDING_KEY, [...ls<string[]>(PENDING_KEY, []), session]);
  void endOnServer(session, { Authorization: `Bearer ${token}` });
}

async function endOnServer(session?: string, headers = {}) {
  const options = {
    ...{ method: 'POST', headers: { apikey: KEY, ...headers }, keepalive: true },
    ...(session && { body: JSON.stringify({ session }) }),
  };
  const answer = await fetch(`${SB}/auth/v1/logout`, options).catch(() => undefined);
  if (answer?.ok) {
    const pending = ls<string[]>(PENDING_KEY, []).filter((other) => other !== session);
    lss(PENDING_KEY, pending.length ? pending : null);
  }
}

function retryPending() {
  for (const session of ls<string[]>(PENDING_KEY, [])) void endOnServer(session);
}

/** Retries, as the player may have signed out offline, or closed the page immediately. */
export function install() {
  retryPending();
  setInterval(retryPending, RETRY_DELAY_MS);
}
