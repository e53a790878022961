/*
 * Builds seven fruit and vegetable pictures as strings of SVG markup when the module loads. Later
 * parts paint over earlier ones, so the order within a picture is its stacking order. Markings
 * passed to `clay` are clipped to its outline and may overshoot it. Melon, pumpkin, strawberry and
 * tomato are also exported singly, because dishes and gear embed them.
 */
import { clay, disc, line, mirrored, mix, oval, patch, turned } from './clay.ts';

const leaf = '#55ab3f';
const darkLeaf = '#2f7a3c';

/**
 * `mirrored` maps x to 100 - x, so the base at 47 lands at 53 and one string serves both sides.
 * The copy repeats the same ids, which works because their definitions are identical.
 */
const frond = clay('M47 42C26 38 14 22 18 4 38 8 50 22 52 40z', darkLeaf);
const carrot = turned(
  38,
  frond,
  mirrored(frond),
  clay('M50 40C38 28 38 8 50-4 62 8 62 28 50 40z', leaf),
  clay(
    'M50 34C66 32 74 42 70 56 66 74 58 96 50 108 42 96 34 74 30 56 26 42 34 32 50 34z',
    '#f5822c',
    line('M32 50H44M34 66H42M60 58H70M56 76H64M40 82H46', '#c95a1c', 3),
  ),
);

/**
 * Nine rows 9 apart run from y = 10 to 82. The darker disc is smaller and shifted by 1 and 2,
 * which leaves a light rim at the top left. Corner kernels lie outside the cob and rely on its
 * clipping.
 */
const kernels = Array.from({ length: 9 }, (_, row) =>
  [32, 41, 50, 59, 68]
    .map((x) => disc(x, 10 + row * 9, 4.6, '#ffe27a') + disc(x + 1, 12 + row * 9, 3.6, '#f2b21f'))
    .join(''),
).join('');
/**
 * Ends at x = 50, so the mirrored husk meets this one on the centre line.
 */
const husk = 'M50 96C26 92 16 70 20 40 34 48 46 62 50 96z';
const corn = turned(
  24,
  clay('M50 2C64 2 72 18 72 42 72 68 64 88 50 92 36 88 28 68 28 42 28 18 36 2 50 2z', '#e59d17', kernels),
  clay(husk, leaf, line('M26 50Q42 66 47 90', darkLeaf, 2.4)),
  mirrored(clay(husk, '#6cbc4b', line('M26 50Q42 66 47 90', darkLeaf, 2.4))),
);

export const lettuce = [
  clay(
    'M50 12C64 2 82 10 84 26 98 32 100 52 90 62 92 80 76 92 62 88 54 96 40 96 34 88 18 90 6 78 10 62 0 50 4 32 18 26 20 10 38 2 50 12z',
    '#4f9e3a',
  ),
  clay(
    'M50 24C62 16 76 24 76 36 88 44 86 60 78 66 78 80 62 86 50 80 38 86 22 80 22 66 14 60 12 44 24 36 24 24 38 16 50 24z',
    '#7cc44c',
  ),
  clay(
    'M50 38C60 32 68 38 68 48 74 56 70 68 62 70 56 76 44 76 38 70 30 68 26 56 32 48 32 38 40 32 50 38z',
    '#b4e070',
  ),
  line('M50 74V50M50 66 40 56M50 66 60 56', '#f3fbd4', 3.4),
  line('M22 44Q26 52 24 60M78 44Q74 52 76 60', '#b9e58a', 3),
].join('');

const seeds = [
  [34, 50],
  [50, 50],
  [66, 50],
  [42, 63],
  [58, 63],
]
  .map(([x = 0, y = 0]) => `<ellipse cx="${x}" cy="${y}" rx="2.6" ry="4" fill="#4a1420"/>`)
  .join('');
/**
 * The flesh shapes start at y = 30, above the rind's edge at 36, so clipping gives them one
 * straight cut. At the bottom they end at 75, 80 and 88, which sets the thickness of the rind.
 */
export const melon = turned(
  -14,
  clay(
    'M2 36H98C98 66 78 88 50 88 22 88 2 66 2 36z',
    '#3d9a46',
    patch('M9 30H91C91 62 74 80 50 80 26 80 9 62 9 30z', '#e9f7c8'),
    patch('M14 30H86C86 58 71 75 50 75 29 75 14 58 14 30z', '#f0474e'),
    seeds,
  ),
);

export const pumpkin = [
  clay(oval(24, 58, 21, 28), '#e0701c'),
  clay(oval(76, 58, 21, 28), '#e0701c'),
  clay(oval(36, 58, 20, 33), '#ee8426'),
  clay(oval(64, 58, 20, 33), '#ee8426'),
  clay(oval(50, 58, 16, 35), '#fb9a36'),
  clay('M44 28C44 16 40 12 50 4L60 8C54 14 57 20 58 28z', '#6b8f3a'),
  line('M60 22Q74 12 80 22T92 20', darkLeaf, 3.4),
].join('');

const seedMarks = [
  [32, 46],
  [48, 42],
  [66, 46],
  [40, 58],
  [57, 57],
  [48, 72],
  [74, 58],
  [26, 58],
  [62, 71],
]
  .map(([x = 0, y = 0]) => `<ellipse cx="${x}" cy="${y}" rx="2" ry="3" fill="#ffe08a"/>`)
  .join('');
export const strawberry = [
  clay('M50 24C66 14 92 22 92 46 90 68 66 90 50 98 34 90 10 68 8 46 8 22 34 14 50 24z', '#ea3340', seedMarks),
  clay('M50 12 60 22 78 16 72 28 84 34 66 36 60 46 50 36 40 46 34 36 16 34 28 28 22 16 40 22z', leaf),
  line('M50 24Q50 10 58 4', darkLeaf, 5),
].join('');

export const tomato = [
  clay('M50 24C72 14 96 28 96 56 96 82 74 95 50 95 26 95 4 82 4 56 4 28 28 14 50 24z', '#ee4130'),
  clay('M50 26 66 12 64 28 84 30 66 38 68 52 52 40 38 54 36 38 16 34 36 28 32 12z', leaf),
  line('M50 28Q49 14 56 6', darkLeaf, 5),
  line('M18 50Q20 40 28 35', mix('#ee4130', '#ffffff', 0.7), 5),
].join('');

export const crops = { carrot, corn, lettuce, melon, pumpkin, strawberry, tomato };
