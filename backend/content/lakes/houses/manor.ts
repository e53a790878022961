import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** Two wings around a court with a fountain, between hedges. */
export const manor: HouseDesign = {
  ...sunnyFloor(
    [
      '.wwwmmttt.',
      '.wwwmmttt.',
      '.wwwmmttt.',
      '.wwwssttt.',
      '.wwwssttt.',
      '....ss....',
      '...ssss...',
      '...ssss...',
      '....ss....',
      '....ss....',
    ],
    [
      [4, 3, 'h', 'door2'],
      [5, 3, 'h', 'wtall'],
      [4, 1, 'v', 'door'],
      [6, 1, 'v', 'door'],
      [2, 5, 'h', 'wtall'],
      [7, 5, 'h', 'wtall'],
    ],
    [
      [4, 0, 'stairs', 0],
      [1, 0, 'piano', 0],
      [2, 2, 'rug', 0],
      [1, 3, 'sofa', 3],
      [3, 4, 'bookshelf', 1],
      [6, 0, 'kitchen', 0],
      [7, 0, 'fridge', 0],
      [7, 3, 'dining', 0],
      ...garden(
        '..........',
        '..........',
        '..........',
        '..........',
        '..........',
        'hpf..F..pf',
        'h.l....l.h',
        'hT......Th',
        'hff....ffh',
        'hhhh..hhhh',
      ),
    ],
  ),
  l2: sunnyFloor(
    ['.wwwocttt.', '.wwwccttt.', '.wwwccttt.'],
    [
      [4, 1, 'v', 'door'],
      [6, 1, 'v', 'door'],
      [4, 3, 'h', 'wtall'],
      [5, 3, 'h', 'wtall'],
    ],
    [
      [1, 1, 'bed', 3],
      [7, 1, 'bed', 0],
      [3, 2, 'dresser', 2],
    ],
  ),
};
