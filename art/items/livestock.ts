/*
 * Draws four animal pictures as SVG strings, one of them a hive with two bees. Parts are listed
 * from back to front, so tails come early and faces late. Paired parts are drawn once for the left
 * and reflected about x = 50. Cow and squirrel share a body with the pets, and the cow also takes
 * its head outline from there.
 */
import { bar, clay, disc, eye, line, mirrored, oval, patch, placed } from './clay.ts';
import { nut } from './produce.ts';
import { body, face, head } from './sitting.ts';

const comb = '#e5403c';
const henWing = clay('M20 52C2 52-4 68 4 84 10 82 12 86 18 84 22 88 30 80 32 70z', '#e9d8c6');
/**
 * The comb reaches down to y = 14 and the body starts at 8, so painting the body afterwards hides
 * the comb's base. Wings and beak lie on top of the body.
 */
const hen = [
  clay('M74 60C84 56 86 40 98 34 104 48 104 66 92 80z', '#e9d8c6'),
  line('M40 92V102M34 104 40 100 46 104M60 92V102M54 104 60 100 66 104', '#f2a02c', 4.6),
  clay('M40 14C32 8 34-4 42-4 44-12 56-12 57-4 66-4 68 8 60 14z', comb),
  clay('M50 8C68 8 76 22 78 38 92 50 92 92 50 96 8 92 8 50 22 38 24 22 32 8 50 8z', '#fdf6ec'),
  henWing,
  mirrored(henWing),
  clay('M44 44C36 50 40 62 47 60 50 58 50 50 50 46zM56 44C64 50 60 62 53 60 50 58 50 50 50 46z', comb),
  clay('M38 38Q50 28 62 38 56 50 50 51 44 50 38 38z', '#f9b62f'),
  face(17, 30),
  line('M38 74q5 5 10 0M54 74q5 5 10 0M46 84q5 5 10 0', '#d8c4ae', 3),
].join('');

/**
 * The lower end lies near the origin, so turning by -24 and 24 degrees spreads two wings from one
 * point on the bee's back.
 */
const beeWing = clay(oval(0, -13, 7, 10), '#dff1fa');
const bee = [
  `<g transform="rotate(-24)">${beeWing}</g><g transform="rotate(24)">${beeWing}</g>`,
  clay(oval(0, 0, 15, 11), '#fbc02e', patch('M-5-14H0V14H-5zM5-14H10V14H5z', '#3a2a2a')),
  eye(-10, -1, 2.8),
].join('');
/**
 * The bees are centred on the origin. The second is flipped with `scale(-1 1)` about its own
 * middle, so it stays at 14, 76 and looks right; `mirrored` would reflect about x = 50 instead.
 */
const hive = [
  clay(
    'M50 2C66 2 72 12 74 20 84 24 86 34 85 40 95 46 97 56 95 64 102 72 100 92 90 96H10C0 92-2 72 5 64 3 56 5 46 15 40 14 34 16 24 26 20 28 12 34 2 50 2z',
    '#eeb04a',
    line('M26 20Q50 30 74 20M14 41Q50 54 86 41M4 65Q50 80 96 65', '#a8682a', 4),
    line(
      'M34 12 38 20M50 10V20M64 12 62 20M26 30 28 38M42 32V42M58 32V42M74 30 72 38M16 52 18 60M84 52 82 60',
      '#c98a38',
      3,
    ),
  ),
  clay('M36 96V82C36 66 64 66 64 82V96z', '#4a2430'),
  placed(84, 18, 1.1, bee),
  placed(14, 76, 0.8, `<g transform="scale(-1 1)">${bee}</g>`),
].join('');

const cowEar = clay(
  'M18 26C6 18-8 22-10 32-4 44 10 44 20 38z',
  '#3b3445',
  patch('M12 30Q2 26-4 32 4 38 14 35z', '#f5a9b0'),
);
const cowHorn = clay('M26 16C18 12 16 2 20-8 26-2 32 2 40 8z', '#f3dcb4');
/**
 * Horns and ears precede the head, which hides their roots. The dark patch covers the left eye's
 * place, so a pale disc goes under that eye to keep it visible.
 */
const cow = [
  bar('M74 88Q94 86 92 66', '#f4ece6', 5),
  clay(oval(92, 62, 6, 8), '#3b3445'),
  body('#fbf5f0', '#ffffff', '#3b3445'),
  clay('M26 78Q38 72 38 86 32 96 25 90z', '#3b3445'),
  cowHorn,
  mirrored(cowHorn),
  cowEar,
  mirrored(cowEar),
  clay(
    head,
    '#fffaf3',
    patch('M0 0H38C46 20 44 46 28 56 12 60 0 50 0 40z', '#3b3445'),
    patch('M70 0Q72 16 90 22L100 0z', '#3b3445'),
  ),
  clay(oval(50, 59, 27, 16), '#f8b0b4'),
  disc(31, 38, 8, '#fffaf3'),
  eye(32, 38, 5.4),
  eye(68, 38, 5.4),
  clay(oval(40, 56, 3.4, 4), '#a84a5c'),
  clay(oval(60, 56, 3.4, 4), '#a84a5c'),
  line('M42 67Q50 71 58 67', '#a84a5c', 2.6),
  bar('M34 76Q50 82 66 76', '#d5363a', 4),
  clay('M43 80H57L60 92H40z', '#f9c850'),
].join('');

const fur = '#b8683a';
const tuftedEar = clay(
  'M22 26C14 20 14 8 20 2L18-12 28-4C36 0 42 8 42 18z',
  fur,
  patch('M26 20Q20 12 24 5 31 8 35 15z', '#f2c49a'),
);
/**
 * The two muzzle ovals overlap from x = 47 to 53 in a single path. They run in the same direction,
 * so the overlap stays filled. The nut, centred at x = 50, is painted before the paws so that they
 * seem to hold it.
 */
const squirrel = [
  clay(
    'M66 98C88 104 108 94 110 76 112 62 102 54 104 44 106 36 114 36 120 42 130 24 122-2 100-6 76-10 66 14 74 34 80 50 82 60 76 70 70 78 62 84 66 98z',
    '#c97a44',
    line('M82 92C104 86 98 68 92 54 84 36 88 12 106 12', '#eab07a', 9),
  ),
  body(fur, '#fff1da'),
  tuftedEar,
  mirrored(tuftedEar),
  clay(
    'M50 10C70 10 82 20 84 36 96 44 92 64 74 68 66 71 34 71 26 68 8 64 4 44 16 36 18 20 30 10 50 10z',
    '#c8743f',
    patch(`${oval(36, 60, 17, 13)}${oval(64, 60, 17, 13)}`, '#fff1da'),
    line('M44 10 46 22M56 10 54 22', '#8e4a2a', 4),
  ),
  face(17, 37),
  clay(oval(50, 48, 4.6, 3.6), '#4a2430'),
  line('M42 55Q46 59 50 55 54 59 58 55', '#4a2430', 2.4),
  patch('M46 58H54V64Q50 67 46 64z', '#ffffff'),
  placed(35, 69, 0.3, nut),
  clay(oval(34, 85, 7, 5.5), fur),
  clay(oval(66, 85, 7, 5.5), fur),
].join('');

export const livestock = { cow, hen, hive, squirrel };
