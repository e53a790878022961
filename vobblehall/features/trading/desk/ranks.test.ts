/*
 * Checks the limits between ranks: a value exactly on a limit has the higher rank, and the top
 * rank has no next one.
 */
import { expect, test } from 'vitest';
import { dRankOf } from './ranks.ts';

test.each([
  [0, 'Intern', 'Analyst', 0],
  [99_999, 'Intern', 'Analyst', 99.999],
  [100_000, 'Analyst', 'Associate', 0],
  [175_000, 'Director', 'Managing Director', 50],
  [500_000, 'Wolf of Wall Street', undefined, 100],
])('a desk worth %d points belongs to an %s', (value, name, next, percent) => {
  const rank = dRankOf(value);
  expect([rank.name, rank.next?.name]).toEqual([name, next]);
  expect(rank.percent).toBeCloseTo(percent);
});
