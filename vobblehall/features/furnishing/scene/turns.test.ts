import { expect, test } from 'vitest';
import { frontOf, rotatedCells, rotatedFront, rR, rRi } from './turns.ts';

test('converts a point to each of the four views of a room, and back', () => {
  expect(rR(1, 0, 1, 6)).toEqual([6, 1]);
  expect(rRi(6, 1, 1, 6)).toEqual([1, 0]);
  for (const k of [0, 1, 2, 3]) expect(rRi(...rR(1.5, 4, k, 7), k, 7)).toEqual([1.5, 4]);
});

test('after a rotation, a sofa at the left wall stands at the back one and still faces the room', () => {
  const sofa = { gx: 0, gy: 2, w: 1, d: 3 };
  expect(rotatedCells(sofa, 1, 6)).toEqual({ i: 1, j: 0, w: 3, d: 1 });
  expect(rotatedFront(frontOf(0), 1)).toBe('pz');
  expect(rotatedFront(frontOf(1), 3)).toBe('px');
});
