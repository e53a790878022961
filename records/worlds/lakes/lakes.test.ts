import { expect, test } from 'vitest';
import { costOfHouse, levelOfHouse, readHouse } from '../../houses/house-design.ts';
import { korlToBuild } from './build-price.ts';
import { LN, LNU, LOTS, lkDrive, lkGround } from './layout.ts';

test('every cell of the lakes has its ground', () => {
  const cells = Array.from({ length: LNU * LN }, (_, index) =>
    lkGround(index % LNU, Math.floor(index / LNU)),
  );
  const count = (ground: string) => cells.filter((each) => each === ground).length;
  expect([LOTS.length, count('L'), count('d')]).toEqual([38, 3800, 76]);
  expect([lkGround(49, 31), lkGround(121, 30), lkGround(121, 32), lkGround(60, 31)].join('')).toBe('rrrw');
  expect(
    LOTS.flatMap(({ id, ...lot }) => ([1, 11, 14, 35].includes(id) ? [lkDrive({ id, ...lot })] : [])),
  ).toEqual([
    [
      [7, 12],
      [7, 13],
    ],
    [
      [12, 22],
      [13, 22],
    ],
    [
      [50, 37],
      [51, 37],
    ],
    [
      [122, 7],
      [123, 7],
    ],
  ]);
});

const room = {
  w: [
    [1, 1, 'h'],
    [1, 1, 'v', '#AABBCC'],
  ],
  o: [[1, 1, 'h', 'door']],
  f: [[1, 1, 'f_wood']],
  g: [[1, 1, 'sofa', 3]],
};

test('a house costs the sum of its pieces, and needs the level of the rarest', () => {
  const design = readHouse({ ...room, l2: { g: [[0, 0, 'piano']] }, roof: { s: 'gable' }, evil: '<script>' });
  expect(design).toEqual({
    ...room,
    roof: { s: 'gable' },
    l2: { w: [], o: [], f: [], g: [[0, 0, 'piano']] },
  });
  expect(design && [costOfHouse(design), levelOfHouse(design)]).toEqual([240 + 250 + 40 + 600 + 2500, 6]);
  expect(readHouse({})).toEqual({ w: [], o: [], f: [], g: [] });
});

test.each([
  ['a wall beyond the lot', { w: [[10, 0, 'h']] }],
  [
    'two walls in one place',
    {
      w: [
        [1, 1, 'h'],
        [1, 1, 'h', '#000000'],
      ],
    },
  ],
  ['an invalid colour', { wc: 'red;}' }],
  ['an unknown floor', { f: [[0, 0, 'sofa']] }],
  ['a wall as furniture', { g: [[0, 0, 'wall']] }],
  ['an unknown car', { g: [[0, 0, 'g_car', 0, 'tank']] }],
  ['a painted tree', { g: [[0, 0, 'tree', 0, null, '#000000']] }],
  ['half a cell', { f: [[0.5, 0, 'f_wood']] }],
  ['a roof of glass', { roof: { s: 'glass' } }],
  ['an invalid storey', { l3: { w: 'all' } }],
])('%s is refused', (_, design) => {
  expect(readHouse(design)).toBeNull();
});

test.each([
  [1_500, 0.01, 100],
  [3_000, 0.01, 200],
  [100, 0.01, 100],
  [760, 0.0005, 1_100],
  [900_000, 0.0005, 300_000],
])('building for %i coins at $%f for a $KORL costs %i $KORL', (coins, dollars, korl) => {
  expect(korlToBuild(coins, dollars)).toBe(korl);
});
