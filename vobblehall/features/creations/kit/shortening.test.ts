/*
 * Pins how names are cut by whole characters and broken in two.
 */
import { expect, test } from 'vitest';
import { shortened, splitInTwo } from './shortening.ts';

// Four letters are the floor: Ducks becomes Duc… although only 2 fit, and Duck stays whole.
test.each([
  ['Marmalade', 6, 'Marma…'],
  ['🐂🐂🐂🐂🐂🐂', 5, '🐂🐂🐂🐂…'],
  ['Ducks', 2, 'Duc…'],
  ['Duck', 2, 'Duck'],
])('%s is cut to %i letters where there are enough', (text, most, short) => {
  expect(shortened(text, (tried) => [...tried].length <= most)).toBe(short);
});

test('a long name is broken where its halves are most alike', () => {
  expect(splitInTwo('Everybody Out on the Balcony')).toEqual(['Everybody Out', 'on the Balcony']);
  expect(splitInTwo('Everybody')).toEqual(['Everybody']);
});
