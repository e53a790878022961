import { expect, test } from 'vitest';
import { korlFor, priceTxt } from './prices.ts';

test.each([
  [0.01, 1_234_567, 9400],
  [0.001, 100_000, 7600],
  [0.0004, 500, 95],
  [0.001, 0, undefined],
  [0, 100_000, undefined],
])('at %s dollars for a $KORL, %s coins are %s $KORL', (price, coins, korl) => {
  expect(korlFor(coins, price)).toBe(korl);
});

test('prices name coins, $KORL or both', () => {
  expect(priceTxt({ price: 12_000, korl: 50_000 })).toBe('12,000 ¢ or 50,000 $KORL');
  expect(priceTxt({ price: 0, korl: 5000 })).toBe('5,000 $KORL');
});
