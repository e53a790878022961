import { expect, test } from 'vitest';
import { blockOf, CN, isLand, isRoad, maybePlaza, plotKey, sbKey, zoneB, zoneXY } from './plots.ts';

test.each([
  [35, 35, 40, 'downtown'],
  [75, 10, 17, 'sea'],
  [71, 0, 8, 'sea'],
  [10, 75, 82, 'industrial'],
  [66, 75, 89, 'sea'],
  [60, 20, 25, 'harbor'],
  [11, 11, 10, 'lake'],
  [1, 40, 45, 'hills'],
  [35, 10, 13, 'suburbs'],
  [24, 60, 66, 'industrial'],
  [40, 60, 68, 'south'],
])('plot (%i, %i) lies in block %i, zone %s', (x, y, block, zone) => {
  expect([blockOf(x, y), zoneXY(x, y)]).toEqual([block, zone]);
});

test.each([
  [67, 'stadium'],
  [63, 'airport'],
  [64, 'airport'],
  [58, 'zezo'],
])('block %i is %s', (block, zone) => {
  expect(zoneB(block)).toBe(zone);
});

test.each([
  ['beside a superblock', [31, 7], true],
  ['inside a superblock', [23, 7], false],
  ['between two superblocks', [23, 15], true],
  ['across the runway', [7, 60], false],
  ['through the airport', [3, 63], false],
  ['along its southern edge', [12, 71], false],
  ['north of the airport', [7, 50], true],
  ['east of the airport', [15, 63], true],
  ['under the railway', [20, 71], true],
  ['the boulevard', [63, 5], true],
  ['the south street', [10, 79], true],
  ['on the beach', [64, 7], false],
  ['beyond the last plot', [-1, 23], false],
  ['in a garden', [20, 20], false],
] as const)('%s: street or not', (_, [x, y], street) => {
  expect(isRoad(x, y)).toBe(street);
});

test('finds the superblock of a plot, or none', () => {
  expect([sbKey(16, 0), sbKey(31, 63), sbKey(47, 15), sbKey(0, 0), sbKey(64, 0), sbKey(-1, 20)]).toEqual([
    '1,0',
    '1,3',
    '2,0',
    null,
    null,
    null,
  ]);
});

test('a block has its square in the middle, but none at the lake', () => {
  expect([maybePlaza(19, 19), maybePlaza(11, 11), maybePlaza(20, 19), maybePlaza(67, 3)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test.each([
  ['a garden', [20, 20], true],
  ['the AVAX Shop', [37, 35], false],
  ['the NFT Studio', [33, 35], false],
  ['a street', [15, 20], false],
  ['the river', [38, 47], false],
  ['a car park at the stadium', [32, 56], false],
  ['a car park at the airport', [13, 60], false],
  ['the verge of the railway', [15, 69], false],
  ['beside the verge', [16, 74], true],
  ['the beach', [64, 20], false],
  ['the stadium', [33, 58], false],
  ['outside the city', [20, 80], false],
] as const)('%s: for sale or not', (_, [x, y], land) => {
  expect(isLand(x, y)).toBe(land);
});

test('a plot is named by its coordinates, also outside the main city', () => {
  expect([plotKey(0, 0), plotKey(3, 79), plotKey(CN, 5), plotKey(-1, 5), plotKey(131, 100)]).toEqual([
    '0,0',
    '3,79',
    '80,5',
    '-1,5',
    '131,100',
  ]);
});
