import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';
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

test.each([
  [0, 'true'],
  [1, undefined],
])("with %i ¢ of rent earned, the player's own park is closed: %s", async (earned, isClosed) => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  ZEZO.me = { earned } as never;
  const { toOwnPark } = await import('./parks.ts');
  const shown: HTMLButtonElement[] = [];
  toOwnPark({ append: (button: HTMLButtonElement) => shown.push(button) } as never);
  expect(shown.map((button) => button.ariaDisabled)).toEqual([isClosed]);
});
