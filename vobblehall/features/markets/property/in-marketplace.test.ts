import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('whoever has the Marketplace read again sees what the news have not told yet', async () => {
  vi.doMock('../../../core/news/news.ts', async (original) => ({
    ...(await original<object>()),
    markOf: () => 'as before',
  }));
  const { answers, zezoLoad } = await openCity({ answers: { empire_market_list: [] } });
  vi.stubGlobal('ImageData', Object);
  (await import('./in-marketplace.ts')).install();
  const { MARKETS } = await import('../marketplace/markets.ts');
  await zezoLoad(true);
  expect(await MARKETS[0]?.read(false)).toEqual([]);
  answers.empire_market_list = [{ id: 7, kind: 'sale' }];
  expect(await MARKETS[0]?.read(true)).toMatchObject([{ id: 7 }]);
});
