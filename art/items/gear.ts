/*
 * Draws fishing and gardening supplies as SVG strings, stacked from back to front. Single pictures
 * are built first and then reused: the sack and seed bags appear alone and again, as whole
 * strings, in packs of three. `seedBag`, `seedPack` and `rod` hold the shared geometry, and their
 * arguments change only colours and contents.
 */
import { bar, clay, disc, line, oval, patch, placed } from './clay.ts';
import { melon, strawberry } from './crops.ts';

/**
 * The waves come last to cover the bottom of the hull. The roof stripe starts above the cabin and
 * is clipped to it, so only y = 26 to 32 turns red.
 */
const boat_fish = [
  line('M58 40V-2M58 4 88 44M58 4 22 46', '#7a4a34', 3),
  clay('M58-4H78L72 2 78 8H58z', '#f9c850'),
  clay(
    'M34 26H66L70 56H34z',
    '#fff4e3',
    patch('M30 20H76V32H30z', '#d5363a'),
    patch('M40 37H50V47H40zM55 37H65V47H55z', '#58b4dc'),
  ),
  clay(
    'M2 52H98C96 74 86 88 76 92H24C12 86 4 72 2 52z',
    '#e2463e',
    patch('M0 76H100V96H0z', '#2f4a7a'),
    patch('M0 50H100V59H0z', '#fff4e3'),
  ),
  disc(20, 67, 3.4, '#ffe1a0'),
  disc(34, 67, 3.4, '#ffe1a0'),
  disc(48, 67, 3.4, '#ffe1a0'),
  clay('M-6 88Q4 80 14 88T34 88 54 88 74 88 94 88 106 88V98H-6z', '#58b4dc'),
].join('');

/**
 * The handle and spout run into the can's area, so the body must follow them to hide their ends.
 */
const can_gold = [
  bar('M64 46Q98 44 92 72 88 84 70 84', '#f2b92e', 7),
  bar('M32 70 10 36', '#f2b92e', 9),
  clay('M-6 34 18 20 22 30 0 44z', '#ffdf7a'),
  clay('M30 42H74L78 92Q52 98 28 92z', '#f9c441', patch('M20 56H84V64H20z', '#e09a1c')),
  clay(oval(52, 42, 22, 7), '#ffe08a', patch(oval(52, 43, 16, 4), '#a8641c')),
  line('M38 52 36 86', '#fff6d0', 4, 0.8),
  clay('M-4 50Q-12 62-4 66 4 62-4 50zM10 50Q4 60 10 63 17 60 10 50z', '#58b4f0'),
].join('');

/**
 * The red tie at y = 24 covers the gap between the neck, which ends at 22, and the body, which
 * starts at 26.
 */
const sack = [
  clay('M26 22C18 14 20 4 28 2 36 8 42 2 50 4 58 2 64 8 72 2 80 4 82 14 74 22z', '#d9a866'),
  clay(
    'M28 26H72C92 42 100 66 94 88 90 98 70 98 50 98 30 98 10 98 6 88 0 66 8 42 28 26z',
    '#e3b36f',
    patch('M14 52H86V90H14z', '#4f9e48'),
  ),
  bar('M28 24Q50 30 72 24', '#d5363a', 4.5),
  clay('M50 86C32 84 24 72 28 60 44 58 51 70 50 86zM50 86C68 84 76 72 72 60 56 58 49 70 50 86z', '#a9dc74'),
].join('');
const fertilizer = sack;
/**
 * The middles of the sacks land at x = 19, 81 and 50, for example 48 + 50 × 0.66 = 81. The larger
 * middle sack is painted last, in front.
 */
const pack_fert = [placed(-14, 0, 0.66, sack), placed(48, 0, 0.66, sack), placed(12, 24, 0.76, sack)].join(
  '',
);

/**
 * `fruit` must arrive already scaled and placed over the pale label around 50, 60. For the melon,
 * 26 + 50 × 0.48 = 50 across and 38 + 24 = 62 down.
 */
function seedBag(colour: string, fruit: string) {
  return [
    clay(
      'M16 8H84V96H16z',
      colour,
      patch('M10 18H90V26H10z', '#fff4e3', 0.85),
      patch(oval(50, 60, 27, 28), '#fff8ea'),
    ),
    clay('M13 2 20 7 27 2 34 7 41 2 48 7 55 2 62 7 69 2 76 7 83 2 87 2V14H13z', '#f3dcb4'),
    fruit,
  ].join('');
}
const seed_melon = seedBag('#3f9e58', placed(26, 38, 0.48, melon));
const seed_strawberry = seedBag('#f07f98', placed(28, 36, 0.44, strawberry));

/** Three bags of seeds behind a ribbon. */
function seedPack(bag: string) {
  // Turning about 50, 100 fans the bags out while their feet stay together under the ribbon.
  return [
    `<g transform="rotate(-20 50 100)">${bag}</g>`,
    `<g transform="rotate(20 50 100)">${bag}</g>`,
    placed(0, 4, 1, bag),
    clay('M8 84H92V98H8z', '#f9c850'),
    clay('M50 90C36 74 24 80 26 90 24 102 38 104 50 92 62 104 76 102 74 90 76 80 64 74 50 90z', '#d5363a'),
  ].join('');
}
const pack_melon = seedPack(seed_melon);
const pack_straw = seedPack(seed_strawberry);

/**
 * The fishing line starts at 92, 4, exactly where the rod ends, so move both points together. Grip
 * and reel follow the rod to cover its lower end.
 */
function rod(colour: string, grip: string, reel: string) {
  return [
    line('M92 4Q98 30 88 52', '#d8c8c0', 2.6),
    clay(oval(88, 61, 11), '#fff6ea', patch('M70 61H110V80H70z', '#e5403c')),
    line('M88 72V80Q88 88 79 86', '#8a93a6', 4),
    bar('M30 68 92 4', colour, 6.5),
    bar('M6 92 34 64', grip, 12),
    clay(oval(44, 72, 13), reel, disc(44, 72, 6, '#fff4e3', 0.75)),
    bar('M44 72 58 80', grip, 3.5),
    clay(oval(59, 81, 4.5), reel),
  ].join('');
}
const rod_carbon = rod('#566074', '#d5363a', '#7b879c');
/**
 * Centred on the origin, so `placed` sets the middle of the star and scaling does not shift it.
 */
const sparkle = 'M0-13Q2-2 13 0 2 2 0 13-2 2-13 0-2-2 0-13z';
const rod_gold = [
  rod('#f9c441', '#8a4a2c', '#f5b52c'),
  placed(28, 26, 1, clay(sparkle, '#ffe68a')),
  placed(52, 12, 0.6, clay(sparkle, '#ffe68a')),
].join('');

/** Tools and supplies for fishing and gardening. */
export const gear = {
  boat_fish,
  can_gold,
  fertilizer,
  pack_fert,
  pack_melon,
  pack_straw,
  rod_carbon,
  rod_gold,
  seed_melon,
  seed_strawberry,
};
