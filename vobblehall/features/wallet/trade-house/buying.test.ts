import { afterEach, expect, test, vi } from 'vitest';
import type { End } from '../../../../records/wallet/routes.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';
import type { Quote } from './buying.ts';

afterEach(() => vi.unstubAllGlobals());

test('slow purchases continue on the next visit, even if another one was cancelled', async () => {
  const { kept } = await openCity();
  const { buy, pendingPurchase, THS } = await import('./buying.ts');
  const execute = vi.fn(
    async (_route: unknown, { sent }: { sent(tx: string): void }): Promise<{ end: End }> => {
      sent(`0x${execute.mock.calls.length}`);
      return { end: 'late' };
    },
  );
  THS.dep = Promise.resolve({ execute } as never);
  const quote = { j: {}, me: '0xa', pay: { chain: { id: 1 } } } as Quote;
  expect(await buy(quote, () => {})).toBe('late');
  // The player can buy again meanwhile.
  expect(pendingPurchase()).toBeNull();
  expect(await buy(quote, () => {})).toBe('late');
  execute.mockRejectedValueOnce(new Error('rejected'));
  await expect(buy(quote, () => {})).rejects.toThrow('rejected');
  expect(JSON.parse(kept.get('korl-trade-way') ?? 'null')).toMatchObject([
    { tx: '0x1', from: 1 },
    { tx: '0x2', from: 1 },
  ]);
});
