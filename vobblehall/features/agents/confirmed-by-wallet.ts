import { ERR, plainly, textOf } from '../../core/errors.ts';
import { toast, toastToKeep } from '../../core/message.ts';
import { isCancelled } from '../../core/wallet/provider.ts';
import { cityErr } from '../../map/sync/action-errors.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { chainName } from '../../shared/real.ts';
import { payNote } from '../wallet/payments/note.ts';

/**
 * Tells the player how far it is, before each question to the wallet: fails once they have stopped waiting. What the wallet
 * has sent goes on in any case.
 */
export type Say = (text: string, isSent?: boolean) => void;
export type Work = (say: Say) => Promise<unknown>;

/** Pressed again, a wallet would be asked twice. */
let isAsking = false;

/**
 * Does something that the player's wallet has to confirm, and keeps in sight how far that is. Whoever waits in vain can
 * close it and try again. Resolves with whether it is done; else the player has been told why.
 */
export async function confirmedByWallet(label: string, button: HTMLButtonElement, work: Work) {
  if (isAsking) {
    toast(ERR.wallet_waits);
    return false;
  }
  isAsking = true;
  button.disabled = true;
  const note = payNote(label);
  // Whoever has stopped waiting is asked for nothing more.
  const say: Say = (text, isSent) => {
    if (!isSent) note.stopped.throwIfAborted();
    note.say(text);
  };
  say('Connect your wallet…');
  const done = work(say).then(() => true);
  try {
    const isDone = await Promise.race([done, note.closed]);
    if (isDone === null) void tellLater(label, done);
    return isDone ?? false;
  } catch (error) {
    if (isCancelled(error)) toast('You cancelled.');
    else refuse(error, whatFailed(error));
    return false;
  } finally {
    isAsking = false;
    note.end();
    button.disabled = false;
  }
}

/** What is told once the wallet has sent something. */
export function sent(say: Say) {
  return () => say(`Sent. Waiting for ${chainName()}…`, true);
}

/** It may still be confirmed after the player has stopped waiting. */
async function tellLater(label: string, done: Promise<unknown>) {
  try {
    await done;
    toastToKeep(`${label}: your wallet has confirmed it, and it is done.`);
  } catch (error) {
    if (!isCancelled(error)) refuse(error, whatFailed(error), toastToKeep);
  }
}

function whatFailed(error: unknown) {
  if ((error as { code?: unknown } | null)?.code === 4100)
    return 'Your wallet is on another account now. Change back to the linked one and try again.';
  if (/insufficient funds/i.test(textOf(error)))
    return `Your wallet has no AVAX left for the fee of ${chainName()}. Get some first.`;
  return cityErr(error) ?? plainly(error) ?? textOf(error).slice(0, 140);
}
