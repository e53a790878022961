import { once } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import type { Answer, ArgumentsFor, Name } from '../../core/procedures.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { zezoLoad } from '../../map/sync/loading.ts';
import { refuse } from '../../map/sync/refusing.ts';

/** Milliseconds after the last tap until the screen is synchronised with the server. */
const SYNC_DELAY_MS = 1500;

let taps = 0;
let lastRequest: Promise<unknown> = Promise.resolve();
let syncTimer: ReturnType<typeof setTimeout> | undefined;

/** Reloads what taps have changed on screen. Features add their own data. */
export const syncAfterTaps = slot(() => {
  void zezoLoad(true);
});

/**
 * Sends actions that the screen already shows as done, in order. After a refusal, explains it and reloads everything.
 */
export async function tap<N extends Name>(action: N, args: ArgumentsFor<N>): Promise<Answer<N> | undefined> {
  taps++;
  const asking = lastRequest.then(() => once(action, args));
  lastRequest = asking.catch(() => {});
  clearTimeout(syncTimer);
  syncTimer = setTimeout(endTaps, SYNC_DELAY_MS);
  try {
    return await asking;
  } catch (error) {
    refuse(error);
    sfx('bear');
    void endTaps();
  }
}

/** Resolves when the server has answered all taps so far. */
export function pendingTaps() {
  return lastRequest;
}

async function endTaps() {
  clearTimeout(syncTimer);
  const before = taps;
  await lastRequest;
  if (taps === before) syncAfterTaps();
}

/** Asks guests to sign in before anything changes on screen. */
export function canTap() {
  if (verified()) return true;
  refuse('sign_in');
  return false;
}

/** Loads data that taps change. Repeats the request after a tap, as the stale answer would undo it on screen. */
export async function readAfterTaps<T>(read: () => Promise<T>): Promise<T> {
  for (;;) {
    await lastRequest;
    const before = taps;
    const answer = await read();
    if (taps === before) return answer;
  }
}
