import { afterEach, expect, test, vi } from 'vitest';
import { BURN, type PayChain } from '../../../../records/wallet/payments.ts';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';
import { tokensOf } from './other-chains.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  [{ late: true, reason: 'listing_gone' }, 'Someone was just ahead of you.'],
  [{ late: true, reason: 'built_already' }, 'Your building had opened by itself already.'],
  [{ error: 'tx_failed' }, 'The transaction failed on Avalanche.'],
  [{ error: 'amount_mismatch' }, 'The amount that arrived does not match.'],
])('a payment stays on the device until the city has answered: %o', async (answer, text) => {
  vi.useFakeTimers();
  const purchase = {
    ref: 'ab',
    thing: '["vip",{}]',
    label: 'VIP',
    success: 'Yours!',
    at: Date.now(),
    tx: '0x1',
  };
  const otherPurchase = { ...purchase, ref: 'cd', buyer: '@ben' };
  const answers = [new Error('down'), { error: 'pending' }, answer];
  // After a sign-in with X, the handle only arrives when all features have started.
  const signIn = { at: 'token', rt: 'r', exp: Date.now() + 1e9 };
  const city = await openCity({
    store: { 'korl-auth': signIn, 'korl-city-pays': [{ ...purchase, buyer: '@anna' }, otherPurchase] },
    answers: { 'zezo-pay': () => answers.shift() },
  });
  (await import('../finish-now.ts')).install();
  (await import('./korl-pay.ts')).install();
  const { storeSignIn, playerKnown } = await import('../../../core/player.ts');
  storeSignIn({ ...signIn, handle: '@anna' });
  playerKnown();
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(2500);
  expect(JSON.parse(city.kept.get('korl-city-pays') ?? '')).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(5000);
  expect(city.toasts).toEqual([expect.stringContaining(text)]);
  // Purchases of other players stay on the device.
  expect(JSON.parse(city.kept.get('korl-city-pays') ?? '')).toEqual([otherPurchase]);
});

test('a payment is confirmed even if the first request to the city hangs', async () => {
  vi.useFakeTimers();
  vi.doMock('../../../core/confetti.ts', () => ({ confetti: () => {} }));
  const purchase = { ref: 'ab', thing: '', label: 'VIP', success: 'Yours!', at: Date.now(), tx: '0x1' };
  const city = await openCity({
    player: '@anna',
    store: { 'korl-city-pays': [{ ...purchase, buyer: '@anna' }] },
    answers: { 'zezo-pay': { ok: true, kind: 'vip' } },
  });
  const usual = fetch;
  let hangs = true;
  vi.stubGlobal('fetch', (address: string, options: RequestInit) => {
    if (!hangs || !address.endsWith('zezo-pay')) return usual(address, options);
    hangs = false;
    return new Promise((_, fail) => options.signal?.addEventListener('abort', fail));
  });
  const { ADB } = await import('../korl-balance.ts');
  Object.assign(ADB, { v: 250_000, at: Date.now() });
  (await import('./korl-pay.ts')).install();
  (await import('../../../core/player.ts')).playerKnown();
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(130_000);
  expect(city.toasts).toEqual(['Yours!']);
  expect(ADB.at, 'the balance is read again').toBe(0);
});

test('a full device deletes the cached city to store payments', async () => {
  const city = await openCity({ player: '@anna', store: { 'korl-city-cache': {} } });
  vi.stubGlobal('localStorage', {
    ...localStorage,
    setItem(key: string, text: string) {
      if (city.kept.has('korl-city-cache')) throw new Error('QuotaExceededError');
      city.kept.set(key, text);
    },
  });
  const { storePurchase } = await import('./purchases.ts');
  const { storeBurn } = await import('../burns/sent-burns.ts');
  const { saveT } = await import('../../agents/hire/tasks.ts');
  const writers = {
    'korl-city-pays': () => storePurchase({ ref: 'ab', tx: '0x1' } as never),
    'korl-burn-tx': () => storeBurn({ tx: '0x1', at: Date.now() }),
    'korl-agents-tasks': () => saveT({ ref: 'ab', pay: {} } as never),
  };
  for (const [key, store] of Object.entries(writers)) {
    city.kept.set('korl-city-cache', '{}');
    store();
    expect(JSON.parse(city.kept.get(key) ?? '[]')).toHaveLength(1);
  }
});

test("a purchase that was just paid in another coin isn't sent to the wallet", async () => {
  vi.useFakeTimers();
  vi.doMock('../../../core/confetti.ts', () => ({ confetti: () => {} }));
  await openCity({ player: '@anna', answers: { 'zezo-pay': { ok: true, kind: 'vip' } } });
  const { settle } = await import('./settling.ts');
  const purchase = { ref: 'ab', thing: '', label: 'VIP', success: '', buyer: '@anna', at: Date.now() };
  const send = vi.fn(async () => '0x1');
  const paid = settle(purchase, send, () => {});
  await vi.advanceTimersByTimeAsync(3000);
  expect(await paid).toMatchObject({ ok: true });
  expect(send).not.toHaveBeenCalled();
});

test('an order ends if the wallet has too little for it', async () => {
  vi.useFakeTimers();
  const { kept } = await openCity({ player: '@anna', answers: { 'zezo-pay': { error: 'pending' } } });
  const { settle } = await import('./settling.ts');
  const purchase = { ref: 'ab', thing: '', label: 'VIP', success: '', buyer: '@anna', at: Date.now() };
  const send = async () => {
    throw { code: -32_000, message: 'insufficient funds for gas * price + value' };
  };
  const failure = settle(purchase, send, () => {}).catch(({ code }) => code);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await failure).toBe(-32_000);
  expect(kept.has('korl-city-pays')).toBe(false);
});

test('a payment made on two devices tells the player about the refund', async () => {
  vi.useFakeTimers();
  vi.doMock('../../../core/confetti.ts', () => ({ confetti: () => {} }));
  vi.doMock('../../../core/wallet/chain.ts', () => ({ waitRc: async () => ({}) }));
  vi.doMock('../notices.ts', () => ({ txNotice: () => {} }));
  vi.stubGlobal('SETTINGS', { ...SETTINGS, teamAddress: 'help@city.test' });
  let isPaid = false;
  const city = await openCity({
    player: '@anna',
    answers: {
      'zezo-pay': ({ tx }: { tx?: string }) => {
        if (tx) return { late: true, reason: 'paid_twice' };
        return isPaid ? { ok: true, kind: 'vip' } : { error: 'pending' };
      },
    },
  });
  const { settle } = await import('./settling.ts');
  const purchase = { ref: 'ab', thing: '', label: 'VIP', success: 'Yours!', buyer: '@anna', at: Date.now() };
  const wallet = later<string>();
  const paid = settle(
    purchase,
    () => wallet.answer,
    () => {},
  );
  await vi.advanceTimersByTimeAsync(6000);
  isPaid = true;
  await vi.advanceTimersByTimeAsync(6000);
  expect(await paid).toMatchObject({ ok: true });
  wallet.send('0x1');
  await vi.advanceTimersByTimeAsync(1000);
  const amends = 'Your payment is on record; contact the team for a refund. You reach it at help@city.test.';
  expect(city.toasts).toEqual([
    'Yours!',
    `This was paid for already, from another device or wallet. ${amends}`,
  ]);
});

test('each chain offers its own coin and its stablecoins, but AVAX has a separate payment method', () => {
  const chains: PayChain[] = JSON.parse(SETTINGS.payChains);
  const offered = chains.map((chain) => [chain.n, tokensOf(chain).map(({ symbol }) => symbol)]);
  expect(Object.fromEntries(offered)).toMatchObject({
    Avalanche: ['USDC', 'USDT'],
    Ethereum: ['ETH', 'USDC', 'USDT'],
    Base: ['ETH', 'USDC'],
  });
});

test('the result of a payment is only shown to its player, even after signing out', async () => {
  vi.useFakeTimers();
  const answer = later<object>();
  const purchase = {
    ref: 'ab',
    thing: '["vip",{}]',
    label: 'VIP',
    success: 'Yours!',
    at: Date.now(),
    tx: '0x1',
  };
  const city = await openCity({
    player: '@anna',
    store: { 'korl-city-pays': [{ ...purchase, buyer: '@anna' }] },
    answers: { 'zezo-pay': () => answer.answer },
  });
  (await import('./korl-pay.ts')).install();
  const { playerKnown, signOut } = await import('../../../core/player.ts');
  playerKnown();
  await vi.dynamicImportSettled();
  signOut(true);
  answer.send({ late: true, reason: 'listing_gone' });
  await vi.advanceTimersByTimeAsync(5000);
  expect(city.toasts).toEqual([]);
  expect(JSON.parse(city.kept.get('korl-city-pays') ?? '[]')).toHaveLength(1);
});

test.each([
  ['korl', 'its price has run out'],
  ['avax', 'its price has run out'],
  ['korl', 'somebody else has bought it'],
  ['avax', 'somebody else has bought it'],
])(
  "doesn't ask a wallet to pay in %s if the offer ended before the player agreed: %s",
  async (coin, reason) => {
    const sendTransaction = vi.fn();
    const wallet = { sendTransaction, pzWallet: async () => '0xa', isCancelled: () => false, GE: () => ({}) };
    vi.doMock('../../../core/wallet/provider.ts', () => wallet);
    vi.doMock('../../../core/wallet/chain.ts', () => ({
      avaxChain: async () => {},
      waitRc: async () => ({}),
    }));
    vi.doMock('../../../core/wallet/contracts.ts', () => ({ callOf: async () => '0x' }));
    vi.doMock('../transactions.ts', () => ({ allow: async () => {} }));
    vi.doMock('../../../shared/ask.ts', () => ({ ask: async () => true }));
    vi.doMock('./one-at-a-time.ts', () => ({
      payOnce: (...[, , , pay]: [0, 0, 0, (...given: unknown[]) => unknown]) =>
        pay(() => {}, new AbortController().signal),
    }));
    vi.doMock('./chooser.ts', async () => {
      const { payAvax } = await import('./payment-methods.ts');
      const payChoose = (order: never) => {
        // Another page starts an order meanwhile.
        city.kept.set('korl-last-order', '"gh"');
        return coin === 'avax' ? payAvax(order) : 'korl';
      };
      return { payChoose };
    });
    const dropped: string[] = [];
    const now = reason.startsWith('its') ? { amount: '6', to: BURN, ref: 'cd' } : new Error('listing_gone');
    const city = await openCity({
      player: '@anna',
      answers: {
        empire_korl_intent: ({ p_ref }: { p_ref?: string }) =>
          p_ref ? now : { amount: '5', to: BURN, ref: 'ab' },
        empire_pay_quote: { avax: '0.5', usd: 10, wei: '500', to: '0xb', data: '0x' },
        empire_korl_drop: ({ p_ref }: { p_ref: string }) => dropped.push(p_ref) > 0,
      },
    });
    vi.stubGlobal('SETTINGS', { ...SETTINGS, cityPay: '0x1' });
    city.kept.set('korl-last-order', '"ef"');
    const { korlPay } = await import('./paying.ts');
    await expect(korlPay('hlot', { listing: 1 })).rejects.toThrow(/price_old|listing_gone/);
    expect(sendTransaction).not.toHaveBeenCalled();
    // Both this order and the one of a closed page are cancelled.
    await vi.waitFor(() => expect(dropped).toEqual(['ef', 'ab']), 10_000);
  },
);

/** Returns the wallet's answer as `kind`. */
const order = {
  ...{ intent: { amount: '5', to: BURN, ref: 'ab' }, args: { p_kind: 'vip' }, label: 'VIP', say: () => {} },
  stopped: new AbortController().signal,
  settle: async (send: () => Promise<string>) => ({ ok: true as const, kind: await send() }),
};
const priced = {
  empire_korl_intent: order.intent,
  empire_pay_quote: { avax: '0.5', usd: 10, wei: '500', to: '0xb', data: '0x' },
};

test("AVAX is only sent on the city's chain, even if the wallet has changed chains meanwhile", async () => {
  let chain = 'the city’s';
  const wallet = { sendTransaction: async () => chain, pzWallet: async () => '0xa' };
  vi.doMock('../../../core/wallet/provider.ts', () => wallet);
  const avaxChain = async () => {
    chain = 'the city’s';
  };
  vi.doMock('../../../core/wallet/chain.ts', () => ({ avaxChain }));
  const ask = async () => {
    chain = 'another';
    return true;
  };
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  await openCity({ player: '@anna', answers: priced });
  const { payAvax } = await import('./payment-methods.ts');
  expect(await payAvax(order)).toMatchObject({ kind: 'the city’s' });
});

test("a slow payment from another chain isn't requested again", async () => {
  vi.useFakeTimers();
  const callWallet = async (method: string) => (method === 'eth_chainId' ? 1 : null);
  const wallet = { callWallet, sendTransaction: async () => '0x1', pzWallet: async () => '0xa' };
  vi.doMock('../../../core/wallet/provider.ts', () => wallet);
  vi.doMock('../../../shared/ask.ts', () => ({ ask: async () => true }));
  const steps = [{ kind: 'transaction', items: [{ data: { to: '0x2' } }] }];
  await openCity({ player: '@anna', answers: { ...priced, route: { steps } } });
  vi.stubGlobal('SETTINGS', { ...SETTINGS, relay: 'https://swaps.test/route' });
  vi.stubGlobal('location', { host: 'city.test' });
  const { payToken } = await import('./other-chains.ts');
  const chain = { id: 1, n: 'Ethereum', nat: 'ETH', t: {} };
  const paid = payToken(order, chain, { symbol: 'ETH', address: '0x0' }).catch(({ message }) => message);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(await paid).toMatchObject({ kind: '0x1' });
});

test('an order ends when its page closes, but not when another one opens', async () => {
  const held = new Set<string>();
  const request = (name: string, { mode }: LockOptions, work: (lock: object | null) => unknown) => {
    const done = Promise.resolve(work(held.has(name) ? null : {}));
    if (mode !== 'shared') return done;
    held.add(name);
    return done.finally(() => held.delete(name));
  };
  vi.stubGlobal('navigator', { locks: { request } });
  const dropped: string[] = [];
  const empire_korl_drop = ({ p_ref }: { p_ref: string }) => dropped.push(p_ref) > 0;
  const { kept } = await openCity({ player: '@anna', answers: { empire_korl_drop } });
  const { endLast, markOrderOpen } = await import('./last-order.ts');
  const stopping = new AbortController();
  const [endFirst] = [markOrderOpen('ab', stopping.signal), markOrderOpen('cd', stopping.signal)];
  await endLast();
  expect(dropped).toEqual([]);
  await endFirst();
  expect(dropped).toEqual(['ab']);
  // The wallet of a player who has stopped waiting may never answer.
  stopping.abort();
  await vi.waitFor(() => expect(held.size).toBe(0), 10_000);
  await endLast();
  expect(dropped).toEqual(['ab', 'cd']);
  expect(kept.has('korl-last-order')).toBe(false);
});
