import { DAY, HOUR } from '../../../../records/time.ts';
import type { Aim, End, PayAsset, Route } from '../../../../records/wallet/routes.ts';
import { confetti } from '../../../core/confetti.ts';
import { rephrase } from '../../../core/errors.ts';
import { sfx } from '../../../core/sounds.ts';
import { GE, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { storeOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';
import { chainName } from '../../../shared/real.ts';
import { typedWei } from '../../../shared/wei.ts';
import { ADB } from '../korl-balance.ts';

type PayWith = NonNullable<typeof globalThis.korlPay>;

const { chainId, chainRpc } = SETTINGS;
const NATIVE = `0x${'0'.repeat(40)}` as const;

/** The default coin to pay with. */
export const TH_AVAX: PayAsset = {
  chain: { id: chainId, n: chainName(), nat: 'AVAX', logo: null, natLogo: null, natP: 0, rpc: chainRpc },
  a: NATIVE,
  s: 'AVAX',
  d: 18,
  l: null,
  p: 0,
  nat: true,
};

export interface Quote {
  j: Route;
  /** In the smallest units: what is paid, and the $KORL that it buys. */
  raw: bigint;
  out: bigint;
  me: string;
  pay: PayAsset;
  at: number;
}

/** The state of the form: the coin, its amount, the last quote, and whether a purchase is running. */
export const THS: {
  pay?: PayAsset;
  dep?: Promise<PayWith> | undefined;
  amt: string;
  q?: Quote | undefined;
  busy: boolean;
} = {
  amt: '',
  busy: false,
};

const module = '/rampway/pay/pay-with.module.js';

/** Loads the code that pays with any token, which few players need. */
export function thDeps() {
  // Fetched first, as some browsers never retry an import that has failed.
  THS.dep ??= fetch(module)
    .then(() => import(module))
    .then(({ payWith }: { payWith(choose: typeof GE): PayWith }) => payWith(GE));
  THS.dep.catch(() => {
    THS.dep = undefined;
  });
  return THS.dep;
}

export async function thQuote(text: string): Promise<Quote> {
  const pay = THS.pay ?? TH_AVAX;
  const wei = typedWei(text);
  const raw = pay.d > 18 ? wei * 10n ** BigInt(pay.d - 18) : wei / 10n ** BigInt(18 - pay.d);
  if (raw <= 0n) throw new Error('amount');
  const [{ swapQuote }, me] = await Promise.all([thDeps(), pzWallet()]);
  const route = { fromChain: pay.chain.id, toChain: chainId, fromToken: pay.a, toToken: korlAddr() };
  const j = await swapQuote({ ...route, amount: String(raw), me });
  return { j, raw, out: BigInt(j.estimate?.toAmount ?? 0), me, pay, at: Date.now() };
}

/** A purchase from another chain, stored on the device until its result is known. */
interface PendingPurchase {
  tx: string;
  from: number;
  at: number;
}

const STORAGE_KEY = 'korl-trade-way';
const aim: Aim = {
  chainId,
  chainName: chainName(),
  doneMsg: `✅ Done! Your $KORL is in your wallet on ${chainName()}`,
};

/** Late purchases that the player knows of. They don't block the next one. */
const acknowledged = new Set<string>();

function pendingPurchases() {
  // Older versions stored only one purchase.
  return [ls<PendingPurchase[] | PendingPurchase>(STORAGE_KEY, [])]
    .flat()
    .filter(({ at }) => Date.now() - at < DAY);
}

export function pendingPurchase() {
  return pendingPurchases().find(({ tx }) => !acknowledged.has(tx)) ?? null;
}

export async function buy({ j, me, pay }: Quote, say: (text: string) => void) {
  const { execute } = await thDeps();
  const isFar = pay.chain.id !== chainId;
  let hash = '';
  const sent = (tx: string) => {
    hash = tx;
    if (isFar) storeOwn(STORAGE_KEY, [...pendingPurchases(), { tx, from: pay.chain.id, at: Date.now() }]);
  };
  const payment = execute(j, { pay, me, ...aim, sent }, say).then(({ end }) => end);
  return awaitResult(payment, () => hash);
}

/** Follows a purchase that was running when the page was closed. */
export async function resumePurchase({ tx, from }: PendingPurchase, say: (text: string) => void) {
  const { follow } = await thDeps();
  return awaitResult(follow(tx, from, aim, say), () => tx);
}

/** Waits for the result, and removes the purchase from the device unless it may still arrive. */
async function awaitResult(payment: Promise<End>, txOf: () => string) {
  let end: End | undefined;
  try {
    end = await payment;
    return end;
  } finally {
    const all = pendingPurchases();
    const current = all.find(({ tx }) => tx === txOf());
    const others = all.filter((each) => each !== current);
    const isLate = end === 'late' || (end === 'unknown' && current && Date.now() - current.at < HOUR);
    if (current && isLate) acknowledged.add(current.tx);
    else lss(STORAGE_KEY, others.length ? others : null);
    ADB.at = 0;
    if (end === 'arrived') {
      sfx('cash');
      confetti();
    }
  }
}

export function whyNot(error: unknown) {
  if (isCancelled(error)) return 'Cancelled.';
  const { shortMessage, reason, message } = (error ?? {}) as Record<string, string | undefined>;
  const text = shortMessage ?? reason ?? message ?? String(error);
  return rephrase(text) ?? text.split('(action=')[0]?.slice(0, 160) ?? '';
}
