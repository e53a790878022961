import type { PayClaim } from '../../../../records/wallet/payments.ts';
import { toast, toastImportant } from '../../../core/message.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { ask } from '../../../shared/ask.ts';
import { payNote } from './note.ts';
import { failureMessage } from './payment-methods.ts';
import { openPurchases } from './purchases.ts';

/** The progress of running payments, by `purchaseKey`. */
const running = new Map<string, () => string>();

/**
 * Runs a payment, and shows its progress. There is only one at a time for each `purchaseKey`: another press shows how
 * far it is. Returns the server's answer if the payment has succeeded, and reports failures itself.
 */
export async function payOnce(
  purchaseKey: string,
  label: string,
  button: HTMLButtonElement | null | undefined,
  pay: (say: (text: string) => void, stopped: AbortSignal) => Promise<PayClaim | null | undefined>,
) {
  const progress = running.get(purchaseKey)?.();
  if (progress) {
    toast(progress);
    return;
  }
  const note = payNote(label);
  running.set(purchaseKey, note.text);
  if (button) button.disabled = true;
  try {
    const work = async () =>
      (await canStartPayment(purchaseKey, label)) ? pay(note.say, note.stopped) : null;
    const answer = await Promise.race([work(), note.closed]);
    return answer?.ok ? answer : null;
  } catch (error) {
    refuse(error, failureMessage(error), toastImportant);
    return null;
  } finally {
    running.delete(purchaseKey);
    note.end();
    if (button) button.disabled = false;
  }
}

/**
 * Asks first if an earlier payment for the same thing is still open. It may have got lost, so the player can start
 * again.
 */
export function canStartPayment(purchaseKey: string, label: string) {
  const begun = openPurchases().filter((purchase) => purchase.thing === purchaseKey);
  const isSent = begun.some(({ tx }) => tx);
  if (!isSent && begun.some(({ isAsked }) => isAsked))
    return ask({
      title: 'Your wallet may still ask about this',
      text: `${label}: confirm it there, and it is yours. To pay in another way, refuse it there first: if you confirm both, you may pay twice.`,
      yes: 'Start again',
      no: 'Wait',
    });
  if (!isSent) return true;
  return ask({
    title: `You have paid for this already`,
    text: `${label}: your payment is still on its way. You don't need to pay again, the city counts it as soon as it arrives.\nOnly if your wallet says that it failed, start again.`,
    yes: 'Start again',
    no: 'Wait',
  });
}
