import { expect, test } from 'vitest';
import { smallestLoss } from './out-of-debt.ts';

test.each([
  ['stocks before anything that is lost', 500, ['stocks']],
  ['stocks, and a plot for the rest', 2_500, ['stocks', 'plot']],
  ['a car, and no shop that earns', 60_000, ['car']],
  ['the tower alone where nothing else is enough', 900_000, ['tower']],
  ['all there is', 9_000_000, ['stocks', 'plot', 'car', 'shop', 'tower']],
])('a debt is paid with %s', (_, debt, expected) => {
  const sales = Object.entries({
    tower: [1_700_000, 4_000_000],
    shop: [3_000, 32_000],
    car: [80_000, 80_000],
    plot: [2_000, 2_000],
    stocks: [1_000, 0],
  }).map(([title, [back = 0, loses = 0]]) => ({ title, back, loses, open() {} }));
  expect(
    smallestLoss(sales, debt)
      .map(({ title }) => title)
      .sort(),
  ).toEqual(expected.sort());
});
