import { expect, test } from 'vitest';
import { isAmbiguous, readNumber } from './read-number.ts';

test.each([
  ['12.5', 12.5],
  ['12,5', 12.5],
  ['1,500', 1500],
  [' 1 500 ', 1500],
  ['1,234,567.25', 1_234_567.25],
  ['0,125', 0.125],
  ['.5', 0.5],
  ['007', 7],
])('"%s" is %d', (typed, number) => {
  expect(readNumber(typed)).toBe(number);
});

test('in Spanish, the point and the comma are swapped', () => {
  const typed = ['1.500', '1,5', '1.234.567,25', '12.5'];
  expect(typed.map((text) => readNumber(text, 'es'))).toEqual([1500, 1.5, 1_234_567.25, 12.5]);
});

test('three decimals that end in zero may mean thousands, as in other languages', () => {
  const unclear = (language: string) =>
    ['5.000', '12,500', '5.125', '0.500', '1.50', '1,234.500'].filter((text) => isAmbiguous(text, language));
  expect(unclear('en')).toEqual(['5.000']);
  expect(unclear('es')).toEqual(['12,500']);
});

test.each([
  '',
  ' ',
  '12 coins',
  '1,50,000',
  '1,500,00',
  '1.500,50',
  '1,500 000',
  '-5',
  '1e5',
  '0x10',
  '1.2.3',
  '.',
  '∞',
])('"%s" is no number', (typed) => {
  expect(readNumber(typed)).toBeNaN();
});
