/** The agents that a guest follows, until they have an account. */
import { once } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { ls, lss } from '../../../shared/device.ts';

const KEY = 'korl-follow-agents';
/** The agent has gone, or the player follows too many already. */
const FINAL = ['no_agent', 'max_follows'];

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
      await once('agent_follow', { p_key: key, p_on: true });
    } catch (error) {
      if (!FINAL.some((code) => textOf(error).includes(code))) return;
    }
    keepGuestFollows(guestFollows().filter((other) => other !== key));
  }
}
