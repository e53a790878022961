import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['kayak', 500, 100],
  ['kayak', 1_000, 190],
  ['jetski', 0, 480],
])('suggests an equal price for a %s at %i coins a day in $KORL: %i', async (model, price, korl) => {
  const { ZEZO } = await openCity({ player: '@anna' });
  ZEZO.me = { wallet: '0xa' } as never;
  const { P } = await import('../../../core/page/prices.ts');
  (P as Map<string, unknown>).set('KORL', { price: 0.0004 });
  const askNumber = vi.fn().mockResolvedValueOnce(price).mockResolvedValueOnce(null);
  vi.doMock('../../../shared/ask.ts', () => ({ askNumber }));
  const { rentOut } = await import('./renting-out.ts');
  await rentOut({ id: 1, model }, {} as never);
  expect(askNumber.mock.lastCall?.[0].value).toBe(korl);
});
