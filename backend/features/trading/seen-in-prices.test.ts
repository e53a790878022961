import { expect, test } from 'vitest';
import { calls } from '../../content/trading/opinions.ts';
import { type Known, seenIn, wordsOn } from './seen-in-prices.ts';

const flat = Array<number>(15).fill(100);

/** Two weeks of prices, written from the past to now. */
function asset(symbol: string, ...prices: number[]): Known {
  return { symbol, swing: 0.5, at: new Date('2026-05-07T12:00Z'), prices: prices.reverse() };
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

test('traders who read each other say nothing twice, and name the price, the day and no view again', () => {
  const known = asset('NVDA', ...flat.slice(3), 101, 102, 1030.5);
  const said: string[] = [];
  for (;;) {
    const words = wordsOn('NVDA', calls.bull, { known: [known, other], said, dice: () => 0.5 });
    if (!words) break;
    said.unshift(words);
  }
  expect(said.join(' ')).toContain('It was $100.00 last Thursday and is $1,030.50 now.');
  const sentences = said.flatMap((words) => words.split(/(?<=\.) /));
  expect(new Set(sentences).size).toBe(sentences.length);
  expect(said.length).toBeGreaterThan(4);
});
