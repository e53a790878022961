import { ERR, rephrase } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { tileCard, zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityErr } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { ask } from '../../../shared/ask.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { el } from '../../../shared/elements.ts';
import { shortAddress } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { ADB } from '../../wallet/korl-balance.ts';
import { linkProof, v3Fn } from '../../wallet/linking.ts';
import { txNotice } from '../../wallet/notices.ts';
import { sendOnce } from '../../wallet/payments/deals.ts';
import { isPending } from '../../wallet/payments/purchases.ts';

/** A transaction with a token, which the player's wallet sends. */
export interface ChainDeal {
  /** Identifies the action and its token, so that a second press doesn't send it again. */
  thing: string;
  /** What the deal is about, for the wallet's question. */
  label: string;
  button: HTMLButtonElement | null;
  success: string;
  /** Why it can't be done. Empty if it can. */
  refusal: string;
  /** The wallet that holds the token, if only the holder can do this. */
  holder?: string;
  /**
   * Set if the buyer's wallet receives something: its name, a text about the wallet, and why this wallet should be
   * linked.
   */
  bought?: { name: string; goesTo?: (wallet: string) => string; use: string };
  /** The text while the wallet waits for confirmation. */
  hint?: string;
  /** Requests token approvals if needed, and returns the transaction without `from`. */
  prepare(from: string): Promise<{ to: string; data: string; value?: string }>;
  /** Whether the chain shows the result. Some wallets never report that they have sent a transaction. */
  isDone(from: string): Promise<boolean>;
  /** The edge function that makes the server read the chain now, and not only at its next check. */
  follow: 'zezo-creations' | 'zezo-deeds' | 'zezo-landmark';
  /** The message for an error that has no explanation. */
  failure?(reason: string): string;
  celebrate(): void;
  readAgain(): Promise<unknown>;
}

export const SENT = `Sent. Waiting for ${chainName()}…`;

/** The `thing` of each running deal, as a second press would send it again. */
const running = new Set<string>();

/** Resolves once the server knows the result. Returns null if nothing was done, and reports failures itself. */
export async function dealOnChain({ thing, label, button, success, refusal, ...deal }: ChainDeal) {
  const isBegun = running.has(thing) ? ERR.wallet_waits : isPending(thing) && SENT;
  const reason = isBegun || refusal;
  if (reason) {
    toast(reason);
    return null;
  }
  // What a guest buys would belong to no player.
  if (deal.bought && !verified()) {
    refuse('sign_in');
    return null;
  }
  running.add(thing);
  if (button) button.disabled = true;
  const readAgain = async () => {
    await deal.readAgain();
    ADB.at = 0;
    ZEZO.at = 0;
    await zezoLoad(true);
    tileCard();
    zezoPanel();
  };
  try {
    const from = await pzWallet();
    if (deal.holder !== undefined && !isHolder(from, deal.holder)) return null;
    await avaxChain();
    if (deal.bought && !(await confirmPayingWallet(from, deal.bought))) return null;
    const call = await deal.prepare(from);
    toast(deal.hint ?? 'Confirm in your wallet…');
    const hash = await sendOnce(
      { thing, label, success },
      { from, ...call },
      () => deal.isDone(from),
      () => toast(SENT),
    );
    txNotice(hash, success);
    const answer = await callEdgeFunction<object>(deal.follow, hash ? { tx: hash } : {}).catch(() => ({}));
    toast(success);
    deal.celebrate();
    await readAgain();
    return answer;
  } catch (error) {
    const text = failureMessage(error, deal.failure);
    if (text) refuse(error, text);
    // Another player may have been faster.
    if (text) void readAgain();
    return null;
  } finally {
    running.delete(thing);
    if (button) button.disabled = false;
  }
}

/** Whether the connected account holds the token. If not, asks the player to switch accounts. */
export function isHolder(connected: string, holder: string) {
  if (connected === holder) return true;
  toast(`Your wallet is on another account. Change to ${shortAddress(holder)} there and try again.`);
  return false;
}

/** What is bought goes to the wallet that pays, which the city may not know. */
async function confirmPayingWallet(paying: string, { name, goesTo, use }: NonNullable<ChainDeal['bought']>) {
  const linked = ZEZO.me?.wallet?.toLowerCase();
  if (linked === paying) return true;
  const note = linked
    ? `Your linked wallet is ${shortAddress(linked)}. Link this wallet in Holder perks ${use}.`
    : 'You have no linked wallet yet. First sign a free message, which links this one.';
  const isAgreed = await ask({
    title:
      goesTo?.(shortAddress(paying)) ??
      `The ${name} goes to the wallet you pay with (${shortAddress(paying)}).`,
    text: `${note}
Continue?`,
    yes: 'Continue',
  });
  if (!isAgreed || linked) return isAgreed;
  const line = el('p');
  if (await v3Fn(await linkProof(paying), null, line)) return true;
  // The wallet can still pay if the server refuses to link it.
  return ask({
    title: line.textContent,
    text: `While it isn’t linked to you, the ${name} won’t be yours in the city.\nContinue?`,
    yes: 'Continue',
  });
}

/**
 * Returns the message for an error, or an empty string if the player has cancelled. The $KORL balance was checked
 * before, so missing funds are AVAX.
 */
function failureMessage(error: unknown, failure = (reason: string) => `That did not work: ${reason}`) {
  const { message = error } = (error ?? {}) as { message?: unknown };
  const text = String(message);
  if (isCancelled(error) || /cancel|denied|rejected/i.test(text)) return '';
  if (text === 'tx_failed')
    return 'The transaction failed. Nothing was paid. Somebody else may have been faster.';
  const explanation = cityErr(error);
  if (explanation) return explanation;
  if (/insufficient|exceeds balance/i.test(text)) return 'Not enough AVAX in this wallet.';
  if (/revert/i.test(text)) return 'Somebody else was faster, or the price has changed. Look again.';
  return rephrase(error) ?? failure(text.slice(0, 90));
}
