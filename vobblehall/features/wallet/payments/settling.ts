import { HOUR } from '../../../../records/time.ts';
import type { PayClaim } from '../../../../records/wallet/payments.ts';
import { confetti } from '../../../core/confetti.ts';
import { isShort } from '../../../core/errors.ts';
import { toast, toastToKeep } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { whereTheTeamIs } from '../../../core/team.ts';
import { type Receipt, waitRc } from '../../../core/wallet/chain.ts';
import { isCancelled } from '../../../core/wallet/provider.ts';
import { readChain } from '../../../core/wallet/reads.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityErr, payErr } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { askEdge } from '../../../shared/edge.ts';
import { chainName } from '../../../shared/real.ts';
import { ADB } from '../korl-balance.ts';
import { txNotice } from '../notices.ts';
import { paidFor, tooLate } from './paid-for.ts';
import {
  CHAIN,
  forgetPurchase,
  keepPurchase,
  openPurchase,
  openPurchases,
  type Purchase,
} from './purchases.ts';

/** For how long the player is kept waiting. The city needs seconds, and a swap from another chain a minute or two. */
const PATIENCE = 180_000;
/** What the chain hasn't seen by then may be sent again. */
const LOST = 600_000;

/**
 * Has a wallet pay by `send`, which gives the transaction, and waits for the city's word: only what was counted is
 * bought. Fails when the wallet does; null when the city hasn't answered yet, which it does later.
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
  // The page may be gone when the wallet answers.
  keepPurchase(purchase);
  const answer = follow(purchase.ref);
  // The contract takes an order once from each wallet. The city knows a moment later whether another one has paid.
  const known = await Promise.race([claim(purchase), pause(5000)]);
  if (known && known.error !== 'pending') return answer;
  keepPurchase({ ...purchase, isAsked: true });
  /** Whether the player hasn't begun anew meanwhile, to pay for the same in another way. */
  const isLatest = () => openPurchase(purchase.ref)?.at === purchase.at;
  /** The wallet has sent nothing this time. */
  const takeBack = () => {
    if (isLatest() && before) keepPurchase(before);
    else if (isLatest()) forgetPurchase(purchase.ref);
  };
  try {
    // Some wallets pay and never tell. The city does.
    const sending = send();
    if (!purchase.chain) noteOnceConfirmed(purchase, sending);
    const tx = await Promise.race([sending, answer]);
    if (typeof tx !== 'string') return tx;
    keepPurchase({ ...purchase, tx, at: Date.now() });
  } catch (error) {
    if (isCancelled(error)) {
      takeBack();
      throw error;
    }
    if (isLatest()) keepPurchase(purchase);
    // What has been paid for already can't be paid again, which is good news.
    const word = await Promise.race([answer, pause(3000)]);
    if (word?.ok) return word;
    if (isShort(error)) takeBack();
    throw error;
  }
  say(sent);
  const word = await Promise.race([answer, pause(PATIENCE)]);
  if (word === undefined) toast(payErr('pay_slow'));
  return word ?? null;
}

/** Those that the player has left open, on an earlier visit too. */
export function followAll() {
  for (const { ref } of openPurchases()) follow(ref);
}

const followed = new Map<string, Promise<PayClaim | null>>();

/** Asks for a payment until the city has answered, and tells the player. Null once nobody expects it any longer. */
function follow(ref: string) {
  const known = followed.get(ref);
  if (known) return known;
  const answer = untilAnswered(ref).finally(() => followed.delete(ref));
  followed.set(ref, answer);
  return answer;
}

async function untilAnswered(ref: string) {
  for (;;) {
    const purchase = openPurchase(ref);
    if (!purchase) return null;
    const answer = await claim(purchase);
    // Whoever has paid hears of it when they are back.
    if (purchase.buyer !== myKey()) return null;
    if (answer.error !== 'pending') {
      forgetPurchase(ref);
      tell(purchase, answer);
      return answer;
    }
    const age = Date.now() - purchase.at;
    // A price holds for an hour, and what nobody sent never comes.
    if (age > (purchase.tx ? 24 : 2) * HOUR) forgetPurchase(ref);
    await pause(Math.min(30_000, Math.max(2000, age / 30)));
  }
}

/** Asks the city what became of a payment; `pending` also while it can't be reached. */
async function claim(purchase: Purchase): Promise<PayClaim> {
  const { ref, tx, chain, door = 'zezo-pay' } = purchase;
  if (door === CHAIN) return seenOnChain(purchase);
  try {
    return await askEdge(door, { ref, tx, ...(chain && { chain, relay: true }) });
  } catch {}
  return { error: 'pending' };
}

async function seenOnChain({ tx, at }: Purchase): Promise<PayClaim> {
  try {
    const receipt = await readChain<Receipt | null>('eth_getTransactionReceipt', tx);
    if (!receipt?.blockNumber) return { error: Date.now() - at > LOST ? 'tx_timeout' : 'pending' };
    if (receipt.status === '0x0') return { error: 'tx_failed' };
    // The city reads it, too, before the player looks.
    await askEdge('zezo-deeds', { tx });
    return { ok: true };
  } catch {}
  return { error: 'pending' };
}

function tell(purchase: Purchase, { error, late, reason = '' }: PayClaim) {
  // Nothing was paid for an order that has run out.
  if (error && !purchase.tx) return;
  if (error || late) {
    const why = tooLate.get(reason) ?? cityErr(reason) ?? 'Someone was just ahead of you.';
    const amends =
      purchase.amends ?? `Your payment is on record; contact the team for a refund.${whereTheTeamIs()}`;
    toastToKeep(error ? payErr(error) : `${why} ${amends}`);
    sfx('bear');
    return;
  }
  toastToKeep(purchase.success);
  sfx('cash');
  confetti();
  paidFor(purchase);
  ADB.at = 0;
  ZEZO.at = 0;
  void zezoLoad(true);
}

/** Tells, too, when the same was paid for on another device while this wallet was asked: it is bought, but only once. */
async function noteOnceConfirmed(purchase: Purchase, sending: Promise<string>) {
  const tx = await sending.catch(() => null);
  // The city tells when it failed.
  if (!tx || !(await waitRc(tx).catch(() => null))) return;
  txNotice(tx, purchase.label);
  if (purchase.door) return;
  const paid = { ...purchase, ref: '', tx };
  let answer = await claim(paid);
  while (answer.error === 'pending') {
    await pause(5000);
    answer = await claim(paid);
  }
  if (answer.reason === 'paid_twice') tell(paid, answer);
}

function pause(duration: number) {
  return new Promise<undefined>((done) => setTimeout(() => done(undefined), duration));
}
