import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['', 'not_signed_in', 'Sign in'],
  ['@anna', 'no_coins', 'Not enough coins.'],
])('refuses a purchase before any question: “%s” gets %s', async (player, refusal, message) => {
  const ask = vi.fn();
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  let press = async (_?: object) => {};
  vi.doMock('../../../panel/kit.ts', () => ({
    v3Btn: (_: object, _text: string, buy: typeof press) => (press = buy),
  }));
  const { toasts, zezoLoad } = await openCity({
    player,
    answers: { empire_me: anna, empire_may_buy: new Error(refusal) },
  });
  await zezoLoad();
  const { plotBuyBtns } = await import('./buying.ts');
  const offer = { id: 1, kind: 'sale', x: 10, y: 10, item: null, price: 12_000, korl: null };
  plotBuyBtns({} as never, offer as never, 'plot', '@ben');
  await press({});
  expect(ask).not.toHaveBeenCalled();
  expect(toasts.join()).toContain(message);
});
