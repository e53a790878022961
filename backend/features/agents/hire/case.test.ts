import { expect, test } from 'vitest';
import { amountIn } from './case.ts';

test.each([
  ['5000', 5000],
  ['5.000', 5000],
  ['5,000', 5000],
  ['1 234 567', 1_234_567],
  ['2.5', undefined],
  ['1,50', undefined],
  ['1.000,50', undefined],
  ['5k', undefined],
])("reads %s in an adviser's form as %s", (text, amount) => {
  expect(amountIn(text)).toBe(amount);
});
