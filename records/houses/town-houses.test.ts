import { expect, test } from 'vitest';
import { type HouseDesign, readHouse } from './house-design.ts';
import { h4Rot } from './town-houses.ts';

const house: HouseDesign = {
  w: [
    [3, 0, 'h'],
    [10, 9, 'v', '#aabbcc'],
  ],
  o: [
    [3, 0, 'h', 'door'],
    [10, 9, 'v', 'artw', 7],
  ],
  f: [[2, 7, 'f_wood']],
  g: [
    [0, 0, 'sofa'],
    [9, 4, 'g_car', 3, 'suv', '#112233'],
  ],
  wc: '#ffffff',
  roof: { s: 'hip' },
  l2: { w: [], o: [], f: [[1, 1, 'f_tile']], g: [] },
};

test('a quarter turn takes walls, floors and pieces along, and four bring everything back', () => {
  const turned = h4Rot(house, 1);
  expect(turned).toEqual({
    ...house,
    w: [
      [10, 3, 'v'],
      [0, 10, 'h', '#aabbcc'],
    ],
    o: [
      [10, 3, 'v', 'door'],
      [0, 10, 'h', 'artw', 7],
    ],
    f: [[2, 2, 'f_wood']],
    g: [
      [9, 0, 'sofa', 2],
      [5, 9, 'g_car', 0, 'suv', '#112233'],
    ],
    l2: { w: [], o: [], f: [[8, 1, 'f_tile']], g: [] },
  });
  expect(readHouse(turned)).toEqual(turned);
  const [sofa, car] = house.g ?? [];
  expect(h4Rot(turned, -5)).toEqual({ ...house, g: [[...(sofa ?? []), 0], car] });
});
