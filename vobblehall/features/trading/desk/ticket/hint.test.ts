/*
 * Checks the sentences that hintFor builds by laying a few changed fields over one base order and
 * comparing the joined text. A second test holds hintFor and missingIn to the same answer for an
 * amount that is not a number.
 */
import { expect, test } from 'vitest';
import { hintFor, type Order } from './hint.ts';
import { missingIn } from './sending.ts';

/**
 * A market buy with cash but no amount yet, at a price of 20. Cases name only the fields in which
 * they differ.
 */
const empty: Order = {
  act: 'buy',
  type: 'market',
  sym: 'AVAX',
  amount: 0,
  trigger: 0,
  price: 20,
  cash: 100_000,
  position: undefined,
};
/**
 * Ten units at 16 cost 160 points. At 20 a long position is up 4 / 16 = 25%, so 40 points for all
 * ten units and 12 for three.
 */
const position = { qty: 10, avg_price: 16 };

test.each<[string, Partial<Order>]>([
  ['Cash available: 100,000 points', {}],
  ['≈ 250.00 AVAX at $20.00 · cash after: 95,000', { amount: 5000 }],
  ['More than your 100,000 points cash.', { amount: 100_001 }],
  ['No price yet.', { price: 0, amount: 5000 }],
  [
    'Cash available: 100,000 points. You win when the price drops. You can never lose more than you put in.',
    { act: 'short' },
  ],
  [
    'Buys 500 points of $KORL automatically when the price drops to $… or lower, also when you are offline.',
    { type: 'limit', amount: 500, sym: 'KORL' },
  ],
  ['You need a AVAX position first.', { act: 'sell', type: 'stop' }],
  [
    'Sells your whole AVAX position when the price rises to $30.00.',
    { act: 'sell', type: 'tp', trigger: 30, position },
  ],
  ['You have no long AVAX position.', { act: 'sell' }],
  [
    'You have 10.000 AVAX · closing 3.0000 · result +25.00% (+12 points)',
    { act: 'sell', amount: 3, position },
  ],
  [
    'You have 10.000 AVAX · closing 10.000 · result +25.00% (+40 points)',
    { act: 'sell', amount: 99, position },
  ],
  ['You have 10.000 AVAX · closing all · result -25.00% (-40 points)', { act: 'cover', position }],
  [
    'You have 10.000 AVAX · closing all · result -100.00% (-160 points)',
    { act: 'cover', price: 50, position },
  ],
])('the ticket says "%s"', (text, order) => {
  const words = hintFor({ ...empty, ...order });
  // Joins plain and bold words alike, so the colour classes are not compared.
  expect(words.map((word) => (typeof word === 'string' ? word : word[0])).join('')).toBe(text);
});

test("an invalid amount doesn't close a position, and is ignored where none is needed", () => {
  const order = { ...empty, act: 'sell', position, amount: Number.NaN, trigger: 15 } as const;
  expect([missingIn(order)]).toEqual(hintFor(order));
  // A stop order closes everything, so NaN is skipped, and the trigger of 15 is enough.
  expect(missingIn({ ...order, type: 'stop' })).toBeUndefined();
});
