import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** A tower with a view of the lake, and a garage. */
export const lookout: HouseDesign = {
  ...sunnyFloor(
    [
      '..........',
      '..wwwwttt.',
      '..wwwwttt.',
      '..wwwwttt.',
      '..wwwwsss.',
      '..ddddsss.',
      '...s..sss.',
      '...s..sss.',
      '...s..sss.',
      '...s..sss.',
    ],
    [
      [3, 5, 'h', 'door'],
      [6, 4, 'h', 'garage'],
      [7, 4, 'h', 'garage'],
      [8, 4, 'h', 'garage'],
      [6, 2, 'v', 'door'],
      [6, 4, 'v', 'wround'],
    ],
    [
      [2, 1, 'stairs', 0],
      [4, 1, 'kitchen', 0],
      [2, 3, 'sofa', 3],
      [4, 3, 'dining', 0],
      [7, 1, 'bookshelf', 0],
      ...garden(
        '.........P',
        'P.........',
        '..........',
        'P.........',
        '..........',
        '..p.......',
        'h.....V...',
        'h.f.f.....',
        'b...l....T',
        'hh..hh....',
      ),
    ],
  ),
  l2: sunnyFloor(
    ['..........', '..owww....', '..wwww....', '..cccc....', '..cccc....'],
    [
      [3, 3, 'h', 'door'],
      [3, 5, 'h', 'wtall'],
      [4, 5, 'h', 'wtall'],
    ],
    [
      [4, 3, 'bed', 0],
      [3, 1, 'stairs', 0],
      [5, 4, 'dresser', 2],
    ],
  ),
  l3: sunnyFloor(
    ['..........', '..wowwd...', '..wwwwd...', '..wwwwd...', '..wwwwd...'],
    [
      [2, 5, 'h', 'glass'],
      [3, 5, 'h', 'glass'],
      [4, 5, 'h', 'glass'],
      [5, 5, 'h', 'glass'],
      [6, 2, 'v', 'door'],
      [6, 3, 'v', 'glass'],
      [6, 4, 'v', 'glass'],
    ],
    [
      [3, 3, 'armchair', 0],
      [2, 2, 'desk', 3],
      [5, 4, 'plant', 0],
    ],
  ),
};
