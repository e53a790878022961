import { expect, test } from 'vitest';
import { sameDesign } from './same-design.ts';

test('a design stays one and the same through every load of the city, until it changes', () => {
  const first = { v: 3, w: [[1, 2, 'h']] };
  expect(sameDesign(first)).toBe(first);
  expect(sameDesign(structuredClone(first))).toBe(first);
  const other = { v: 3, w: [[1, 3, 'h']] };
  expect(sameDesign(other)).toBe(other);
});
