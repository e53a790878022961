import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

async function openMarket() {
  const city = await openCity({ answers: { empire_market_list: [] } });
  vi.stubGlobal('ImageData', Object);
  (await import('./in-marketplace.ts')).install();
  const { MARKETS } = await import('../marketplace/markets.ts');
  await city.zezoLoad(true);
  return { ...city, market: MARKETS[0] };
}

test('reloading the Marketplace also finds changes without news', async () => {
  vi.doMock('../../../core/news/news.ts', async (original) => ({
    ...(await original<object>()),
    versionsOf: () => 'as before',
  }));
  const { answers, market } = await openMarket();
  expect(await market?.read(false)).toEqual([]);
  answers.empire_market_list = [{ id: 7, kind: 'sale' }];
  expect(await market?.read(true)).toMatchObject([{ id: 7 }]);
});

test("an offered business shows its partners' share of the rent", async () => {
  const { market } = await openMarket();
  const item = { raw: { x: 40, y: 40, item: 'gym', shared: 40 }, korl: 5_000, coin: 0 };
  expect(market?.facts(item as never)).toContainEqual(['Shareholders', '40% of the rent']);
});
