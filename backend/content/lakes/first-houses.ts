/** Houses of neighbours at Korl Lakes, so that the first player finds somebody to visit. */
import type { HouseDesign, Item } from '../../../records/houses/house-design.ts';
import { floor } from '../house-plans.ts';

const longTable = floor(
  [
    '..........',
    '..wwwtttt.',
    '..wwwtttt.',
    '..wwwtttt.',
    '..wwwwccc.',
    '..wwwwccc.',
    '..wwwwccc.',
    '..dddd....',
    '....s.....',
    '....s.....',
  ],
  [
    [4, 7, 'h', 'door2'],
    [2, 7, 'h', 'wtall'],
    [5, 2, 'v', 'door'],
    [6, 5, 'v', 'door'],
    [3, 1, 'h', 'window'],
    [7, 1, 'h', 'window'],
    [9, 2, 'v', 'window'],
    [9, 5, 'v', 'wtall'],
    [7, 7, 'h', 'window'],
  ],
  [
    [2, 1, 'fireplace', 0],
    [2, 3, 'armchair', 3],
    [2, 5, 'sofa', 3],
    [4, 4, 'rug', 0],
    [5, 6, 'plant', 1],
    [5, 1, 'fridge', 0],
    [6, 1, 'kitchen', 0],
    [7, 3, 'dining', 0],
    [8, 3, 'chair', 2],
    [8, 4, 'bed', 0],
    [7, 4, 'nightstand', 0],
    [6, 6, 'wardrobe', 1],
    [2, 7, 'd_planter', 0],
    [0, 0, 'tree', 0],
    [9, 0, 't_pine', 0],
    [0, 5, 'tree', 0],
    [7, 8, 'g_bbq', 0],
    [8, 8, 'd_bench', 0],
    [3, 9, 'flowers', 0],
    [5, 9, 'lamp', 0],
    [1, 9, 'd_hedge', 0],
    [8, 9, 'd_hedge', 0],
  ],
);

const waterside = floor(
  [
    'dddddddd..',
    'dmmmmmmd..',
    'dmmmmmmd..',
    'dmmmmmmttt',
    '.mmmmmmttt',
    '.cccwwwttt',
    '.cccwwwttt',
    '.cccwww...',
    '....s.....',
    '....s.....',
  ],
  [
    [4, 8, 'h', 'door2'],
    [2, 1, 'h', 'glass'],
    [3, 1, 'h', 'glass'],
    [4, 1, 'h', 'glass'],
    [5, 1, 'h', 'glass'],
    [5, 5, 'h', 'door'],
    [2, 5, 'h', 'door'],
    [7, 4, 'v', 'door'],
    [1, 6, 'v', 'window'],
    [10, 4, 'v', 'window'],
    [8, 7, 'h', 'wtall'],
  ],
  [
    [1, 1, 'piano', 3],
    [3, 3, 'rug', 0],
    [4, 3, 'sofa', 1],
    [6, 1, 'aquarium', 2],
    [1, 4, 'bookshelf', 3],
    [9, 3, 'kitchen', 0],
    [8, 3, 'fridge', 0],
    [8, 5, 'island', 0],
    [1, 7, 'bed', 1],
    [3, 7, 'dresser', 1],
    [6, 6, 'plant', 2],
    [0, 0, 'g_sunbed', 0],
    [4, 0, 'g_sunbed', 0],
    [9, 0, 'pool', 0],
    [9, 1, 't_palm', 0],
    [8, 8, 'g_car', 1],
    [3, 8, 'lamp', 0],
    [5, 9, 'flowers', 0],
    [0, 9, 't_palm', 0],
    [1, 9, 't_bush', 0],
  ],
);

const towerFloor = ['..........', '..........', '...wwww...', '...wwww...', '...cccc...', '...cccc...'];

const lookout = {
  ...floor(
    [...towerFloor, '...dddd...', '....s.....', '....s.....', '....s.....'],
    [
      [4, 6, 'h', 'door'],
      [5, 4, 'h', 'door'],
      [4, 2, 'h', 'wround'],
      [3, 3, 'v', 'window'],
      [7, 5, 'v', 'window'],
    ],
    [
      [6, 2, 'stairs', 0],
      [3, 2, 'kitchen', 0],
      [3, 3, 'dining', 3],
      [3, 5, 'sofa', 3],
      [6, 4, 'tv', 2],
      [3, 6, 'd_bench', 0],
      [0, 1, 't_pine', 0],
      [1, 4, 't_pine', 0],
      [8, 2, 't_pine', 0],
      [9, 6, 'tree', 0],
      [8, 8, 'g_tramp', 0],
      [1, 8, 'd_playground', 0],
      [3, 9, 'd_hedge', 0],
      [5, 9, 'd_hedge', 0],
    ],
  ),
  l2: floor(
    towerFloor.map((row, y) => (y === 2 ? '...wwwo...' : row)),
    [
      [5, 4, 'h', 'door'],
      [4, 6, 'h', 'wtall'],
      [5, 6, 'h', 'wtall'],
      [3, 4, 'v', 'wround'],
    ],
    [
      [3, 4, 'bed', 3],
      [6, 5, 'bathtub', 2],
      [3, 2, 'desk', 0],
      [4, 2, 'bookshelf', 0],
    ],
  ),
};

/** The same house with furniture in other colours. */
function painted(design: HouseDesign, colours: Record<string, string>): HouseDesign {
  const g = design.g?.map((item): Item => {
    const [x, y, code, turn = 0] = item;
    const colour = colours[code];
    return colour ? [x, y, code, turn, null, colour] : item;
  });
  return { ...design, ...(g && { g }) };
}

/** Lots whose front looks to the south, as the plans do. */
export const firstHouses: { lot: number; design: HouseDesign }[] = [
  { lot: 3, design: { ...longTable, wc: '#f1ebe0', roof: { s: 'gable', c: '#a5402d' } } },
  { lot: 5, design: { ...waterside, wc: '#ffffff', roof: { s: 'flat', c: '#545864' } } },
  { lot: 16, design: { ...lookout, wc: '#c9a27e', roof: { s: 'hip', c: '#3b4252' } } },
  {
    lot: 19,
    design: {
      ...painted(longTable, { sofa: '#2f6f4f', armchair: '#d9a441', wardrobe: '#8a5a8f' }),
      wc: '#e8d3b0',
      roof: { s: 'hip', c: '#2f6f4f' },
    },
  },
  {
    lot: 27,
    design: {
      ...painted(waterside, { sofa: '#c0392b', dresser: '#2f6fb3', g_car: '#f5c542' }),
      wc: '#9aa5b1',
      roof: { s: 'hip', c: '#3b4252' },
    },
  },
  {
    lot: 29,
    design: { ...painted(lookout, { sofa: '#7a4fb3' }), wc: '#f2ede4', roof: { s: 'gable', c: '#c0392b' } },
  },
];
