import { beforeEach, expect, test } from 'vitest';
import { ZEZO } from '../../../map/state.ts';
import { parcelAt, parcelPlots } from './parcel-plots.ts';

/** A clan owns the block from 48,48 to 54,54, with a square in its middle. Another player owns 41,41. */
beforeEach(() => {
  const owned = { x: 41, y: 41, handle: '@ben', item: 'coffee' };
  Object.assign(ZEZO, { map: { '41,41': owned }, dist: { 60: { tag: 'OAK', name: 'Oak Street' } } });
});

test.each([
  ['begins at the plot', 44, 44, 2, { x: 44, y: 44 }, 4],
  ['moves back from the street', 46, 46, 2, { x: 45, y: 45 }, 4],
  ['avoids owned plots', 42, 42, 4, { x: 42, y: 42 }, 16],
  ['needs room beside the plot', 40, 40, 2, undefined, 0],
  ['is a whole superblock without the barbecue', 20, 5, 15, { x: 16, y: 0 }, 224],
  ['leaves the square of a clan out', 50, 50, 7, { x: 48, y: 48 }, 48],
  ['avoids that square where it can', 50, 50, 2, { x: 50, y: 49 }, 4],
])('a parcel %s', (_, x, y, n, corner, plots) => {
  const found = parcelAt({ x, y }, n);
  expect(found && { x: found.x, y: found.y }).toEqual(corner);
  expect(found ? parcelPlots(found).length : 0).toBe(plots);
});
