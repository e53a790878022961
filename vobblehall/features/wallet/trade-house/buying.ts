import { DAY, HOUR } from '../../../../records/time.ts';
import type { Aim, End, PayAsset, Route } from '../../../../records/wallet/routes.ts';
import { confetti } from '../../../core/confetti.ts';
import { plainly } from '../../../core/errors.ts';
import { sfx } from '../../../core/sounds.ts';
import { GE, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { keepOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';
import { chainName } from '../../../shared/real.ts';
import { typedWei } from '../../../shared/wei.ts';
import { ADB } from '../korl-balance.ts';

type PayWith = NonNullable<typeof globalThis.korlPay>;

const { chainId, chainRpc } = SETTINGS;
const NATIVE = `0x${'0'.repeat(40)}` as const;

/** What players pay with unless they pick something else. */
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
  /** In the smallest units: what is paid, and the $KORL that comes of it. */
  raw: bigint;
  out: bigint;
  me: string;
  pay: PayAsset;
  at: number;
}

/** The Trade House, for the page's life: what is paid with and how much of it, the last price, and a purchase that runs. */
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

/** Loads what pays with any token, which few players need. */
export function thDeps() {
  // Some browsers never ask again for a module that they once failed to get.
  THS.dep ??= fetch(module)
    .then(() => import(module))
    .then(({ payWith }: { payWith(choose: typeof GE): PayWith }) => payWith(GE));
  THS.dep.catch(() => {
    THS.dep = undefined;
  });
  return THS.dep;
}

/** What so much of the chosen coin is in $KORL now. */
export async function thQuote(text: string): Promise<Quote> {
  const pay = THS.pay ?? TH_AVAX;
  const wei = typedWei(text);
  const raw = pay.d > 18 ? wei * 10n ** BigInt(pay.d - 18) : wei / 10n ** BigInt(18 - pay.d);
  if (raw <= 0n) throw new Error('amount');
  const [{ swapQuote }, me] = await Promise.all([thDeps(), pzWallet()]);
  const ways = { fromChain: pay.chain.id, toChain: chainId, fromToken: pay.a, toToken: korlAddr() };
  const j = await swapQuote({ ...ways, amount: String(raw), me });
  return { j, raw, out: BigInt(j.estimate?.toAmount ?? 0), me, pay, at: Date.now() };
}

/** A purchase that crosses from another chain. The device remembers each until its end is known. */
interface OnItsWay {
  tx: string;
  from: number;
  at: number;
}

const KEPT = 'korl-trade-way';
const aim: Aim = {
  chainId,
  chainName: chainName(),
  doneMsg: `✅ Done! Your $KORL is in your wallet on ${chainName()}`,
};

/** The player has heard that these take long, and may buy again. */
const told = new Set<string>();

function allOnTheirWay() {
  // Pages from before remembered only one.
  return [ls<OnItsWay[] | OnItsWay>(KEPT, [])].flat().filter(({ at }) => Date.now() - at < DAY);
}

export function onItsWay() {
  return allOnTheirWay().find(({ tx }) => !told.has(tx)) ?? null;
}

/** Buys $KORL along the route that was quoted. */
export async function buy({ j, me, pay }: Quote, say: (text: string) => void) {
  const { execute } = await thDeps();
  const isFar = pay.chain.id !== chainId;
  let own = '';
  const sent = (tx: string) => {
    own = tx;
    if (isFar) keepOwn(KEPT, [...allOnTheirWay(), { tx, from: pay.chain.id, at: Date.now() }]);
  };
  const payment = execute(j, { pay, me, ...aim, sent }, say).then(({ end }) => end);
  return untilTheEnd(payment, () => own);
}

/** Goes on with what was under way when the page was closed. */
export async function goOn({ tx, from }: OnItsWay, say: (text: string) => void) {
  const { follow } = await thDeps();
  return untilTheEnd(follow(tx, from, aim, say), () => tx);
}

/** An earlier purchase that is still on its way stays known, also when the next one is over or never began. */
async function untilTheEnd(payment: Promise<End>, txOf: () => string) {
  let end: End | undefined;
  try {
    end = await payment;
    return end;
  } finally {
    const all = allOnTheirWay();
    const own = all.find(({ tx }) => tx === txOf());
    const others = all.filter((each) => each !== own);
    const isLate = end === 'late' || (end === 'unknown' && own && Date.now() - own.at < HOUR);
    if (own && isLate) told.add(own.tx);
    else lss(KEPT, others.length ? others : null);
    ADB.at = 0;
    if (end === 'arrived') {
      sfx('cash');
      confetti();
    }
  }
}

/** Why nothing was bought, in a sentence. */
export function whyNot(error: unknown) {
  if (isCancelled(error)) return 'Cancelled.';
  const { shortMessage, reason, message } = (error ?? {}) as Record<string, string | undefined>;
  const text = shortMessage ?? reason ?? message ?? String(error);
  return plainly(text) ?? text.split('(action=')[0]?.slice(0, 160) ?? '';
}
