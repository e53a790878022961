import { ERR, rephrase, textOf } from '../../core/errors.ts';
import { toast, toastImportant } from '../../core/message.ts';
import { isCancelled } from '../../core/wallet/provider.ts';
import { cityErr } from '../../map/sync/action-errors.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { chainName } from '../../shared/real.ts';
import { payNote } from '../wallet/payments/note.ts';

/** Shows the progress. Throws if the player has stopped waiting, unless the transaction is already sent. */
export type ReportProgress = (text: string, isSent?: boolean) => void;
export type WalletTask = (say: ReportProgress) => Promise<unknown>;

/** Only one request to the wallet may be open at a time. */
let isAsking = false;

/**
 * Runs work that the player has to confirm in the wallet, and shows its progress until the player closes that. Returns
 * whether it succeeded, and reports failures itself.
 */
export async function confirmedByWallet(label: string, button: HTMLButtonElement, work: WalletTask) {
  if (isAsking) {
    toast(ERR.wallet_waits);
    return false;
  }
  isAsking = true;
  button.disabled = true;
  const note = payNote(label);
  const say: ReportProgress = (text, isSent) => {
    if (!isSent) note.stopped.throwIfAborted();
    note.say(text);
  };
  say('Connect your wallet…');
  const done = work(say).then(() => true);
  try {
    const isDone = await Promise.race([done, note.closed]);
    if (isDone === null) void reportLater(label, done);
    return isDone ?? false;
  } catch (error) {
    if (isCancelled(error)) toast('You cancelled.');
    else refuse(error, failureMessage(error));
    return false;
  } finally {
    isAsking = false;
    note.end();
    button.disabled = false;
  }
}

/** Returns an `onSent` callback for `sendUntil`. */
export function sent(say: ReportProgress) {
  return () => say(`Sent. Waiting for ${chainName()}…`, true);
}

/** Reports the result of work that was still running when the player stopped waiting. */
async function reportLater(label: string, done: Promise<unknown>) {
  try {
    await done;
    toastImportant(`${label}: your wallet has confirmed it, and it is done.`);
  } catch (error) {
    if (!isCancelled(error)) refuse(error, failureMessage(error), toastImportant);
  }
}

function failureMessage(error: unknown) {
  if ((error as { code?: unknown } | null)?.code === 4100)
    return 'Your wallet is on another account now. Change back to the linked one and try again.';
  if (/insufficient funds/i.test(textOf(error)))
    return `Your wallet has no AVAX left for the fee of ${chainName()}. Get some first.`;
  return cityErr(error) ?? rephrase(error) ?? textOf(error).slice(0, 140);
}
