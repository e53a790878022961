import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** Two storeys with a kitchen wing, a porch along the front, and vegetables behind a picket fence. */
export const farmhouse: HouseDesign = {
  ...sunnyFloor(
    [
      '..........',
      '.wwwwttt..',
      '.wwwwttt..',
      '.wwwwttt..',
      '.wwwwttt..',
      '.ddddsss..',
      '....s.....',
      '....s.....',
      '....s.....',
      '....s.....',
    ],
    [
      [4, 5, 'h', 'door'],
      [5, 2, 'v', 'door'],
      [6, 5, 'h', 'wtall'],
    ],
    [
      [1, 1, 'stairs', 0],
      [3, 1, 'fireplace', 0],
      [2, 3, 'sofa', 3],
      [3, 3, 'rug', 0],
      [4, 3, 'armchair', 2],
      [5, 1, 'kitchen', 0],
      [6, 1, 'fridge', 0],
      [6, 3, 'dining', 0],
      [7, 3, 'chair', 2],
      ...garden(
        'T.........',
        '.........P',
        '..........',
        '........T.',
        '..........',
        '.pn.....fb',
        '......q...',
        'Tff.l.....',
        '.ff...Y...',
        '----.-----',
      ),
    ],
  ),
  l2: sunnyFloor(
    ['..........', '.owww.....', '.wwww.....', '.wwcc.....', '.wwcc.....'],
    [[2, 3, 'v', 'door']],
    [
      [4, 3, 'bed', 2],
      [1, 4, 'desk', 3],
      [3, 1, 'bathtub', 0],
      [4, 1, 'wardrobe', 0],
    ],
  ),
};
