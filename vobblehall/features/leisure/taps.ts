import { once } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import type { Answer, Given, Name } from '../../core/procedures.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { zezoLoad } from '../../map/sync/loading.ts';
import { refuse } from '../../map/sync/refusing.ts';

/** So long after the last tap, in milliseconds, the screen learns what the server makes of them. */
const QUIET = 1500;

let taps = 0;
let under: Promise<unknown> = Promise.resolve();
let soon: ReturnType<typeof setTimeout> | undefined;

/** The player pauses: whatever taps have changed on the screen is read again. */
export const tapsEnded = slot(() => {
  void zezoLoad(true);
});

/**
 * Asks the server for what the screen shows as done already, in the order of the taps. A refusal is told, and taken back
 * by reading everything again.
 */
export async function tap<N extends Name>(action: N, args: Given<N>): Promise<Answer<N> | undefined> {
  taps++;
  const asking = under.then(() => once(action, args));
  under = asking.catch(() => {});
  clearTimeout(soon);
  soon = setTimeout(endTaps, QUIET);
  try {
    return await asking;
  } catch (error) {
    refuse(error);
    sfx('bear');
    void endTaps();
  }
}

/** Settles once the server has answered every tap so far. */
export function underWay() {
  return under;
}

async function endTaps() {
  clearTimeout(soon);
  const before = taps;
  await under;
  if (taps === before) tapsEnded();
}

/** Guests are told what they need, before anything changes on the screen. */
export function mayTap() {
  if (verified()) return true;
  refuse('sign_in');
  return false;
}

/** Reads something that taps change. An answer from before the last tap would undo what the player sees. */
export async function afterTaps<T>(read: () => Promise<T>): Promise<T> {
  for (;;) {
    await under;
    const before = taps;
    const answer = await read();
    if (taps === before) return answer;
  }
}
