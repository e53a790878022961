import { expect, test } from 'vitest';
import { resetOrder, stableOrder } from './stable-order.ts';

test('rows stay where the player has found them until they open the screen again', () => {
  const shown = (...offers: number[]) => stableOrder('offers', offers, (offer) => offer);
  expect(shown(2, 1)).toEqual([2, 1]);
  expect(shown(3, 1, 2)).toEqual([2, 1, 3]);
  expect(shown(3, 1)).toEqual([1, 3]);
  resetOrder();
  expect(shown(3, 1)).toEqual([3, 1]);
});
