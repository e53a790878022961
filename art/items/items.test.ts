/*
 * Fails on a missing or extra drawing, and when `ITM.i` does not list its own keys in sorted
 * order.
 */
import { expect, test } from 'vitest';
import { ITM } from '../../vobblehall/core/items.ts';
import { items } from './items.ts';

test('every item has its drawing, in the order of the cells', () => {
  expect(Object.keys(items).sort()).toEqual(Object.keys(ITM.i));
});
