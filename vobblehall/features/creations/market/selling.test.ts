import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

const fox = { id: 7, name: 'Fox', kind: 'art', data: {} };

test.each([
  ['put onchain', 'putOnChain', fox],
  ['sold', 'sell', { ...fox, token: 9, price: 8000 }],
] as const)('no price that nobody may pay is taken for a work that is %s', async (_, press, work) => {
  const askNumber = vi.fn(async (_question: object) => null);
  vi.doMock('../../../shared/ask.ts', () => ({ askNumber }));
  const range = { least: 1, most: 2575 };
  await openCity({ player: '@anna', answers: { empire_fair_prices: range } });
  vi.stubGlobal('ethereum', {});
  await (await import('./selling.ts'))[press](work as never, {} as never);
  expect(askNumber).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(range));
});
