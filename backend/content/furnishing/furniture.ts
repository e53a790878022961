export interface Furniture {
  code: string;
  name: string;
  cat: 'living' | 'bedroom' | 'kitchen' | 'work' | 'fun';
  /** The required empire level. */
  lvl: number;
  /** In coins. */
  cost: number;
  /** Cells on the floor, along x and y. */
  w: number;
  d: number;
}

function group(cat: Furniture['cat']) {
  return (
    lvl: number,
    code: string,
    name: string,
    cost: number,
    [w, d]: [number, number] = [1, 1],
  ): Furniture => ({ code, name, cat, lvl, cost, w, d });
}

const living = group('living');
const bedroom = group('bedroom');
const kitchen = group('kitchen');
const work = group('work');
const fun = group('fun');

/** In the order of the Store. */
export const furniture = [
  living(1, 'chair', 'Kitchen chair', 300),
  living(1, 'plant', 'Potted plant', 350),
  living(1, 'lamp', 'Reading lamp', 450),
  living(1, 'coffeetbl', 'Coffee table', 600),
  living(1, 'rug', 'Soft rug', 750, [3, 3]),
  bedroom(1, 'bed', 'Double bed', 1_200, [3, 2]),
  living(1, 'armchair', 'Armchair', 1_300),
  living(2, 'sofa', 'Long sofa', 2_300, [1, 3]),
  work(2, 'bookshelf', 'Bookshelf', 2_000),
  kitchen(3, 'fridge', 'Fridge', 2_800),
  kitchen(3, 'dining', 'Dining table', 3_200, [2, 2]),
  bedroom(3, 'wardrobe', 'Wardrobe', 3_400, [1, 2]),
  work(4, 'desk', 'Desk', 4_000, [1, 2]),
  living(4, 'tv', 'Television', 5_500, [1, 2]),
  kitchen(5, 'kitchen', 'Fitted kitchen', 9_000, [1, 3]),
  fun(6, 'gamingpc', 'Gaming corner', 12_000, [2, 1]),
  fun(8, 'bar', 'Home bar', 20_000, [2, 2]),
  fun(9, 'aquarium', 'Aquarium', 28_000, [1, 2]),
  fun(11, 'piano', 'Grand piano', 45_000, [2, 2]),
  fun(14, 'jacuzzi', 'Jacuzzi', 80_000, [2, 2]),
  fun(20, 'bullgold', 'Golden bull', 300_000),
] satisfies Furniture[];
