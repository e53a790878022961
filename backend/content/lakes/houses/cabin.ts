import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { garden, sunnyFloor } from '../../house-plans.ts';

/** One large room with a fireplace among pines. New players can soon afford it. */
export const cabin: HouseDesign = sunnyFloor(
  [
    '..........',
    '..........',
    '..wwwww...',
    '..wwwww...',
    '..wwwwwdd.',
    '..wwwwwdd.',
    '..ddd..dd.',
    '...s......',
    '...s......',
    '...s......',
  ],
  [
    [3, 6, 'h', 'door'],
    [7, 4, 'v', 'door2'],
    [5, 6, 'h', 'wtall'],
  ],
  [
    [4, 2, 'fireplace', 0],
    [2, 2, 'bed', 3],
    [6, 2, 'kitchen', 0],
    [4, 4, 'rug', 0],
    [2, 4, 'sofa', 3],
    [5, 5, 'dining', 0],
    ...garden(
      '..P....P..',
      'P.........',
      '.........P',
      'P.......b.',
      '..........',
      '........N.',
      '.....b....',
      'P.l....q..',
      '.b.....n.T',
      '..f.....P.',
    ),
  ],
);
