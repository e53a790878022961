import { expect, test } from 'vitest';
import { isDeadEnd, roadKind } from './road-kinds.ts';
import { isSignalled } from './roads/signals.ts';

test.each([
  [38, 47, 'canal'],
  [39, 47, 'bridge'],
  [64, 47, null],
  [20, 71, 'rail'],
  [23, 71, 'rail'],
  [39, 31, 'round'],
  [47, 31, 'cross'],
  [63, 20, 'blvd'],
  [39, 20, 'ave'],
  [20, 31, 'ave'],
  [15, 20, 'ring'],
  [15, 10, 'street'],
  [47, 20, 'road'],
  [20, 20, null],
])('plot (%i, %i) is %s', (x, y, kind) => {
  expect(roadKind(x, y)).toBe(kind);
});

test.each([
  ['a crossing', [47, 31], true],
  ['a street that ends at another one', [15, 7], true],
  ['a roundabout', [39, 31], false],
  ['a bridge', [39, 47], false],
  ['a level crossing', [39, 71], false],
  ['a street between two superblocks that just goes on', [23, 15], false],
] as const)('%s: with a signal or not', (_, [x, y], hasSignal) => {
  expect(isSignalled(x, y)).toBe(hasSignal);
});

test('cars stay away from bridges that end at a house', () => {
  expect([
    isDeadEnd(23, 43),
    isDeadEnd(23, 47),
    isDeadEnd(7, 50),
    isDeadEnd(39, 43),
    isDeadEnd(39, 50),
  ]).toEqual([true, false, true, false, false]);
});
