import { item } from './item.ts';

type Words = [code: string, icon: string, name: string, about: string];

function path(coins: number, words: Words) {
  return item('path', [1, 1], coins, null, words);
}

function scenery(coins: number, fun: number, words: Words, side = 1) {
  return item('decor', [side, side], coins, fun, words);
}

export const paths = [
  path(10, ['path', '🛣️', 'Path', 'Sand. It comes home with you.']),
  path(25, ['path_brick', '🧱', 'Brick path', 'Laid by somebody patient.']),
  path(25, ['path_tile', '⬜', 'Tiled path', 'Do not step on the lines.']),
  path(25, ['path_wood', '🪵', 'Boardwalk', 'Knocks pleasantly.']),
  path(40, ['path_queue', '🚧', 'Queue', 'Railings, so that nobody is first twice.']),
];

export const sceneries = [
  scenery(80, 1, ['p_flowers', '🌸', 'Flower bed', 'Please do not pick. Please.']),
  scenery(80, 1, ['p_bush', '🌿', 'Bush', 'Round on purpose.']),
  scenery(100, 1, ['p_rock', '🪨', 'Rock', 'Was here first.']),
  scenery(120, 1, ['p_tree', '🌳', 'Tree', 'Shade for the queue.']),
  scenery(120, 1, ['p_pine', '🌳', 'Pine', 'Smells like a holiday.']),
  scenery(150, 1, ['p_palm', '🌴', 'Palm', 'Makes any day warmer.']),
  scenery(100, 1, ['p_hedge', '🌱', 'Hedge', 'Hides the bins.']),
  scenery(100, 1, ['p_bin', '🗑️', 'Bin', 'Without one, the path is the bin.']),
  scenery(150, 1, ['p_bench', '🪑', 'Bench', 'For whoever holds the bags.']),
  scenery(200, 1, ['p_lamp', '💡', 'Lantern', 'Keeps the evening open.']),
  scenery(350, 2, ['p_flags', '🚩', 'Flag', 'Tells you where the wind is.']),
  scenery(400, 2, ['p_picnic', '🧺', 'Picnic table', 'The wasps have been informed.']),
  scenery(500, 2, ['p_topiary', '🌳', 'Trimmed tree', 'Three balls and one proud gardener.']),
  scenery(900, 3, ['p_balloonarch', '🎈', 'Balloon arch', 'Everybody takes a picture here.']),
  scenery(1_200, 3, ['p_pond', '🌊', 'Pond', 'Ducks included, bread not.'], 2),
  scenery(1_600, 4, ['p_fountain', '💧', 'Fountain', 'Wishes cost extra.']),
  scenery(2_200, 4, ['p_jumpfountain', '💧', 'Jumping fountain', 'Nobody gets past it dry.']),
  scenery(3_000, 5, ['p_flowerclock', '🕒', 'Flower clock', 'Right twice a day, fresh every morning.'], 2),
  scenery(5_000, 6, ['p_statue', '🐂', 'Golden bull', 'Polished by a thousand hands.']),
];

/** Not for sale in parks. Owners of one of the ten tokens can place it. */
export const palace = scenery(
  0,
  25,
  ['bullpalace', '🏛️', 'Dezove Raza Zerova', 'One of ten. It has its own weather.'],
  3,
);
