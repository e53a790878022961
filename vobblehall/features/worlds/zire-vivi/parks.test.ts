import { expect, test } from 'vitest';
import { stars } from './parks.ts';

test.each([
  [0, '☆☆☆☆☆'],
  [3.6, '★★★★☆'],
  [5, '★★★★★'],
  [73, '★★★☆☆'],
  [100, '★★★★★'],
  [140, '★★★★★'],
])('a rating of %s is %s', (rating, expected) => {
  expect(stars(rating)).toBe(expected);
});
