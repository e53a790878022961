import { ERR, errText, textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { say } from '../../../shared/elements.ts';
import { needName } from '../need-name.ts';
import { showAndScroll } from '../say-in-sight.ts';
import { CX, cxLoad } from './state.ts';

interface Sending {
  button: HTMLButtonElement;
  message: HTMLElement | null;
  wait?: string | undefined;
  /** Shown after unknown failures, and if the player has reached the limit. */
  otherwise: string;
  full?: string | undefined;
  /** What the player still has to fill in. Prevents sending. */
  missing?: string | undefined;
}

/** Sends something for the player, and shows the returned text. */
export async function send(
  { button, message, wait = '', otherwise, full, missing }: Sending,
  act: () => Promise<string>,
) {
  if (!needName(message)) return;
  if (missing) return showAndScroll(message, missing, 'dn');
  CX.isSending = true;
  button.disabled = true;
  say(message, wait);
  try {
    showAndScroll(message, await act(), 'up');
  } catch (error) {
    const reason = reasonOf(error, otherwise, full);
    showAndScroll(message, reason, 'dn');
    // The answer was lost, so the player can check whether it was done.
    if (textOf(error) === 'maybe_done') {
      refreshDesk();
      await cxLoad();
    }
    // Reloading may have removed the status line.
    if (!message?.isConnected) toast(reason);
  }
  button.disabled = false;
  CX.isSending = false;
}

function reasonOf(error: unknown, otherwise: string, full = ERR.too_many) {
  return textOf(error) === 'too_many' ? full : errText(error, otherwise);
}
