import { KEY, SB } from '../shared/address.ts';
import { ls, lss } from '../shared/device.ts';
import { jwtClaims } from '../shared/sign-in-record.ts';

/** The sign-ins that the server has yet to end. Their ids open nothing, and may stay on a device that others use. */
const LEFT = 'korl-left';
const PAUSE = 30_000;

/** Has the server end the sign-in of a token, which may have run out. */
export function endSignIn(token: string) {
  const session = jwtClaims(token)?.session;
  if (session) lss(LEFT, [...ls<string[]>(LEFT, []), session]);
  void askToEnd(session, { Authorization: `Bearer ${token}` });
}

async function askToEnd(session?: string, headers = {}) {
  const options = {
    ...{ method: 'POST', headers: { apikey: KEY, ...headers }, keepalive: true },
    ...(session && { body: JSON.stringify({ session }) }),
  };
  const answer = await fetch(`${SB}/auth/v1/logout`, options).catch(() => undefined);
  if (answer?.ok) {
    const left = ls<string[]>(LEFT, []).filter((other) => other !== session);
    lss(LEFT, left.length ? left : null);
  }
}

function endThoseLeft() {
  for (const session of ls<string[]>(LEFT, [])) void askToEnd(session);
}

/** Whoever has logged out is out for good, also where the network was away or the page has closed since. */
export function install() {
  endThoseLeft();
  setInterval(endThoseLeft, PAUSE);
}
