import { afterEach, expect, test, vi } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { BURN } from '../../../../records/wallet/payments.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';
import type { BuilderMode } from '../../houses/builder/mode.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const walls = (count: number): HouseDesign => ({
  w: Array.from({ length: count }, (_, x) => [x, 0, 'h']),
});

/** Opens the builder on the player's lot. Confirms all questions except for those in `no`. */
async function openHouse(placed: number | null, no: string[] = []) {
  const ask = vi.fn(async ({ title }: { title: string }) => !no.includes(title));
  const askChoice = vi.fn(async (_question: unknown, [first]: { value: string }[]) => first?.value);
  const opened = vi.fn((_mode: BuilderMode) => {});
  const sendTransaction = vi.fn(async () => '0x1');
  vi.doMock('../../../shared/ask.ts', () => ({ ask, askChoice }));
  vi.doMock('../../../core/confetti.ts', () => ({ confetti: () => {} }));
  vi.doMock('../../houses/builder/builder.ts', () => ({ openBuilder: opened }));
  const wallet = { sendTransaction, pzWallet: async () => '0xa', isCancelled: () => false, GE: () => ({}) };
  vi.doMock('../../../core/wallet/provider.ts', () => wallet);
  vi.doMock('../../../core/wallet/chain.ts', () => ({ avaxChain: async () => {}, waitRc: async () => null }));
  vi.doMock('../../wallet/payments/chooser.ts', async () => ({
    payChoose: (await import('../../wallet/payments/payment-methods.ts')).payAvax,
  }));
  vi.doMock('../../wallet/payments/note.ts', () => ({
    payNote: () => ({
      closed: new Promise(() => {}),
      stopped: new AbortController().signal,
      say() {},
      text: () => '',
      end() {},
    }),
  }));
  const lot = { id: 3, owner: '@Anna', mine: true, spent: 0, placed, design: null };
  const city = await openCity({
    player: '@Anna',
    answers: {
      empire_hl_all: { lots: [lot], works: {}, price: 100, usd: 0.01, at: '2030-01-01' },
      empire_hl_quote: { token: 'a house' },
      empire_hl_save: { paid: 0, spent: 0 },
      empire_korl_intent: { amount: '5', to: BURN, ref: 'ab' },
      empire_pay_quote: { avax: '0.5', usd: 10, wei: '500', to: '0xb', data: '0x' },
      'zezo-pay': { error: 'pending' },
    },
  });
  vi.stubGlobal('SETTINGS', { ...SETTINGS, cityPay: '0x1' });
  city.ZEZO.me = { balance: 10_000, level: 2 } as never;
  await (await import('./state.ts')).lkLoad(true);
  await (await import('./own-house.ts')).build(3);
  const house = opened.mock.calls[0]?.[0] as BuilderMode;
  return { ...city, house, ask, sendTransaction, asked: () => ask.mock.calls.map(([{ title }]) => title) };
}

test("a house with a pending payment isn't paid for again, even after changes", async () => {
  vi.useFakeTimers();
  const { house, sendTransaction, calls, ask } = await openHouse(null, ['You have paid for this already']);
  const first = house.payKorl?.(walls(3), {});
  await vi.waitFor(() => expect(sendTransaction).toHaveBeenCalledOnce(), { timeout: 60_000, interval: 1000 });
  await vi.advanceTimersByTimeAsync(200_000);
  expect(await first).toBe(false);
  ask.mockClear();
  expect(await house.payKorl?.(walls(4), {})).toBe(false);
  expect(await house.save(walls(4), {})).toBe(false);
  expect(ask).toHaveBeenCalledTimes(2);
  expect(sendTransaction).toHaveBeenCalledOnce();
  expect(calls).not.toContain('empire_hl_save');
});

test('players are told once what happens to their changes of a placed house', async () => {
  const { house, ask } = await openHouse(1_000);
  for (const _ of [1, 2]) expect(await house.save(walls(3), {})).toBe(true);
  expect(ask).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ text: expect.stringContaining('What you change goes with it') }),
  );
});

test("suggests $KORL for a house only if uncollected coins aren't enough", async () => {
  const { house, toasts, ZEZO } = await openHouse(null);
  const { COINS } = await import('../../../panel/best-move.ts');
  COINS.test = { place: 1, waiting: () => 300, find: () => false };
  ZEZO.me = { balance: 60 } as never;
  for (const count of [3, 4]) expect(await house.save(walls(count), {})).toBe(false);
  expect(toasts).toEqual(['Not enough coins.', expect.stringContaining('pay with $KORL')]);
});

test("coins reserved for the first shop can't pay for a house", async () => {
  const { house, toasts, ZEZO, ask, calls } = await openHouse(null);
  ZEZO.me = { balance: 5200, first_shop: 5000 } as never;
  expect(await house.save(walls(2), {})).toBe(false);
  expect(toasts).toHaveLength(1);
  expect(ask).not.toHaveBeenCalled();
  expect(calls).not.toContain('empire_hl_save');
});

test('players in debt can make free changes to a house', async () => {
  const { house, ZEZO } = await openHouse(1_000);
  ZEZO.me = { balance: -500 } as never;
  expect(await house.save(walls(2), {})).toBe(true);
});

test('players short of coins buy some if the house would cost more $KORL', async () => {
  const { house, calls, ZEZO } = await openHouse(null);
  const { V3P } = await import('../../../panel/screens.ts');
  V3P.coinshop = () => {};
  ZEZO.me = { balance: 100 } as never;
  void house.payKorl?.(walls(100), {});
  await vi.waitFor(() => expect(calls).toContain('empire_korl_intent'));
  expect(calls).not.toContain('empire_hl_quote');
});
