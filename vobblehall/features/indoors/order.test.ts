/*
 * Checks the order of people and sofas, with the objects of each case listed in reverse of the
 * expected order, so that returning them unchanged would fail.
 */
import { expect, test } from 'vitest';
import type { Front } from '../../../records/fronts.ts';
import { fromBackToFront } from './order.ts';

function piece(name: string, [x, y]: [number, number], [w, d]: [number, number], front?: Front) {
  return { name, x, y, endX: x + w, endY: y + d, ...(front && { front }), draw() {} };
}

/**
 * Half a tile wide and centred, so a person on a seat lies within its footprint and `front`
 * decides.
 */
function person(name: string, x: number, y: number) {
  return piece(name, [x + 0.25, y + 0.25], [0.5, 0.5]);
}

// In the last case, sorting by x + y alone would put the sofa, with 7, before the person behind
// it, with 8.5.
test.each<[string, ReturnType<typeof piece>[], string]>([
  ['a person behind a sofa', [piece('sofa', [3, 4], [1, 3], 'px'), person('Anna', 2, 5)], 'Anna sofa'],
  ['a person in front of a sofa', [person('Anna', 4, 5), piece('sofa', [3, 4], [1, 3], 'px')], 'sofa Anna'],
  ['a seat seen from the front', [person('Anna', 3, 5), piece('sofa', [3, 4], [1, 3], 'px')], 'sofa Anna'],
  ['a seat seen from behind', [piece('sofa', [7, 4], [1, 3], 'nx'), person('Anna', 7, 5)], 'Anna sofa'],
  [
    'a long sofa between two people',
    [person('front', 4, 6), piece('sofa', [3, 4], [1, 3], 'px'), person('back', 2, 6)],
    'back sofa front',
  ],
])('%s', (_, objects, expected) => {
  expect(
    fromBackToFront(objects)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(expected);
});
