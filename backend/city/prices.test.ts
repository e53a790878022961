import { expect, test } from 'vitest';
import { testCity } from '../testing/city.ts';
import { oldPrices } from './stock-exchange/real-prices.ts';

const city = testCity();

async function prices(symbol: string, ...times: string[]) {
  const rows = await city.atomic(
    (call) => call.all<{ price: number }>`select price_at(${symbol}, at) as price
      from unnest(${times}::timestamptz[]) with ordinality asked(at, place) order by place`,
  );
  return rows.map((row) => row.price);
}

test('prices move within reason, and stocks only while the exchange is open', async () => {
  const [monday = 0, evening, night, tuesday = 0] = await prices(
    'AAPL',
    '2026-07-06T15:00-04',
    '2026-07-06T16:00-04',
    '2026-07-07T09:30-04',
    '2026-07-07T15:00-04',
  );
  expect(evening).toBe(night);
  expect(tuesday).not.toBe(monday);
  expect(Math.abs(tuesday / monday - 1)).toBeLessThan(0.1);
  const [saturday, sunday] = await prices('AVAX', '2026-07-04T12:00Z', '2026-07-05T12:00Z');
  expect(sunday).not.toBe(saturday);
  await city.atomic((call) => call.all`update price_secret set secret = 'of another city'`);
  expect(await prices('AVAX', '2026-07-04T12:00Z')).not.toEqual([saturday]);
});

test('a new city starts at the usual prices', async () => {
  const far = await city.atomic(
    (call) => call.all`select symbol from assets where abs(ln(price_at(symbol, ${call.now}) / usual)) > 0.1`,
  );
  expect(far).toEqual([]);
});

test('price changes are normal in the week when the city is founded', async () => {
  const week = await city.atomic(
    (call) => call.all<{ symbol: string; change: number }>`select symbol, change from (
      select symbol, abs(price_at(symbol, ${call.now}) / price_at(symbol, ${call.now}::timestamptz - interval '7 days') - 1)
        as change from assets where symbol in ('IXIC', 'QQQ', 'SPY')) moves where change > 0.12`,
  );
  expect(week).toEqual([]);
});

test('prices continue from where they were after weeks of downtime', async () => {
  const now = () =>
    city.atomic(
      (call) => call.all<{
        symbol: string;
        price: number;
      }>`select symbol, price_at(symbol, ${call.now}) as price
        from assets order by symbol`,
    );
  await city.atomic((call) => call.all`update asset_prices set price = 3 * price`);
  const before = await now();
  city.wait(20 * 24);
  await city.atomic((call) => oldPrices.run(call));
  expect(await now()).toEqual(before);
});
