/** Houses in the main city that AI players have designed. */
import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { sunnyFloor } from '../house-plans.ts';

const farmhouse: HouseDesign = {
  ...sunnyFloor(
    [
      '..........',
      '..wwwww...',
      '..wwwww...',
      '..wwwwwww.',
      '..wwwwwww.',
      '..wwwwwww.',
      '..ddddddd.',
      '.....s....',
      '.....s....',
      '.....s....',
    ],
    [[5, 6, 'h', 'door2']],
    [
      [2, 1, 'stairs', 0],
      [3, 3, 'kitchen', 0],
      [4, 4, 'dining', 0],
      [7, 4, 'sofa', 2],
      [8, 1, 'tree', 0],
      [0, 2, 't_pine', 0],
      [0, 8, 'tree', 0],
      [3, 8, 'flowers', 0],
      [7, 8, 'flowers', 0],
      [9, 9, 't_bush', 0],
    ],
  ),
  l2: sunnyFloor(
    ['..........', '..owwww...', '..wwwww...', '..wwwwwdd.', '..wwwwwdd.', '..wwwwwdd.'],
    [],
    [[4, 4, 'bed', 0]],
  ),
};

const poolHouse: HouseDesign = {
  ...sunnyFloor(
    [
      '..........',
      '.mmmmmm...',
      '.mmmmmm...',
      '.mmmmmm...',
      '.mmmmmmdd.',
      '.ddddddd..',
      '.ddddddd..',
      '.ddddddd..',
      '....s.....',
      '....s.....',
    ],
    [
      [2, 5, 'h', 'glass'],
      [3, 5, 'h', 'glass'],
      [4, 5, 'h', 'glass'],
      [5, 5, 'h', 'glass'],
      [7, 2, 'v', 'glass'],
      [7, 3, 'v', 'glass'],
      [1, 5, 'h', 'door'],
    ],
    [
      [2, 2, 'sofa', 0],
      [5, 1, 'kitchen', 0],
      [3, 6, 'pool', 0],
      [5, 6, 'pool', 0],
      [6, 7, 'g_sunbed', 0],
      [8, 1, 't_palm', 0],
      [9, 6, 't_palm', 0],
      [0, 8, 't_palm', 0],
      [7, 9, 'd_hedge', 0],
      [8, 9, 'd_hedge', 0],
      [1, 9, 'd_hedge', 0],
    ],
  ),
  l2: sunnyFloor(
    ['..........', '.ddmmmm...', '.ddmmmm...', '.ddmmmm...', '.dddddd...'],
    [
      [4, 4, 'h', 'glass'],
      [5, 4, 'h', 'glass'],
    ],
    [[4, 2, 'bed', 0]],
  ),
};

const tall = ['..........', '..........', '...wwww...', '...wwww...', '...wwww...', '...wwww...'];

const townhouse: HouseDesign = {
  ...sunnyFloor(
    [...tall, '....s.....', '....s.....', '....s.....', '....s.....'],
    [[4, 6, 'h', 'door']],
    [
      [3, 2, 'stairs', 0],
      [5, 3, 'kitchen', 0],
      [1, 1, 'tree', 0],
      [8, 2, 'tree', 0],
      [8, 5, 't_pine', 0],
      [1, 5, 't_bush', 0],
      [2, 8, 'flowers', 0],
      [6, 8, 'd_bench', 0],
      [8, 8, 'fountain', 0],
    ],
  ),
  l2: sunnyFloor(tall.with(2, '...owww...'), [], [[5, 3, 'bed', 0]]),
  l3: sunnyFloor(tall, [], [[5, 3, 'desk', 0]]),
};

const bungalow: HouseDesign = sunnyFloor(
  [
    '..........',
    '.wwwwwwww.',
    '.wwwwwwww.',
    '.wwwwwwww.',
    '.wwww.....',
    '.wwww.....',
    '..s...ss..',
    '..s...ss..',
    '..s...ss..',
    '..s...ss..',
  ],
  [
    [2, 6, 'h', 'door'],
    [6, 4, 'h', 'garage'],
    [7, 4, 'h', 'garage'],
  ],
  [
    [2, 2, 'sofa', 0],
    [4, 1, 'kitchen', 0],
    [3, 4, 'bed', 0],
    [7, 7, 'g_car', 1],
    [4, 8, 'tree', 0],
    [0, 8, 'tree', 0],
    [9, 7, 't_bush', 0],
    [4, 6, 'flowers', 0],
  ],
);

/** By the corner of their four plots with the smallest x and y. */
export const firstTownHouses: { at: { x: number; y: number }; design: HouseDesign }[] = [
  { at: { x: 13, y: 3 }, design: { ...farmhouse, wc: '#fff1d6', roof: { s: 'gable', c: '#d2452c' } } },
  { at: { x: 26, y: 12 }, design: { ...bungalow, wc: '#bfdcf0', roof: { s: 'hip', c: '#2f5f8f' } } },
  { at: { x: 13, y: 26 }, design: { ...poolHouse, wc: '#ffffff', roof: { s: 'flat', c: '#545864' } } },
  { at: { x: 6, y: 29 }, design: { ...townhouse, wc: '#f3c98b', roof: { s: 'hip', c: '#6b3f8f' } } },
  { at: { x: 38, y: 1 }, design: { ...bungalow, wc: '#f7e3c0', roof: { s: 'gable', c: '#1f8f6f' } } },
  { at: { x: 4, y: 18 }, design: { ...poolHouse, wc: '#f1ebe0', roof: { s: 'flat', c: '#3b4252' } } },
  { at: { x: 12, y: 16 }, design: { ...farmhouse, wc: '#cfe3ee', roof: { s: 'gable', c: '#35577a' } } },
  { at: { x: 12, y: 20 }, design: { ...townhouse, wc: '#e9b8a0', roof: { s: 'gable', c: '#8a3324' } } },
  { at: { x: 13, y: 36 }, design: { ...poolHouse, wc: '#ffe9c9', roof: { s: 'hip', c: '#c8442e' } } },
  { at: { x: 13, y: 43 }, design: { ...farmhouse, wc: '#f7f2e6', roof: { s: 'gable', c: '#1f8f6f' } } },
];
