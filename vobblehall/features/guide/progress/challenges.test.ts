import { expect, test } from 'vitest';
import { progressOf, stepOf } from './challenges-screen.ts';

test.each([
  [[], 0],
  [[1, 3], 1],
  [[1, 2, 3], -1],
])('with %j claimed, the next step has the place %i', (done, next) => {
  expect(stepOf({ steps: [5, 10, 25], done })).toBe(next);
});

test.each([
  [1_250_000, 2_000_000, '1.3M / 2M'],
  [9_999, 15_000, '9,999 / 15K'],
  [14_600, 15_000, '14,600 / 15,000'],
  [15_499, 15_000, '15K / 15K'],
])('%i of %i is written as %s', (have, goal, text) => {
  expect(progressOf(have, goal)).toBe(text);
});
