import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

const fox = { id: 7, name: 'Fox', kind: 'art', data: {}, creator: 'anna' };
const minted = { ...fox, token: 9, price: 8000 };

test.each([
  ['put onchain', 'putOnChain', fox, 95],
  ['sold', 'sell', minted, 95],
  ['sold on', 'sell', { ...minted, creator: 'ben' }, 92.5],
] as const)(
  'a seller of a work that is %s sees the proceeds and the allowed prices',
  async (_, press, work, share) => {
    const askNumber = vi.fn(async (_question: object) => null);
    vi.doMock('../../../shared/ask.ts', () => ({ askNumber }));
    const range = { least: 1, most: 2575 };
    await openCity({ player: '@anna', answers: { empire_fair_prices: range } });
    vi.stubGlobal('ethereum', {});
    await (await import('./selling.ts'))[press](work as never, {} as never);
    const text = expect.stringContaining(`You get ${share}%`);
    expect(askNumber).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ ...range, text }));
  },
);
