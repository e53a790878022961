/*
 * Builds four drawings as strings of SVG markup, once, when the module loads. Helpers from
 * `clay.ts` make the parts, and `join` puts them together without a separator. SVG paints in
 * document order, so the order in a list is the order from back to front. Coordinates lie roughly
 * in a square of 100 units with y downwards, and parts such as the nut are drawn at that size and
 * then shrunk into a scene.
 */
import { bar, clay, disc, line, mirrored, oval, patch, placed, turned } from './clay.ts';

const shell = 'M50 4C70 4 87 36 87 60 87 82 70 96 50 96 30 96 13 82 13 60 13 36 30 4 50 4z';
const straw = '#e3b04e';
const egg = [
  clay(
    shell,
    '#f6cfa4',
    [
      [62, 30, 2.6],
      [72, 46, 2],
      [58, 48, 2],
      [70, 64, 2.8],
      [44, 66, 2.2],
    ]
      .map(([x = 0, y = 0, radius = 0]) => disc(x, y, radius, '#c98a5a', 0.7))
      .join(''),
  ),
  line('M28 50Q31 32 42 20', '#ffffff', 6, 0.85),
  clay('M2 74 18 80 26 72 36 82 48 74 58 82 68 72 80 81 98 74C96 92 78 102 50 102 22 102 4 92 2 74z', straw),
  line('M12 86 40 92M30 84 62 94M52 86 80 90M68 82 90 82M20 94 44 98', '#b07a2a', 2.8),
].join('');

const dipper = turned(
  40,
  bar('M50 6V40', '#d39a55', 6),
  clay(oval(50, 38, 12, 6), '#e0ac66'),
  clay(oval(50, 46, 13, 6), '#e0ac66'),
);
/**
 * The dipper comes first, so the jar covers its lower end. Later in the list, it would lie in
 * front.
 */
const honey = [
  placed(16, -24, 0.9, dipper),
  clay(
    'M20 30H80C96 42 100 56 96 72 92 88 82 98 72 98H28C18 98 8 88 4 72 0 56 4 42 20 30z',
    '#c8703a',
    patch('M0 78H100V84H0z', '#8e4526', 0.5),
  ),
  clay(
    'M14 24H86Q90 30 86 37V50C86 58 76 58 76 50V46C76 40 66 40 66 46V64C66 74 54 74 54 64V48C54 42 44 42 44 48V54C44 62 33 62 33 54V47C33 41 25 41 24 46 22 52 14 50 14 44V37Q10 30 14 24z',
    '#fbb324',
  ),
  line('M22 31H56', '#fff0b8', 4.6, 0.9),
].join('');

const milk = [
  clay(
    'M22 14H48V28C48 38 62 42 62 56V90Q62 98 54 98H16Q8 98 8 90V56C8 42 22 38 22 28z',
    '#cfe4f2',
    patch('M4 44H66V100H4z', '#ffffff'),
    patch(
      'M0 52Q20 48 22 58 18 70 0 68zM40 60C48 54 58 58 70 56V74C56 78 50 74 44 72 34 72 34 64 40 60zM16 80C26 74 36 80 34 88 36 96 30 102 20 100 8 98 8 84 16 80z',
      '#3b4460',
    ),
  ),
  clay('M18 4H52V18H18z', '#3f8fe0'),
  clay('M58 52H98L93 94Q92 98 88 98H68Q64 98 63 94z', '#d6e9f5', patch('M54 62H102V100H54z', '#ffffff')),
  clay(oval(78, 62, 18, 4.5), '#ffffff'),
].join('');

export const nut = clay(
  'M50 4C60 14 92 24 92 58 92 82 72 96 50 96 28 96 8 82 8 58 8 24 40 14 50 4z',
  '#c0743a',
  line('M34 24Q22 44 26 74M50 14V74M66 24Q78 44 74 74', '#96502a', 3.4),
  patch('M0 72Q26 60 50 72T100 72V100H0z', '#ecc590'),
  line('M24 42Q27 32 35 26', '#ffe0b0', 6, 0.8),
);
const hazelLeaf = clay(
  'M4 60C0 30 20 4 50 6 58 0 70 0 78 4 76 40 50 70 4 60z',
  '#5fae42',
  line('M10 56Q40 40 70 10M30 46 26 26M44 34 42 16M34 44 52 46M50 30 64 32', '#2f7a3c', 3),
);
/**
 * The leaves lie behind the nuts. The offsets balance the group around x = 50: the upper nut is
 * centred at 23 + 50 × 0.54 = 50, the lower two at 24 and 76.
 */
const nuts = [
  placed(-8, -4, 0.68, hazelLeaf),
  mirrored(placed(-8, -4, 0.68, hazelLeaf)),
  placed(23, -2, 0.54, nut),
  placed(-6, 38, 0.6, turned(-16, nut)),
  placed(46, 38, 0.6, turned(16, nut)),
].join('');

export const produce = { egg, honey, milk, nuts };
