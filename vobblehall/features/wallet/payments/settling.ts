import { HOUR } from '../../../../records/time.ts';
import type { PayClaim } from '../../../../records/wallet/payments.ts';
import { confetti } from '../../../core/confetti.ts';
import { lacksFunds } from '../../../core/errors.ts';
import { toast, toastImportant } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { teamContact } from '../../../core/team.ts';
import { type Receipt, waitRc } from '../../../core/wallet/chain.ts';
import { isCancelled } from '../../../core/wallet/provider.ts';
import { readChain } from '../../../core/wallet/reads.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityErr, payErr } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { chainName } from '../../../shared/real.ts';
import { ADB } from '../korl-balance.ts';
import { txNotice } from '../notices.ts';
import { paidFor, tooLate } from './paid-for.ts';
import {
  CHAIN,
  forgetPurchase,
  openPurchase,
  openPurchases,
  type Purchase,
  storePurchase,
} from './purchases.ts';

/** How long the player waits for the result. A swap from another chain takes a minute or two. */
const RESULT_TIMEOUT_MS = 180_000;
/** After this time, a transaction that isn't on the chain counts as lost. */
const LOST_AFTER_MS = 600_000;

/**
 * Pays by `send`, which returns the transaction, and waits until the server has counted it. Throws if the wallet fails.
 * Returns null if the server takes too long; its answer is then reported later.
 */
export async function settle(
  purchase: Purchase,
  send: () => Promise<string>,
  say: (text: string) => void,
  sent = purchase.chain
    ? 'Swapping to AVAX for the treasury… this can take a minute.'
    : `Payment sent. Waiting for ${chainName()}…`,
) {
  const before = openPurchase(purchase.ref);
  // Stored first, as the page may be closed before the wallet answers.
  storePurchase(purchase);
  const answer = follow(purchase.ref);
  // The contract would accept a second payment from another wallet. The server soon knows if the order is already paid.
  const early = await Promise.race([claim(purchase), pause(5000)]);
  if (early && early.error !== 'pending') return answer;
  storePurchase({ ...purchase, isAsked: true });
  /** False if the player has started another payment for the same order meanwhile. */
  const isLatest = () => openPurchase(purchase.ref)?.at === purchase.at;
  /** Restores the purchase, as the wallet has sent nothing. */
  const restorePurchase = () => {
    if (isLatest() && before) storePurchase(before);
    else if (isLatest()) forgetPurchase(purchase.ref);
  };
  try {
    // Some wallets pay without an answer. Then the server's answer counts.
    const sending = send();
    if (!purchase.chain) notifyWhenConfirmed(purchase, sending);
    const tx = await Promise.race([sending, answer]);
    if (typeof tx !== 'string') return tx;
    storePurchase({ ...purchase, tx, at: Date.now() });
  } catch (error) {
    if (isCancelled(error)) {
      restorePurchase();
      throw error;
    }
    if (isLatest()) storePurchase(purchase);
    // Paying fails if the order is already paid, which means success.
    const outcome = await Promise.race([answer, pause(3000)]);
    if (outcome?.ok) return outcome;
    if (lacksFunds(error)) restorePurchase();
    throw error;
  }
  say(sent);
  const outcome = await Promise.race([answer, pause(RESULT_TIMEOUT_MS)]);
  if (outcome === undefined) toast(payErr('pay_slow'));
  return outcome ?? null;
}

/** Includes purchases of earlier visits. */
export function followAll() {
  for (const { ref } of openPurchases()) follow(ref);
}

const followed = new Map<string, Promise<PayClaim | null>>();

/**
 * Polls until the server knows the result of a payment, and reports it. Returns null if the purchase was removed, or
 * another player has signed in.
 */
function follow(ref: string) {
  const running = followed.get(ref);
  if (running) return running;
  const answer = waitForAnswer(ref).finally(() => followed.delete(ref));
  followed.set(ref, answer);
  return answer;
}

async function waitForAnswer(ref: string) {
  for (;;) {
    const purchase = openPurchase(ref);
    if (!purchase) return null;
    const answer = await claim(purchase);
    // The buyer gets the result when they are back.
    if (purchase.buyer !== myKey()) return null;
    if (answer.error !== 'pending') {
      forgetPurchase(ref);
      notifyOfResult(purchase, answer);
      return answer;
    }
    const age = Date.now() - purchase.at;
    // Prices are valid for an hour, so an order without a transaction is soon removed.
    if (age > (purchase.tx ? 24 : 2) * HOUR) forgetPurchase(ref);
    await pause(Math.min(30_000, Math.max(2000, age / 30)));
  }
}

/** Asks the server for the result of a payment. Returns `pending` if it can't be reached. */
async function claim(purchase: Purchase): Promise<PayClaim> {
  const { ref, tx, chain, door = 'zezo-pay' } = purchase;
  if (door === CHAIN) return readFromChain(purchase);
  try {
    return await callEdgeFunction(door, { ref, tx, ...(chain && { chain, relay: true }) });
  } catch {}
  return { error: 'pending' };
}

async function readFromChain({ tx, at }: Purchase): Promise<PayClaim> {
  try {
    const receipt = await readChain<Receipt | null>('eth_getTransactionReceipt', tx);
    if (!receipt?.blockNumber) return { error: Date.now() - at > LOST_AFTER_MS ? 'tx_timeout' : 'pending' };
    if (receipt.status === '0x0') return { error: 'tx_failed' };
    // Makes the server read the transaction before the player looks at the result.
    await callEdgeFunction('zezo-deeds', { tx });
    return { ok: true };
  } catch {}
  return { error: 'pending' };
}

function notifyOfResult(purchase: Purchase, { error, late, reason = '' }: PayClaim) {
  // The order has expired without a payment.
  if (error && !purchase.tx) return;
  if (error || late) {
    const explanation = tooLate.get(reason) ?? cityErr(reason) ?? 'Someone was just ahead of you.';
    const amends =
      purchase.amends ?? `Your payment is on record; contact the team for a refund.${teamContact()}`;
    toastImportant(error ? payErr(error) : `${explanation} ${amends}`);
    sfx('bear');
    return;
  }
  toastImportant(purchase.success);
  sfx('cash');
  confetti();
  paidFor(purchase);
  ADB.at = 0;
  ZEZO.at = 0;
  void zezoLoad(true);
}

/**
 * Shows a notice when the transaction is confirmed. Also reports if another device has paid for the same order
 * meanwhile, as one payment then has to be refunded.
 */
async function notifyWhenConfirmed(purchase: Purchase, sending: Promise<string>) {
  const tx = await sending.catch(() => null);
  // The server reports failed transactions.
  if (!tx || !(await waitRc(tx).catch(() => null))) return;
  txNotice(tx, purchase.label);
  if (purchase.door) return;
  const paid = { ...purchase, ref: '', tx };
  let answer = await claim(paid);
  while (answer.error === 'pending') {
    await pause(5000);
    answer = await claim(paid);
  }
  if (answer.reason === 'paid_twice') notifyOfResult(paid, answer);
}

function pause(duration: number) {
  return new Promise<undefined>((done) => setTimeout(() => done(undefined), duration));
}
