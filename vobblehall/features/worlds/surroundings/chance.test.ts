import { expect, test } from 'vitest';
import { scatter } from './chance.ts';

test.each([
  [0, 0, 0],
  [1, 0, 940],
  [0, 1, 93],
  [3, 5, 539],
  [10, -4, 311],
])("the land at %i,%i doesn't change", (a, b, number) => {
  expect(scatter(a, b)).toBe(number);
});
