import { expect, test, vi } from 'vitest';
import { searching } from './searching.ts';

vi.mock('../../../core/backend.ts', () => ({
  rpc: async (_: string, { p_from }: { p_from: number }) => ({
    items: [{ id: p_from }, { id: p_from + 1 }],
    more: true,
  }),
}));

test('loading more twice in a row skips no works', async () => {
  const works: { id: number }[] = [];
  const { loadMore } = searching(works as never, () => {});
  await Promise.all([loadMore(), loadMore()]);
  await loadMore();
  expect(works.map(({ id }) => id)).toEqual([0, 1, 2, 3]);
});
