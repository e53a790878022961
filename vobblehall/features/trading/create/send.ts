import { ERR, errText, textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { say } from '../../../shared/elements.ts';
import { needName } from '../need-name.ts';
import { sayInSight } from '../say-in-sight.ts';
import { CX, cxLoad } from './state.ts';

interface Sending {
  button: HTMLButtonElement;
  /** Where the answer is written. */
  message: HTMLElement | null;
  /** What it says meanwhile. */
  wait?: string | undefined;
  /** What it says after a failure that has no words of its own, and when the player has as many as anybody may. */
  otherwise: string;
  full?: string | undefined;
  /** What the player has yet to fill in. */
  missing?: string | undefined;
}

/** Sends something as whoever plays. Guests get a name for it. What it answers with is what the player reads. */
export async function send(
  { button, message, wait = '', otherwise, full, missing }: Sending,
  act: () => Promise<string>,
) {
  if (missing) return sayInSight(message, missing, 'dn');
  CX.isSending = true;
  button.disabled = true;
  say(message, wait);
  try {
    needName();
    sayInSight(message, await act(), 'up');
  } catch (error) {
    const why = reasonOf(error, otherwise, full);
    sayInSight(message, why, 'dn');
    // The answer got lost, and the player looks whether it is done.
    if (textOf(error) === 'maybe_done') {
      refreshDesk();
      await cxLoad();
    }
    // What is read afresh may have taken the place for it.
    if (!message?.isConnected) toast(why);
  }
  button.disabled = false;
  CX.isSending = false;
}

function reasonOf(error: unknown, otherwise: string, full = ERR.too_many) {
  return textOf(error) === 'too_many' ? full : errText(error, otherwise);
}
