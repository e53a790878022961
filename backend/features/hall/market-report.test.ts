import { expect, test } from 'vitest';
import { tradingHours } from '../../city/stock-exchange/hours.ts';
import { drawPrices } from '../../city/stock-exchange/prices.ts';
import { marketNews } from '../../content/markets/market-news.ts';
import { testCity } from '../../testing/city.ts';
import { waitForBell } from '../../testing/stock-exchange.ts';
import { reportOnMarket } from './market-report.ts';

const city = testCity();
const report = () => city.atomic(reportOnMarket);
const marketNewsNow = () =>
  city.atomic(
    (call) => call.all<{ text: string }>`select text from news where kind = 'market' order by id desc`,
  );

test('after the closing bell, the newspaper reports the largest changes once', async () => {
  await waitForBell(city, 6);
  await city.atomic(async (call) => {
    await drawPrices(call);
    // Prices stay the same, except that chips halve and travel drops by a tenth.
    const { opened } = await tradingHours(call);
    await call.all`update asset_prices set price = price_at(symbol, ${new Date(opened.getTime() - 1)})::float
      * case when symbol in ('NVDA', 'AMD', 'SMH') then 0.5 when symbol in ('TSLA', 'UBER', 'BA', 'XLE') then 0.9 else 1 end
      where slot >= ${opened}`;
  });
  await report();
  expect(await marketNewsNow()).toEqual([]);
  city.wait(0.6);
  await report();
  await report();
  const lines = (await marketNewsNow()).map(({ text }) => text);
  expect(lines).toHaveLength(2);
  expect(marketNews.chips.down).toContain(lines[0]);
  expect(marketNews.travel.down).toContain(lines[1]);
});
