import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** Long and low, with a glass front to the south and a gazebo. */
export const longhouse: HouseDesign = sunnyFloor(
  [
    '..........',
    'wwwttttccc',
    'wwwttttccc',
    'wwwttttccc',
    'dddddddd..',
    'dddddddd..',
    '....s.....',
    '....s.....',
    '....s.....',
    '....s.....',
  ],
  [
    [1, 4, 'h', 'glass'],
    [2, 4, 'h', 'glass'],
    [4, 4, 'h', 'door2'],
    [5, 4, 'h', 'glass'],
    [6, 4, 'h', 'glass'],
    [3, 2, 'v', 'door'],
    [7, 2, 'v', 'door'],
    [8, 4, 'h', 'wtall'],
  ],
  [
    [0, 1, 'fireplace', 0],
    [0, 2, 'sofa', 3],
    [1, 2, 'rug', 0],
    [3, 1, 'kitchen', 0],
    [4, 1, 'fridge', 0],
    [5, 2, 'dining', 0],
    [8, 1, 'bed', 0],
    [9, 1, 'wardrobe', 0],
    ...garden(
      '..........',
      '..........',
      '..........',
      '..........',
      'p.......fb',
      '.u.u..n...',
      '........T.',
      'T.ff......',
      '..fl....G.',
      'bhh..hhhbb',
    ),
  ],
);
