import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['that is sold out', { sold: 1000 }, 'Sold out.'],
  ['with fewer left', { sold: 995 }, 'So many shares are no longer left. Take a few less.'],
  ['of which they own the most', { mine: 195 }, 'Nobody can hold more than 20% of a company.'],
  ['that they can’t pay', { first: 2000 }, 'Not enough coins.'],
])('nobody is asked whether to buy ten shares of a company %s', async (_, state, told) => {
  const ask = vi.fn();
  vi.doMock('../../../shared/ask.ts', () => ({ ask }));
  const el = () => ({ append() {} });
  vi.doMock('../../../shared/elements.ts', async (real) => ({ ...(await real<object>()), el }));
  vi.doMock('../../../shared/number-input.ts', () => ({
    numberInput: () => ({}),
    isMistyped: () => false,
    numberIn: () => 10,
  }));
  const buttons: Record<string, (button: object) => Promise<void>> = {};
  vi.doMock('../../../panel/kit.ts', () => ({
    v3Btn: (_: object, text: string, press: () => Promise<void>) => (buttons[text] = press),
  }));
  const { toasts, zezoLoad } = await openCity({ player: '@anna', answers: { empire_me: anna } });
  await zezoLoad();
  (await import('./companies.ts')).install();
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
  expect(toasts).toEqual([told]);
});
