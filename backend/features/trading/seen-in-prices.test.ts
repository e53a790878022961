import { expect, test } from 'vitest';
import { type Known, seenIn } from './seen-in-prices.ts';

const flat = Array<number>(15).fill(100);

/** Two weeks of prices, written from the past to now. */
function asset(symbol: string, ...prices: number[]): Known {
  return { symbol, swing: 0.5, prices: prices.reverse() };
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
])('an analyst says only what the prices show: %s', (_, prices, seen) => {
  const known = asset('NVDA', ...prices);
  expect(Object.fromEntries(seenIn(known, [known, other]))).toEqual(seen);
});
