import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** Two crossing gables, and more flowers than lawn. */
export const cottage: HouseDesign = sunnyFloor(
  [
    '..........',
    '.cccwwwww.',
    '.cccwwwww.',
    '.cccwwwww.',
    '.ddd.ttt..',
    '..s..ttt..',
    '..s..ttt..',
    '..s..ttt..',
    '..s.......',
    '..s.......',
  ],
  [
    [2, 4, 'h', 'door'],
    [4, 2, 'v', 'door'],
    [6, 4, 'h', 'door'],
    [6, 8, 'h', 'wtall'],
    [8, 5, 'v', 'wround'],
  ],
  [
    [1, 1, 'bed', 0],
    [3, 1, 'wardrobe', 0],
    [6, 1, 'fireplace', 0],
    [4, 2, 'sofa', 3],
    [6, 3, 'rug', 0],
    [8, 2, 'bookshelf', 2],
    [5, 6, 'kitchen', 1],
    [6, 5, 'dining', 0],
    ...garden(
      'T.........',
      '..........',
      '..........',
      '..........',
      'T..pb...ff',
      'f..f....G.',
      '...f....ff',
      '...ff...fb',
      '...lbfffbT',
      '--.-------',
    ),
  ],
);
