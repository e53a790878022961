import type { PayClaim, PayIntent } from '../../../../records/wallet/payments.ts';
import { once, rpc } from '../../../core/backend.ts';
import type { ArgumentsFor } from '../../../core/procedures.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { isCancelled, pzWallet, sendTransaction } from '../../../core/wallet/provider.ts';
import { payErr } from '../../../map/sync/action-errors.ts';
import { ask } from '../../../shared/ask.ts';
import { korlWei } from '../../../shared/wei.ts';
import { allow } from '../transactions.ts';

export interface Order {
  intent: PayIntent;
  /** The arguments of the order. */
  args: ArgumentsFor<'empire_korl_intent'>;
  label: string;
  say(text: string): void;
  /** Aborted when the player stops waiting. From then on, the wallet gets no requests. */
  stopped: AbortSignal;
  /** Pays by `send`, and waits for the server's answer. `chain` is only given if it isn't the city's. */
  settle(send: () => Promise<string>, chain?: number): Promise<PayClaim | null>;
}

export async function payKorl(order: Order) {
  const { intent, say, stopped, settle } = order;
  say('Connect your wallet…');
  const from = await pzWallet();
  stopped.throwIfAborted();
  await avaxChain();
  const due = korlWei(intent.amount);
  await allow(from, SETTINGS.cityPay, due, () => {
    stopped.throwIfAborted();
    say('Step 1 of 2: allow Korl Zezo to take this $KORL…');
  });
  say('Confirm the payment in your wallet…');
  const data = await callOf('cityPay', 'pay', intent.to, due, `0x${intent.ref}`);
  await requireOffer(order);
  return settle(() => sendPayment({ from, to: SETTINGS.cityPay, data }, order));
}

/** Pays in AVAX on the city's chain. Returns undefined if the player declines the price. */
export async function payAvax(order: Order) {
  const { intent, label, say, stopped, settle } = order;
  say('Connect your wallet…');
  const from = await pzWallet();
  stopped.throwIfAborted();
  const { avax, usd, to, data, wei } = await quoteFor(intent);
  await avaxChain();
  const isSure = await ask({
    title: `${label}: ${Number(avax).toFixed(4)} AVAX (about $${usd.toFixed(2)})`,
    text: 'Your wallet will ask you to confirm.',
    yes: 'Continue',
  });
  if (!isSure) return;
  // The player may have switched the wallet to another chain meanwhile, where the payment would be lost.
  await avaxChain();
  await requireOffer(order);
  say('Confirm in your wallet…');
  return settle(() => sendPayment({ from, to, data, value: `0x${BigInt(wei).toString(16)}` }, order));
}

export function failureMessage(error: unknown) {
  if (isCancelled(error)) return 'You cancelled.';
  // The player has switched to another account between two requests.
  const isOther = (error as { code?: unknown } | null)?.code === 4100;
  return isOther ? 'Your wallet is on another account now. Start again to pay from that one.' : payErr(error);
}

/**
 * Throws if the offer or its price is no longer valid. Called last, right before the wallet is asked to pay, as the
 * player may have taken long to decide.
 */
export async function requireOffer({ intent, args }: Order) {
  const { ref } = await once('empire_korl_intent', { ...args, p_ref: intent.ref });
  if (ref !== intent.ref) throw new Error('price_old');
}

export function quoteFor({ ref }: PayIntent) {
  return rpc('empire_pay_quote', { p_ref: ref });
}

/** Sends a transaction with the player's wallet, unless the player has cancelled. */
export async function sendPayment(transaction: object, { label, stopped }: Pick<Order, 'label' | 'stopped'>) {
  stopped.throwIfAborted();
  return sendTransaction(transaction, label);
}
