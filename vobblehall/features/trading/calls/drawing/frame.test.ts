/*
 * Checks the price range of a drawing for missing, flat, moving and very low prices, and that
 * `drY` and `drP` undo each other.
 */
import { expect, test } from 'vitest';
import { drP, drScale, drY } from './frame.ts';

test.each([
  ['nothing is known', [], 0.965, 1.035],
  ['a price never moved', [40], 38.6, 41.4],
  ['a price has moved', [40, 50], 36.5, 53.5],
  ['a price has fallen to nearly nothing', [0.1, 10], 0, 13.465],
])('a drawing has room for targets when %s', (_name, prices, min, max) => {
  const range = drScale(prices);
  expect([range.min, range.max]).toEqual([expect.closeTo(min), expect.closeTo(max)]);
  // 290 is the vertical middle of the plot, so it has to give the middle price.
  expect(drP(290, range)).toBeCloseTo((min + max) / 2);
  expect(drY(drP(100, range), range)).toBeCloseTo(100);
});
