import { once } from '../../core/backend.ts';
import { isRefused } from '../../core/errors.ts';
import { toast, toastImportant } from '../../core/message.ts';
import { verified } from '../../core/player.ts';
import type { Answer, ArgumentsFor, Name } from '../../core/procedures.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { justBuilt } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cErr } from './action-errors.ts';
import { zezoLoad } from './loading.ts';
import { plotsOf, zezoQuick } from './quick-change.ts';
import { refuse } from './refusing.ts';

/** Running actions, with the buttons of rebuilt cards that were pressed meanwhile. */
const running = new Map<string, HTMLButtonElement[]>();
let done = { what: '', at: Number.NEGATIVE_INFINITY };
/** Milliseconds in which a repeated press counts as a mistake. */
const DOUBLE_PRESS_MS = 1000;
/** Whether the current press is the second of a double one. */
export const isPressedAgain = slot(() => false);
/** Milliseconds until the player is told to wait, if there is no button that shows it. */
const WAIT_MESSAGE_MS = 1000;

declare module '../state.ts' {
  interface City {
    /** The number of changes that the player has made. Each one may outdate earlier prices. */
    acts?: number;
  }
}

/**
 * Changes the city: calls the server, tells the player the result, and loads the new map. Resolves to undefined if the
 * server refuses. `correctArgs` may then return other arguments for a retry.
 */
export async function zezoAct<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success?: string | ((answer: Answer<N>) => string),
  button?: HTMLButtonElement | null,
  correctArgs?: (refusal: unknown) => Promise<ArgumentsFor<N> | null>,
): Promise<Answer<N> | undefined> {
  if (!verified()) {
    refuse('sign_in');
    return;
  }
  const key = JSON.stringify([action, args]);
  const isTwice = done.what === key && performance.now() - done.at < DOUBLE_PRESS_MS;
  if (isTwice && isPressedAgain()) return;
  const others = running.get(key);
  if (others) {
    if (button) {
      button.disabled = true;
      others.push(button);
    }
    return;
  }
  running.set(key, []);
  if (button) button.disabled = true;
  const waiting = button ? undefined : setTimeout(toast, WAIT_MESSAGE_MS, 'One moment…');
  let answer: Answer<N>;
  try {
    answer = await once(action, args).finally(() => clearTimeout(waiting));
  } catch (error) {
    end(key);
    const corrected = await correctArgs?.(error);
    if (corrected) return zezoAct(action, corrected, success, button, correctArgs);
    if (button) button.disabled = false;
    if (isTwice) return;
    refuse(error, cErr(error), toastImportant);
    sfx('bear');
    // The player may have used the same offer on another device.
    if (isRefused(error)) void zezoLoad(true);
    return;
  }
  done = { what: key, at: performance.now() };
  ZEZO.acts = (ZEZO.acts ?? 0) + 1;
  celebrate(action, answer, success);
  const isShown = zezoQuick(action, args);
  ZEZO.at = 0;
  const changed = plotsOf(args);
  // Until the new map is loaded, the plot's card may still offer what was just bought.
  const mayFollow = isShown || !changed.length;
  if (mayFollow) end(key);
  await zezoLoad(true);
  if (!mayFollow) setTimeout(() => end(key), DOUBLE_PRESS_MS);
  justBuilt(changed);
  // Loading has rebuilt the panel. Buttons that remain are in a dialog, or beside a text field.
  if (button) button.disabled = false;
  return answer;
}

function end(key: string) {
  for (const button of running.get(key) ?? []) button.disabled = false;
  running.delete(key);
}

/** The action has succeeded, even if its message fails. */
function celebrate<T>(action: string, answer: T, success?: string | ((answer: T) => string)) {
  try {
    const text = typeof success === 'function' ? success(answer) : success;
    if (text) toast(text);
  } catch (error) {
    console.error(action, error);
  }
  sfx('cash');
}
