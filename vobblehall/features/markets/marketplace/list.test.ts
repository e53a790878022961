import { expect, test, vi } from 'vitest';
import { mkLoad } from './list.ts';
import { MARKETS } from './markets.ts';

vi.mock('../../../core/backend.ts', () => ({ rpc: async () => ({ mine: ['c3', 'c1'], counts: {} }) }));

test('what a player watches keeps its place among the latest, and follows them when it is older', async () => {
  MARKETS.push({
    cat: 'art',
    turn: 0,
    knows: () => true,
    read: async () => [4, 3, 2],
    find: async () => [3, 1],
    toOffer: (id: number) => ({ id: `c${id}` }),
  } as never);
  expect((await mkLoad()).map(({ id }) => id)).toEqual(['c4', 'c3', 'c2', 'c1']);
});
