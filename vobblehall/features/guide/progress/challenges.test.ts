import { expect, test } from 'vitest';
import { big, stepOf } from './challenges-screen.ts';

test.each([
  [[], 0],
  [[1, 3], 1],
  [[1, 2, 3], -1],
])('with %j claimed, the next step has the place %i', (done, next) => {
  expect(stepOf({ steps: [5, 10, 25], done })).toBe(next);
});

test.each([
  [1_250_000, '1.3M'],
  [2_000_000, '2M'],
  [15_499, '15K'],
  [9_999, '9,999'],
])('%i is written %s', (amount, text) => {
  expect(big(amount)).toBe(text);
});
