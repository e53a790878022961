import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['sold_out', { sold: 1000 }],
  ['few_shares', { sold: 995 }],
  ['max_shares', { mine: 195 }],
  ['no_coins', { first: 2000 }],
  ['first_shop', { first: 600 }],
])('refuses to sell ten shares before any question: %s', async (refusal, state) => {
  const [ask, refuse] = [vi.fn(), vi.fn()];
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  vi.doMock('../../../map/sync/refusing.ts', async (real) => ({ ...(await real<object>()), refuse }));
  const el = () => ({ append() {} });
  vi.doMock('../../../shared/elements.ts', async (real) => ({ ...(await real<object>()), el }));
  vi.doMock('../../../shared/number-input.ts', () => ({
    numberInput: () => ({}),
    reportInvalidNumber: () => false,
    numberIn: () => 10,
  }));
  const buttons: Record<string, (button: object) => Promise<void>> = {};
  vi.doMock('../../../panel/kit.ts', () => ({
    v3Btn: (_: object, text: string, press: () => Promise<void>) => (buttons[text] = press),
  }));
  const me = { ...anna, first_shop: 5000 };
  const { zezoLoad } = await openCity({ player: '@anna', answers: { empire_me: me } });
  await zezoLoad();
  const company = {
    code: 'PORT',
    name: 'Korl Harbor',
    first: 100,
    sold: 200,
    shares: 1000,
    mine: 0,
    ...state,
  };
  (await import('./trade.ts')).showTrade({ append() {} } as never, company as never);
  await buttons.Buy?.({});
  expect(ask).not.toHaveBeenCalled();
  expect(refuse).toHaveBeenCalledWith(refusal);
});
