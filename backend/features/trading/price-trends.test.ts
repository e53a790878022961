import { expect, test } from 'vitest';
import { HOUR } from '../../../records/time.ts';
import { keepPrices } from '../../city/stock-exchange/prices.ts';
import { calls } from '../../content/trading/opinions.ts';
import { testCity } from '../../testing/city.ts';
import { type AssetHistory, describePrices, knownPrices, trendsOf } from './price-trends.ts';

const city = testCity();

const flat = Array<number>(15).fill(100);

/** Two weeks of prices, given from old to new. */
function asset(symbol: string, ...prices: number[]): AssetHistory {
  const at = new Date('2026-05-07T12:00Z');
  return { symbol, swing: 0.5, at, prices: prices.reverse(), highest: null, lowest: null };
}
const other = asset('KO', ...flat);

test.each<[string, number[], object]>([
  ['nothing has happened', flat, { still: 1 }],
  ['it rises day after day', [...flat.slice(3), 101, 102, 103], { up: 3, ahead: 3, risesOn: 3, top: 0 }],
  [
    'it fell, and was not traded at the weekend',
    [...flat.slice(5), 97, 94, 94, 94, 90],
    { down: 10, behind: 10, fallsOn: 3, bottom: 0 },
  ],
  ['it jumped and came back', [...flat.slice(4), 110, 110, 100, 100], { still: 1, wild: 10 }],
  ['the city has prices of two days', [100, 101, 102], {}],
  ['there are none', [], {}],
])('an analyst says only what the prices show: %s', (_, prices, facts) => {
  const stock = asset('NVDA', ...prices);
  expect(Object.fromEntries(trendsOf(stock, [stock, other]))).toEqual(facts);
});

test("traders don't repeat each other, and end with the price and the day", () => {
  const stock = asset('NVDA', ...flat.slice(3), 101, 102, 1030.5);
  const recent: string[] = [];
  for (;;) {
    const words = describePrices('NVDA', calls.bull, {
      known: [stock, other],
      notes: recent,
      dice: () => 0.5,
    });
    if (!words) break;
    recent.unshift(words);
  }
  expect(recent.join(' ')).toContain('It was $100.00 last Thursday and is $1,030.50 now.');
  const sentences = recent.flatMap((words) => words.split(/(?<=\.) /));
  expect(new Set(sentences).size).toBe(sentences.length);
  expect(recent.length).toBeGreaterThan(4);
});

test.each([
  ['top', 1e6],
  ['bottom', 1e-6],
] as const)('a price is no %s if the charts have had another one since yesterday', async (end, price) => {
  const factsNow = async () => {
    const assets = await city.atomic((call) => knownPrices(call));
    return assets.flatMap((asset) => (asset.symbol === 'AVAX' ? [...trendsOf(asset, assets).keys()] : []));
  };
  const keep = (price: number, hours: number) =>
    city.atomic((call) =>
      keepPrices(call, [{ symbol: 'AVAX', price, at: new Date(call.now.getTime() - hours * HOUR) }]),
    );
  await keep(price, 0);
  expect(await factsNow()).toContain(end);
  await keep(price ** 2, 5);
  expect(await factsNow()).not.toContain(end);
});
