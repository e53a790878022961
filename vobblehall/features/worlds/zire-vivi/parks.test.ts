import { expect, test } from 'vitest';
import { stars } from './parks.ts';

test.each([
  [0, '☆☆☆☆☆'],
  [3.6, '★★★★☆'],
  [5, '★★★★★'],
  [73, '★★★☆☆'],
  [100, '★★★★★'],
  [140, '★★★★★'],
])('a rating of %s is %s', (rating, shown) => {
  expect(stars(rating)).toBe(shown);
});
