import type { PayClaim, PayIntent } from '../../../../records/wallet/payments.ts';
import { once, rpc } from '../../../core/backend.ts';
import type { Given } from '../../../core/procedures.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { askWallet, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { payErr } from '../../../map/sync/action-errors.ts';
import { ask } from '../../../shared/ask.ts';
import { thenConfirm } from '../../../shared/real.ts';
import { korlWei } from '../../../shared/wei.ts';
import { allow } from '../transactions.ts';

/** What is to be paid for, and how. */
export interface Order {
  intent: PayIntent;
  /** What the city was asked for. */
  wish: Given<'empire_korl_intent'>;
  label: string;
  /** Tells the player how far it is. */
  say(text: string): void;
  /** Once they have stopped waiting, the wallet is asked for nothing more. */
  stopped: AbortSignal;
  /** Has the wallet pay, on another chain where one is given, and waits for the city's answer. */
  settle(send: () => Promise<string>, chain?: number): Promise<PayClaim | null>;
}

/** Pays in $KORL: the cheapest way, and the only one to pay a player. */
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
  await needStill(order);
  return settle(() => sendHere({ from, to: SETTINGS.cityPay, data }, stopped));
}

/** Pays in AVAX from a wallet on the city's chain. Nothing when the player doesn't agree to the price. */
export async function payAvax(order: Order) {
  const { intent, label, say, stopped, settle } = order;
  say('Connect your wallet…');
  const from = await pzWallet();
  stopped.throwIfAborted();
  const { avax, usd, to, data, wei } = await quoteFor(intent);
  await avaxChain();
  const isSure = await ask({
    title: `${label}: ${Number(avax).toFixed(4)} AVAX (about $${usd.toFixed(2)})`,
    text: thenConfirm(),
    yes: 'Continue',
  });
  if (!isSure) return;
  // Its player may have changed it meanwhile, and elsewhere the same transaction would pay nobody.
  await avaxChain();
  await needStill(order);
  say('Confirm in your wallet…');
  return settle(() => sendHere({ from, to, data, value: `0x${BigInt(wei).toString(16)}` }, stopped));
}

/** What the player reads when a wallet or the city has refused. */
export function whatFailed(error: unknown) {
  if (isCancelled(error)) return 'You cancelled.';
  // Between two questions somebody has picked another account.
  const isOther = (error as { code?: unknown } | null)?.code === 4100;
  return isOther ? 'Your wallet is on another account now. Start again to pay from that one.' : payErr(error);
}

/**
 * Refuses what the city no longer sells like that. Every way to pay asks this last: while its player was choosing, others may
 * have bought the same, or the price may have run out.
 */
export async function needStill({ intent, wish }: Order) {
  const { ref } = await once('empire_korl_intent', { ...wish, p_ref: intent.ref });
  if (ref !== intent.ref) throw new Error('price_old');
}

export function quoteFor({ ref }: PayIntent) {
  return rpc('empire_pay_quote', { p_ref: ref });
}

/** Has the wallet send a transaction, unless the player has stopped waiting. */
export async function sendHere(transaction: object, stopped: AbortSignal) {
  stopped.throwIfAborted();
  return askWallet<string>('eth_sendTransaction', transaction);
}
