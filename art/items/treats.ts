/*
 * Composes six drawings of food as SVG markup, painted from back to front in list order. Small
 * parts that recur, such as a kernel or a slice of pepperoni, are drawn around the origin, so
 * `placed` takes the position of their centre. The nut from `produce.ts` has a frame of 100 units
 * instead, so its offsets refer to the corner of that frame.
 */
import { clay, disc, line, oval, patch, placed, turned } from './clay.ts';
import { nut } from './produce.ts';

/**
 * Drawn around (0, 0) because the rotation in `popcorn` turns about the origin. Drawn elsewhere, a
 * kernel would swing away from its place.
 */
const popped = clay(
  'M-12 2C-20-6-12-18-3-14 0-22 14-20 13-10 22-8 20 8 11 9 8 18-6 18-7 10-12 12-16 8-12 2z',
  '#fff3cf',
  disc(2, 2, 5, '#f6c552'),
);
/**
 * One shape serves for ten kernels, and steps of 70 degrees give ten different angles: index 6 is
 * at 420, which equals 60. The tub comes last and hides the lower kernels.
 */
const popcorn = [
  ...[
    [30, 8],
    [52, 0],
    [72, 9],
    [16, 24],
    [40, 20],
    [62, 21],
    [85, 25],
    [28, 35],
    [50, 35],
    [73, 36],
  ].map(([x = 0, y = 0], index) => placed(x, y, 0.86, `<g transform="rotate(${index * 70})">${popped}</g>`)),
  clay(
    'M8 38 22 43 36 38 50 43 64 38 78 43 92 38 80 98H20z',
    '#fff6ea',
    patch('M4 30H24L32 104H16zM42 30H58L56 104H44zM76 30H96L84 104H68z', '#e5403c'),
  ),
].join('');

const croissant = [
  clay('M20 62C4 60-6 76-2 92 12 98 28 92 36 78z', '#d4822e'),
  clay('M80 62C96 60 106 76 102 92 88 98 72 92 64 78z', '#d4822e'),
  clay('M34 32C14 34 2 52 8 70 18 82 34 82 44 70z', '#e69a3e', line('M26 44Q16 54 18 66', '#ffd48a', 4.6)),
  clay('M66 32C86 34 98 52 92 70 82 82 66 82 56 70z', '#e69a3e', line('M78 44Q86 54 84 66', '#b8651f', 3)),
  clay(
    'M34 28Q50 16 66 28 76 40 68 54L60 70Q50 78 40 70L32 54Q24 40 34 28z',
    '#f2ae4e',
    line('M38 34Q50 27 62 34', '#ffe0a0', 5),
    line('M36 48Q50 41 64 48M41 61Q50 56 59 61', '#c8742a', 3),
  ),
].join('');

/** Chocolate chips. */
function chips(...places: [x: number, y: number, radius: number][]) {
  return places.map(([x, y, radius]) => clay(oval(x, y, radius), '#6b3626')).join('');
}
const biscuit = '#e2a35a';
/**
 * The whole cookie lies behind. The front one has a bite at the upper left, where its outline runs
 * inwards from (3, 46) to (38, 5).
 */
const cookies = [
  placed(
    36,
    -6,
    0.64,
    clay(oval(50, 50, 47), biscuit),
    chips([30, 22, 7], [56, 18, 6], [78, 36, 7], [52, 44, 7.5], [76, 64, 6.5]),
  ),
  placed(
    -4,
    24,
    0.78,
    clay(
      'M38 5C66-4 97 18 97 50 97 76 76 97 50 97 22 97 2 78 3 46 10 50 20 46 20 38 30 38 36 30 32 22 40 20 42 12 38 5z',
      biscuit,
    ),
    chips([64, 26, 7], [48, 50, 7.5], [76, 56, 6], [24, 64, 7], [56, 78, 7]),
  ),
].join('');

/**
 * Reaches 24 units above its centre, so the scoop at y = 8 goes up to -16, outside the square of
 * 100.
 */
function scoop(x: number, y: number, colour: string) {
  const drawn = clay(
    'M0-24C16-24 25-13 25 1 30 8 24 16 16 12 12 18 4 18 0 13-5 19-13 18-16 12-24 16-30 8-25 1-25-13-16-24 0-24z',
    colour,
    line('M-16-4Q-13-12-5-15', '#ffffff', 4.6, 0.8),
  );
  return placed(x, y, 1, drawn);
}
const icecream = [
  clay(
    'M12 44H88L54 105Q50 110 46 105z',
    '#e5a44e',
    line('M10 70 40 40M22 88 70 40M36 104 96 44M90 70 60 40M78 88 30 40M64 104 4 44', '#b8702c', 3),
  ),
  scoop(50, 8, '#8a4c38'),
  scoop(71, 36, '#fff0cf'),
  scoop(29, 36, '#ff9db4'),
  clay(oval(50, -18, 8), '#e5303c'),
].join('');

const pepperoni = clay(oval(0, 0, 10), '#d8402f', disc(-3, -2, 2, '#f08a6a'), disc(4, 3, 1.8, '#f08a6a'));
const pizza = turned(
  10,
  clay(
    'M8 22 92 22 64 74V84C64 90 57 90 57 84L52 98Q50 102 48 98L34 70V76C34 82 27 82 27 76V57z',
    '#fbc648',
    patch('M0 20H100V30H0z', '#e0502f'),
  ),
  placed(34, 42, 1, pepperoni),
  placed(64, 40, 1, pepperoni),
  placed(50, 66, 0.9, pepperoni),
  clay('M44 50Q48 40 58 48 56 56 46 56z', '#4f9e3a'),
  clay(
    'M2 16C2 4 12 4 22 4 42-2 58-2 78 4 88 4 98 4 98 16 98 28 88 28 78 26 58 22 42 22 22 26 12 28 2 28 2 16z',
    '#d98c3c',
  ),
  line('M14 13Q50 2 74 10', '#ffd596', 4, 0.9),
);

/**
 * Plate, side, icing, top and nuts overlap in this order. At scale 0.28 the middle of a nut is 14
 * units from its offset, so the last two are centred on x = 50, and the lower one is painted over
 * the upper.
 */
const nutcake = [
  clay(oval(50, 84, 50, 15), '#cfd9e2'),
  clay('M8 38V76C8 96 92 96 92 76V38z', '#e0a35c', patch('M0 62Q50 84 100 62V70Q50 92 0 70z', '#fff1da')),
  clay(
    'M8 36C8 16 92 16 92 36V50C92 58 82 58 82 51 80 46 74 48 74 54V60C74 68 63 68 63 60 62 54 54 54 54 58 54 64 44 64 43 58 42 52 34 53 34 60 33 66 23 65 23 57V54C22 48 17 46 16 50 14 56 8 54 8 48z',
    '#7a4030',
  ),
  clay(oval(50, 35, 37, 12), '#8e4d38'),
  placed(14, 16, 0.26, nut),
  placed(60, 16, 0.26, nut),
  placed(36, 6, 0.28, nut),
  placed(36, 22, 0.28, nut),
].join('');

export const treats = { cookies, croissant, icecream, nutcake, pizza, popcorn };
