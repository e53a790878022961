/** Parts of houses and gardens, in the order in which the builder shows them. */
export interface Piece {
  code: string;
  name: string;
  kind: 'build' | 'floor' | 'garden' | 'furn';
  /** In city coins. */
  cost: number;
  level: number;
}

function piece(kind: Piece['kind'], code: string, name: string, cost: number, level = 1): Piece {
  return { code, name, kind, cost, level };
}

export const WALL_PRICE = 120;

export const PIECES: readonly Piece[] = [
  piece('build', 'wall', 'Wall', WALL_PRICE),
  piece('build', 'door', 'Door', 250),
  piece('build', 'window', 'Window', 180),
  piece('build', 'glass', 'Glass wall', 320, 3),
  piece('build', 'door2', 'Double door', 400),
  piece('build', 'garage', 'Garage door', 450),
  piece('build', 'wtall', 'Tall window', 260),
  piece('build', 'wround', 'Round window', 220),
  piece('floor', 'f_wood', 'Wood floor', 40),
  piece('floor', 'f_tile', 'Tiles', 40),
  piece('floor', 'f_carpet', 'Carpet', 50),
  piece('floor', 'f_marble', 'Marble', 90, 4),
  piece('floor', 'f_deck', 'Wooden deck', 60, 2),
  piece('floor', 'f_stone', 'Stone path', 30),
  piece('garden', 'tree', 'Tree', 150),
  piece('garden', 't_pine', 'Pine tree', 150),
  piece('garden', 't_palm', 'Palm tree', 250, 3),
  piece('garden', 't_bush', 'Bush', 80),
  piece('garden', 'flowers', 'Flower bed', 90),
  piece('garden', 'd_hedge', 'Hedge', 120),
  piece('garden', 'd_planter', 'Planters', 150),
  piece('garden', 'd_bench', 'Bench & lamp', 200),
  piece('garden', 'fountain', 'Fountain', 900, 3),
  piece('garden', 'pool', 'Swimming pool', 3_000, 4),
  piece('garden', 'd_playground', 'Playground', 1_200, 2),
  piece('garden', 'd_gazebo', 'Gazebo', 1_500, 3),
  piece('garden', 'd_sculpture', 'Sculpture', 800, 5),
  piece('garden', 'lamp', 'Garden lamp', 120),
  piece('garden', 'g_bbq', 'Barbecue', 400),
  piece('garden', 'g_tramp', 'Trampoline', 600, 2),
  piece('garden', 'g_sunbed', 'Sun lounger', 250),
  piece('garden', 'g_fence', 'Picket fence', 60),
  piece('garden', 'g_car', 'Parked car', 1_500, 3),
  piece('furn', 'sofa', 'Sofa', 600),
  piece('furn', 'armchair', 'Armchair', 350),
  piece('furn', 'tv', 'TV', 700),
  piece('furn', 'bed', 'Bed', 650),
  piece('furn', 'kitchen', 'Kitchen', 1_200),
  piece('furn', 'fridge', 'Fridge', 500),
  piece('furn', 'dining', 'Dining table', 550),
  piece('furn', 'desk', 'Desk', 400),
  piece('furn', 'bookshelf', 'Bookshelf', 300),
  piece('furn', 'plant', 'Plant', 120),
  piece('furn', 'lamp_in', 'Floor lamp', 150),
  piece('furn', 'rug', 'Rug', 200),
  piece('furn', 'piano', 'Piano', 2_500, 6),
  piece('furn', 'gamingpc', 'Gaming PC', 1_500, 4),
  piece('furn', 'jacuzzi', 'Jacuzzi', 3_000, 6),
  piece('furn', 'aquarium', 'Aquarium', 1_200, 5),
  piece('furn', 'bar', 'Home bar', 1_400, 5),
  piece('furn', 'stairs', 'Stairs', 800, 3),
  piece('furn', 'wardrobe', 'Wardrobe', 450),
  piece('furn', 'chair', 'Dining chair', 120),
  piece('furn', 'nightstand', 'Nightstand', 150),
  piece('furn', 'dresser', 'Dresser', 400),
  piece('furn', 'pouf', 'Pouf', 90),
  piece('furn', 'island', 'Kitchen island', 1_000, 2),
  piece('furn', 'bathtub', 'Bathtub', 900, 2),
  piece('furn', 'fireplace', 'Fireplace', 1_200, 3),
];

const byCode = new Map(PIECES.map((each) => [each.code, each]));

export function pieceOf(code: unknown) {
  return byCode.get(code as string);
}

/** Codes of doors, windows and other parts that replace a piece of wall. */
export const OPENINGS = PIECES.flatMap(({ kind, code }) => (kind === 'build' && code !== 'wall' ? code : []));
