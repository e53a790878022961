import { expect, test } from 'vitest';
import type { ParkKind } from './catalogue.ts';
import { type Cell, type Footprint, pkFit, pkGrid } from './ground.ts';
import { parkWays } from './ways.ts';

const sizes = new Map<string, Footprint & { kind: ParkKind }>([
  ['path', { w: 1, h: 1, kind: 'path' }],
  ['popcorn', { w: 1, h: 1, kind: 'stall' }],
  ['p_tree', { w: 1, h: 1, kind: 'decor' }],
  ['ferris', { w: 3, h: 3, kind: 'ride' }],
  ['bumper', { w: 3, h: 2, kind: 'ride' }],
]);
const put = (code: string, x: number, y: number) => ({ code, x, y });
const street = (u: number, from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => put('path', u, from + index));

test.each<[string, string, Cell, ReturnType<typeof put>[], Cell | null]>([
  ['around the cell that was tapped', 'ferris', [10, 10], [], [9, 9]],
  ['with an even side, beside it', 'bumper', [10, 10], [], [9, 10]],
  ['in the corner, as far out as it goes', 'ferris', [0, 0], [], [0, 0]],
  ['at the other end, as far out as it goes', 'ferris', [47, 47], [], [45, 45]],
  ['one row up rather than down', 'ferris', [10, 10], street(11, 11, 11), [8, 9]],
  ['never on a path', 'popcorn', [10, 10], street(10, 10, 10), null],
  ['beside a long street', 'ferris', [10, 10], street(10, 0, 47), [7, 9]],
  ['not further than that', 'ferris', [10, 10], [8, 9, 10, 12].flatMap((u) => street(u, 0, 47)), null],
])('something new fits %s', (_, code, cell, items, expected) => {
  const size = sizes.get(code);
  expect(size && pkFit(size, ...cell, pkGrid(items, sizes))).toEqual(expected);
});

test.each([
  ['along the street', [...street(23, 40, 47), put('ferris', 24, 41)], 'ferris 23,41'],
  ['from the other half of the gate', [...street(24, 46, 47), put('popcorn', 25, 46)], 'popcorn 24,46'],
  ['not across a corner', [...street(23, 44, 47), put('popcorn', 24, 43)], ''],
  ['not over a gap', [...street(23, 46, 47), ...street(23, 40, 44), put('popcorn', 24, 42)], ''],
  ['not without a path at the gate', [...street(22, 40, 47), put('ferris', 23, 41)], ''],
  ['and trees have no door', [...street(23, 40, 47), put('p_tree', 24, 41)], ''],
])('guests walk %s', (_, items, expected) => {
  const doors = parkWays(items, sizes).doors.map(({ cell, item }) => `${item.code} ${cell}`);
  expect(doors.join()).toBe(expected);
});
