import { expect, test } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { isSameHouse, withoutEmpty } from './same-house.ts';

const house: HouseDesign = {
  w: [
    [1, 1, 'h'],
    [2, 1, 'h'],
  ],
  g: [[3, 3, 'bed', 0]],
  roof: { s: 'gable', c: '#a5402d' },
};

test.each<[string, HouseDesign, boolean]>([
  [
    'the same in another order',
    {
      roof: { c: '#a5402d', s: 'gable' },
      g: house.g ?? [],
      w: [...(house.w ?? [])].reverse(),
      o: [],
      wc: '#f1ebe0',
    },
    true,
  ],
  ['a piece as it was written before', { ...house, g: [[3, 3, 'bed', 0, null]] }, true],
  ['an empty storey more', { ...house, l3: { w: [], f: [] } }, true],
  ['a piece that was turned', { ...house, g: [[3, 3, 'bed', 1]] }, false],
  [
    'a wall that was painted',
    {
      ...house,
      w: [
        [1, 1, 'h'],
        [2, 1, 'h', '#ffffff'],
      ],
    },
    false,
  ],
])('%s', (_, other, isSame) => {
  expect(isSameHouse(house, other)).toBe(isSame);
  expect(isSameHouse(house, withoutEmpty(other))).toBe(isSame);
});
