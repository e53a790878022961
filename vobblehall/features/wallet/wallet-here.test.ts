import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

const button = {} as HTMLButtonElement;
const work = { id: 7, name: 'Fox', kind: 'art', data: {}, token: 9, wei: '5', price: 8000 } as never;

test.each([
  [
    'rents a boat',
    async () =>
      (await import('../markets/beach-rentals/renting.ts')).rentForKorl({ korl: 5 } as never, 1, button),
  ],
  [
    'builds a third ride',
    async () =>
      (await import('../worlds/zire-vivi/building/ride-for-korl.ts')).buyFurther({} as never, [1, 1]),
  ],
  ['buys a work', async () => (await import('../creations/market/buying.ts')).buy(work, button)],
  ['bids for a work', async () => (await import('../creations/market/buying.ts')).offer(work, button)],
  ['sells a work', async () => (await import('../creations/market/selling.ts')).sell(work, button)],
  [
    'puts a work on chain',
    async () => (await import('../creations/market/selling.ts')).putOnChain(work, button),
  ],
])('in a browser without a wallet, no question appears if a player %s', async (_, press) => {
  const question = vi.fn(async () => null);
  vi.doMock('../../shared/ask.ts', () => ({ ask: question, askNumber: question, askChoice: question }));
  const city = await openCity({
    player: '@anna',
    answers: { empire_token_may_buy: true, empire_park_quote: { korl: 5 }, empire_fair_prices: {} },
  });
  vi.stubGlobal('SETTINGS', { ...SETTINGS, cityPay: '0x1' });
  (await import('./payments/korl-pay.ts')).install();
  await press();
  expect(question).not.toHaveBeenCalled();
  expect(city.toasts).toEqual([expect.stringContaining('in your wallet app')]);
});
