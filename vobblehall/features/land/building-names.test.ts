import { expect, test } from 'vitest';
import { oneOf, thisOne } from './building-names.ts';

test.each([
  ['Bakery', 'a Bakery', 'this Bakery'],
  ['Office', 'an Office', 'this Office'],
  ['SUV', 'an SUV', 'this SUV'],
  ['Flowers', 'Flowers', 'these Flowers'],
  ['Tech Campus', 'a Tech Campus', 'this Tech Campus'],
])('%s in a sentence', (name, oneText, thisText) => {
  expect([oneOf(name), thisOne(name)]).toEqual([oneText, thisText]);
});
