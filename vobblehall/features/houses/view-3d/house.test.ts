import { expect, test } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { instancesIn } from './house.ts';
import { storeysAt } from './storeys.ts';

test('a terrace has a railing where its floor ends, except at the house', () => {
  const design: HouseDesign = {
    l2: {
      w: [
        [1, 1, 'h'],
        [1, 2, 'h'],
        [1, 1, 'v'],
        [2, 1, 'v'],
      ],
      f: [
        [1, 1, 'f_wood'],
        [2, 1, 'f_deck'],
        [3, 1, 'f_deck'],
      ],
    },
  };
  const [, upper] = storeysAt(design);
  const railings = upper && instancesIn(upper, design).get('railing');
  const places = railings?.map(({ x, z, quarters }) => [x, z, quarters]);
  expect(places?.sort()).toEqual([
    [2, 1, 0],
    [2, 2, 0],
    [3, 1, 0],
    [3, 2, 0],
    [4, 1, -1],
  ]);
});
