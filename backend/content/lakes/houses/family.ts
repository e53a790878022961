import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

export const familyHouse: HouseDesign = {
  ...sunnyFloor(
    [
      '..........',
      '.wwwwww...',
      '.wwwwww...',
      '.wwwwww...',
      '.wwwwwwss.',
      '.ttt..dss.',
      '.ttt..d...',
      '..ss......',
      '...s......',
      '...s......',
    ],
    [
      [5, 5, 'h', 'glass'],
      [6, 5, 'h', 'wtall'],
      [4, 5, 'h', 'door'],
      [2, 5, 'h', 'door'],
      [2, 7, 'h', 'door'],
      [7, 4, 'v', 'door'],
    ],
    [
      [1, 1, 'stairs', 0],
      [3, 1, 'kitchen', 0],
      [4, 1, 'fridge', 0],
      [4, 3, 'dining', 0],
      [6, 2, 'sofa', 2],
      [5, 2, 'rug', 0],
      [1, 5, 'dresser', 3],
      ...garden(
        'T.......T.',
        '........b.',
        '..........',
        '.........b',
        '..........',
        '....p..q..',
        'bf......n.',
        'ff......rT',
        'fl......Y.',
        '---.------',
      ),
    ],
  ),
  l2: sunnyFloor(
    ['..........', '.owwccc...', '.wwwccc...', '.wwwccc...', '.wwwccc...'],
    [[4, 2, 'v', 'door']],
    [
      [2, 3, 'bed', 0],
      [5, 1, 'bed', 0],
      [6, 3, 'desk', 2],
      [3, 1, 'bathtub', 0],
    ],
  ),
};
