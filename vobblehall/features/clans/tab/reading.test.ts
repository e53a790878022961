import { expect, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('a saved change is shown, even if news of it arrives before the answer', async () => {
  const board = later<object[]>();
  const answers = { clan_board: board.answer, clan_tags: [], clan_of_week: [], clan_requests: [] };
  await openCity({ player: '@anna', answers });
  const { readClans } = await import('./reading.ts');
  const { clRender } = await import('./state.ts');
  const render = vi.fn();
  clRender.after('test', render);
  const saved = readClans();
  const news = readClans(() => {});
  board.send([]);
  await Promise.all([saved, news]);
  expect(render).toHaveBeenCalledOnce();
});
