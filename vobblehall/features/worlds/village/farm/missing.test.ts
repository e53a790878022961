/*
 * Checks when it pays to buy missing corn, with the corn at hand counted at its selling price.
 */
import { expect, test } from 'vitest';
import { FOOD, foodCatalogue, STALLS } from '../../../leisure/food.ts';
import { isWorthBuying } from './missing.ts';

// The income is 8 × 36 = 288. Five corn give 5 × 25 + 3 × 63 = 314, too much; seven give 175 + 63
// = 238.
test.each([
  [0, 63, false],
  [5, 63, false],
  [7, 63, true],
  [0, 30, true],
])('feeding eight hens with %i corn, and more for %i ¢ each, is worth it: %s', (corn, price, isWorth) => {
  foodCatalogue.byCode.set('corn', { code: 'corn', buy: 63, sell: 25 } as never);
  FOOD.d = { pantry: { corn } } as never;
  STALLS.d = [{ code: 'corn', qty: 40, price, currency: 'coins' }] as never;
  expect(isWorthBuying({ corn: 8 }, 8 * 36)).toBe(isWorth);
});
