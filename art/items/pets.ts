/*
 * Draws eight pets as SVG strings, with parts listed from back to front. Except for the parrot,
 * they combine a shared sitting body with their own ears, colours and markings. `head` is an
 * outline string handed to `clay`, while `body`, `face` and `snout` return finished markup. Left
 * ears, horns and wings are drawn once and reflected, so their inner edges must suit both sides of
 * x = 50.
 */
import { bar, clay, disc, eye, line, mirrored, oval, patch } from './clay.ts';
import { body, face, head, snout } from './sitting.ts';

const catEar = clay('M15 38 12 2 42 16z', '#8f93ad', patch('M20 26 18 11 31 17z', '#f5a9b0'));
/**
 * The ears come before the head so that it covers their bases. Stripes and whiskers are patterns
 * of the head and cannot stick out beyond it.
 */
const cat = [
  bar('M74 88Q96 88 92 66 90 58 96 54', '#8f93ad', 8),
  body('#8f93ad', '#f2f0f4'),
  catEar,
  mirrored(catEar),
  clay(
    head,
    '#9ca0ba',
    patch('M50 46C64 46 72 56 68 74H32C28 56 36 46 50 46z', '#f6f4f8'),
    line('M50 10V22M40 10 42 20M60 10 58 20M10 42H20M90 42H80M12 50 21 49M88 50 79 49', '#6a6d8c', 3.6),
  ),
  face(17, 41),
  snout(49, '#d9606c'),
].join('');

/**
 * Starts on the head and hangs down outside it, so the dog paints its ears after the head, unlike
 * the cat.
 */
const dogEar = clay('M22 16C6 14 0 30 4 50 8 62 20 60 24 50 28 38 30 24 22 16z', '#9a5a2c');
const dog = [
  bar('M74 88Q92 84 92 68', '#d99a52', 8),
  body('#e0a45c', '#fff1da'),
  clay(
    head,
    '#e8b06a',
    patch('M50 8C56 20 56 34 62 44 76 52 72 74 50 74 28 74 24 52 38 44 44 34 44 20 50 8z', '#fff1da'),
  ),
  dogEar,
  mirrored(dogEar),
  face(18, 38),
  clay(oval(50, 46, 6.5, 4.6), '#4a2430'),
  line('M41 56Q46 60 50 55 54 60 59 56', '#4a2430', 2.6),
  clay('M46 59H54V64A4 4 0 0 1 46 64z', '#f26a72'),
  bar('M32 71Q50 78 68 71', '#d5363a', 4),
  disc(50, 77, 4.4, '#f9c850'),
].join('');

/**
 * Both patches are clipped to the ear, so the dark tip follows its edges exactly.
 */
const foxEar = clay(
  'M14 36 8 0 42 16z',
  '#e8702a',
  patch('M8 0 20 6 12 16z', '#4a2430'),
  patch('M20 28 18 14 31 20z', '#ffd9b8'),
);
/**
 * Uses its own pointed head outline instead of the shared one. The pale patch runs from x = 0 to
 * 100 and down to y = 80, and the clipping shapes it into cheeks and chin.
 */
const fox = [
  clay(
    'M72 96C96 96 104 76 94 54 84 60 70 72 72 96z',
    '#ee7a30',
    patch('M80 62 94 50 104 66 96 72 90 66 84 72z', '#fff3e2'),
  ),
  body('#ee7a30', '#fff3e2', '#4a2430'),
  foxEar,
  mirrored(foxEar),
  clay(
    'M50 12C72 12 86 22 94 48 80 62 66 72 50 72 34 72 20 62 6 48 14 22 28 12 50 12z',
    '#f5853a',
    patch('M0 46C20 42 36 48 50 62 64 48 80 42 100 46V80H0z', '#fff3e2'),
  ),
  face(18, 40, '#ffb08a'),
  clay(oval(50, 60, 5.6, 4.2), '#4a2430'),
].join('');

const black = '#3b3445';
/**
 * Builds its eyes by hand instead of calling `face`, because they need dark patches below them.
 * The patches mirror each other, so a change to one needs x turned into 100 - x and the angle
 * negated in the other. The eye is 3.8 wide in radius and about 1.1 off the centre of a white disc
 * of 5, so a white rim remains all round.
 */
const panda = [
  clay(oval(20, 18, 13), black),
  clay(oval(80, 18, 13), black),
  body('#f8f4ee', '#f8f4ee', black),
  clay('M28 64Q16 70 20 84 30 86 36 72zM72 64Q84 70 80 84 70 86 64 72z', black),
  clay(head, '#fffaf3'),
  `<ellipse cx="33" cy="42" rx="10" ry="12" fill="${black}" transform="rotate(28 33 42)"/><ellipse cx="67" cy="42" rx="10" ry="12" fill="${black}" transform="rotate(-28 67 42)"/>`,
  disc(34, 41, 5, '#ffffff'),
  disc(66, 41, 5, '#ffffff'),
  eye(35, 41.5, 3.8),
  eye(65, 41.5, 3.8),
  disc(22, 56, 4.6, '#ff8f8a', 0.5),
  disc(78, 56, 4.6, '#ff8f8a', 0.5),
  snout(50, black),
].join('');

/**
 * The tip reaches y = -20, well above the 100 × 100 box, so whatever frames the rabbit needs room
 * at the top.
 */
const rabbitEar = clay(
  'M36 22C22 16 16-8 24-20 36-20 46-2 44 20z',
  '#f4ece6',
  patch('M34 14C26 8 24-6 27-12 34-10 39 2 38 14z', '#f7a8b4'),
);
/**
 * The tail comes first and is half hidden by the body. The teeth are one white patch, split by the
 * thin line painted after it.
 */
const rabbit = [
  clay(oval(80, 86, 9), '#ffffff'),
  body('#f4ece6', '#ffffff'),
  rabbitEar,
  mirrored(rabbitEar),
  clay(head, '#fbf5f0'),
  face(18, 40),
  snout(47, '#e06a7c'),
  patch('M46.5 59H53.500V65H46.500z', '#ffffff'),
  line('M50 59V65', '#c9b8b8', 1.4),
].join('');

const wing = clay(
  'M30 60C12 56 6 74 10 90 22 94 32 84 36 72z',
  '#2f7fd0',
  patch('M0 80Q20 82 34 74V100H0z', '#f7c23c'),
);
/**
 * Has its own body and head. The wings lie over the body, the crest goes behind the head, and the
 * beak follows the eyes so that it covers the inner edges of their pale surrounds.
 */
const parrot = [
  clay('M42 88 36 104H64L58 88z', '#2f7fd0'),
  clay(
    'M50 40C74 40 80 60 76 78 72 92 62 96 50 96 38 96 28 92 24 78 20 60 26 40 50 40z',
    '#e5403c',
    patch(oval(50, 82, 13, 16), '#ffb24a'),
  ),
  wing,
  mirrored(wing),
  clay('M40 14C36 2 46-6 52-8 50-2 56-4 62-4 58 0 60 6 60 14z', '#f7c23c'),
  clay(
    'M50 6C72 6 84 20 84 38 84 56 70 66 50 66 30 66 16 56 16 38 16 20 28 6 50 6z',
    '#ee4a42',
    patch(oval(32, 38, 14, 16), '#fff6ea'),
    patch(oval(68, 38, 14, 16), '#fff6ea'),
  ),
  eye(33, 36, 5.4),
  eye(67, 36, 5.4),
  clay('M38 40C38 30 62 30 62 40 62 52 56 60 50 66 44 60 38 52 38 40z', '#f9b62f'),
  line('M42 48Q50 52 58 48', '#a8641c', 2.4),
  line('M42 98V104M48 98V104M54 98V104M60 98V104', '#8a5a2a', 3),
].join('');

const horseEar = clay('M22 26 18 2 38 14z', '#f7f1fa', patch('M24 18 22 9 31 14z', '#f7a8c4'));
/**
 * The mane is painted after the head and ears but before the face, so hair never covers the eyes.
 * The horn stands on the forelock, with stripes clipped to it, and rises to y = -22.
 */
const unicorn = [
  clay('M74 92C94 96 104 78 94 62 92 72 84 68 78 76z', '#c58af0'),
  clay('M76 84C90 84 96 70 90 58 86 66 78 64 72 74z', '#7cc8f4'),
  body('#f7f1fa', '#ffffff', '#e8b2e6'),
  horseEar,
  mirrored(horseEar),
  clay(head, '#fdf9ff', patch(oval(50, 66, 27, 17), '#fbd9ea')),
  clay('M50 26C34 30 18 24 14 48 4 44 4 26 14 18 24 6 40 4 50 12z', '#f58ac0'),
  clay('M50 26C58 32 76 28 84 46 96 40 92 20 80 12 70 4 58 6 50 12z', '#8fd4f7'),
  clay('M40 14C42 28 48 32 50 34 52 32 58 28 60 14z', '#c99af5'),
  clay('M50-22 59 16H41z', '#f9c850', line('M40 6 60-2M42-4 58-12M38 16 62 8', '#c98a1c', 2.6)),
  face(18, 44, '#ff8fc0'),
  disc(44, 61, 1.8, '#b86a94'),
  disc(56, 61, 1.8, '#b86a94'),
  line('M45 65Q50 69 55 65', '#b86a94', 2.2),
].join('');

const dragonWing = clay(
  'M28 66C10 44-4 50-8 60 0 62 2 66 0 74 8 72 12 76 12 84 20 78 28 80 32 78z',
  '#f2913c',
);
const dragonHorn = clay('M24 20C16 12 18 0 24-6 28 2 36 6 40 12z', '#ffe3a8');
/**
 * The wings come before the body, which hides their roots, whereas the parrot's lie on top. The
 * orange tip is painted over the end of the tail. Both fangs share one path, and their x values
 * add up to 100 in pairs, such as 40 and 60, which keeps them symmetrical.
 */
const dragon = [
  bar('M72 92Q94 94 94 76', '#3fae6c', 8),
  clay('M94 84 86 70 94 60 102 70z', '#f2913c'),
  dragonWing,
  mirrored(dragonWing),
  body('#3fae6c', '#ffe9a8'),
  line('M40 78H60M38 86H62', '#e8c46a', 2.4),
  dragonHorn,
  mirrored(dragonHorn),
  clay('M42 14 50-6 58 14z', '#f2913c'),
  clay(head, '#4fc07c', patch(oval(50, 62, 26, 16), '#a8e6a4')),
  face(18, 38, '#ffb24a'),
  disc(43, 54, 2.2, '#1f6a44'),
  disc(57, 54, 2.2, '#1f6a44'),
  line('M36 61Q50 69 64 61', '#1f6a44', 2.6),
  patch('M40 63 43 68 46 64.500zM60 63 57 68 54 64.500z', '#ffffff'),
].join('');

export const pets = { cat, dog, dragon, fox, panda, parrot, rabbit, unicorn };
