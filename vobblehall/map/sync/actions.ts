import { once } from '../../core/backend.ts';
import { isRefused } from '../../core/errors.ts';
import { toast, toastToKeep } from '../../core/message.ts';
import { verified } from '../../core/player.ts';
import type { Answer, Given, Name } from '../../core/procedures.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { justBuilt } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cErr } from './action-errors.ts';
import { zezoLoad } from './loading.ts';
import { plotsOf, zezoQuick } from './quick-change.ts';
import { refuse } from './refusing.ts';

/** With fresh buttons of cards that were built anew meanwhile, which wait as well once they are pressed. */
const underWay = new Map<string, HTMLButtonElement[]>();
/** What was done last, and when. */
let done = { what: '', at: Number.NEGATIVE_INFINITY };
/** In milliseconds: whoever presses twice from habit wants it once, and has got it by the first press. */
const TWICE = 1000;
/** Whether the press under way is the second of a double one. */
export const isPressedAgain = slot(() => false);
/** In milliseconds: whoever waits longer, and sees no button that waits with them, wonders whether they have pressed. */
const LONG = 1000;

declare module '../state.ts' {
  interface City {
    /** How often the player has changed the city in this visit: prices from before may not hold any more. */
    acts?: number;
  }
}

/**
 * The one way to change the city: asks the server, tells the player how it went, and shows the new map. Resolves
 * with the answer, or with nothing when the server refused. What it refuses may be mended: `mend` tells what is sent in
 * its place, if anything.
 */
export async function zezoAct<N extends Name>(
  action: N,
  args: Given<N>,
  success?: string | ((answer: Answer<N>) => string),
  button?: HTMLButtonElement | null,
  mend?: (refusal: unknown) => Promise<Given<N> | null>,
): Promise<Answer<N> | undefined> {
  if (!verified()) {
    refuse('sign_in');
    return;
  }
  const what = JSON.stringify([action, args]);
  const isTwice = done.what === what && performance.now() - done.at < TWICE;
  if (isTwice && isPressedAgain()) return;
  const others = underWay.get(what);
  if (others) {
    if (button) {
      button.disabled = true;
      others.push(button);
    }
    return;
  }
  underWay.set(what, []);
  if (button) button.disabled = true;
  const waiting = button ? undefined : setTimeout(toast, LONG, 'One moment…');
  let answer: Answer<N>;
  try {
    answer = await once(action, args).finally(() => clearTimeout(waiting));
  } catch (error) {
    end(what);
    const mended = await mend?.(error);
    if (mended) return zezoAct(action, mended, success, button, mend);
    if (button) button.disabled = false;
    if (isTwice) return;
    refuse(error, cErr(error), toastToKeep);
    sfx('bear');
    // What was offered may be gone since the player has used it on another device.
    if (isRefused(error)) void zezoLoad(true);
    return;
  }
  done = { what, at: performance.now() };
  ZEZO.acts = (ZEZO.acts ?? 0) + 1;
  celebrate(action, answer, success);
  const isShown = zezoQuick(action, args);
  ZEZO.at = 0;
  const changed = plotsOf(args);
  // Until the new map has come, the card of a plot may still offer what was just paid for, unless it shows that already.
  const mayFollow = isShown || !changed.length;
  if (mayFollow) end(what);
  await zezoLoad(true);
  if (!mayFollow) setTimeout(() => end(what), TWICE);
  justBuilt(changed);
  // The load has built the panel anew. A button that is still there lies in a window, or beside what the player types.
  if (button) button.disabled = false;
  return answer;
}

function end(what: string) {
  for (const button of underWay.get(what) ?? []) button.disabled = false;
  underWay.delete(what);
}

/** What was done is done, even if the sentence about it can't be made. */
function celebrate<T>(action: string, answer: T, success?: string | ((answer: T) => string)) {
  try {
    const text = typeof success === 'function' ? success(answer) : success;
    if (text) toast(text);
  } catch (error) {
    console.error(action, error);
  }
  sfx('cash');
}
