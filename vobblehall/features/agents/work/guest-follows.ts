import { once } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { ls, lss } from '../../../shared/device.ts';

const STORAGE_KEY = 'korl-follow-agents';
/** Refusals that a retry can't change. */
const FINAL = ['no_agent', 'max_follows'];

/** Returns agent keys, the latest first. */
export function guestFollows() {
  return ls<string[]>(STORAGE_KEY, []);
}

export function storeGuestFollows(keys: string[]) {
  lss(STORAGE_KEY, keys);
}

/** Moves a guest's follows to their new account. */
export async function transferFollows() {
  for (const key of guestFollows().reverse()) {
    try {
      await once('agent_follow', { p_key: key, p_on: true });
    } catch (error) {
      if (!FINAL.some((code) => textOf(error).includes(code))) return;
    }
    storeGuestFollows(guestFollows().filter((other) => other !== key));
  }
}
