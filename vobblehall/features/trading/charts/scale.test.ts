/*
 * Checks the round grid values for an ordinary, a tiny and a constant series, and that each value
 * stays between 5% and 95% of the height.
 */
import { expect, test } from 'vitest';
import { roundValues, scaleFor } from './scale.ts';

const at = (x: number) => ({ x, value: 0, at: '' });

test.each([
  ['a price', [21.4, 24.9], [22, 23, 24, 25]],
  ['a coin of small change', [0.0121, 0.0139], [0.012, 0.0125, 0.013, 0.0135, 0.014]],
  ['an account that never moved', [100_000], [99_950, 100_000, 100_050]],
])('%s has round values beside it, and room above and below', (_name, values, round) => {
  const scale = scaleFor(values, at(0), at(1));
  const gridValues = roundValues(scale);
  // Multiples of a step like 0.0005 carry floating-point errors, hence the rounding.
  expect(gridValues.map((value) => Number(value.toPrecision(6)))).toEqual(round);
  for (const value of values) expect(Math.abs(scale.down(value) - 0.5)).toBeLessThan(0.45);
});
