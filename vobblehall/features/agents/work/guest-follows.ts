/** The agents that a guest follows, until they have an account. */
import { rpc } from '../../../core/backend.ts';
import { Refusal } from '../../../core/errors.ts';
import { ls, lss } from '../../../shared/device.ts';

const KEY = 'korl-follow-agents';

/** Their keys, the latest first. */
export function guestFollows() {
  return ls<string[]>(KEY, []);
}

export function keepGuestFollows(keys: string[]) {
  lss(KEY, keys);
}

/** Whoever joins goes on following them. Agents that are gone by now are forgotten. */
export async function bringFollows() {
  for (const key of guestFollows().reverse()) {
    try {
      await rpc('agent_follow', { p_key: key, p_on: true });
    } catch (error) {
      if (!(error instanceof Refusal)) return;
    }
    keepGuestFollows(guestFollows().filter((other) => other !== key));
  }
}
