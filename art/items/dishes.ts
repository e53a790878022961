/*
 * Composes ten meals as SVG strings, painted from back to front. Dishes on a plate start with
 * `plate`, while those in a bowl end with `bowl`, so that its front hides the lower edge of the
 * food. Whole drawings from the crops and fish modules are shrunk into place with `placed`, which
 * scales first and then moves. The keys of the exported object become item codes when the groups
 * are merged.
 */
import { bar, clay, disc, line, oval, patch, placed, turned } from './clay.ts';
import { melon, pumpkin, strawberry, tomato } from './crops.ts';
import { lobster } from './fish.ts';

const green = '#6cbc4b';

/** A plate. Draw the food over it. */
function plate(colour: string) {
  // The faint dark oval is the hollow of the plate. It sits 3 higher than the rim's centre, so the
  // front rim looks wider.
  return clay(oval(50, 74, 48, 21), colour, patch(oval(50, 71, 35, 13), '#3b0f35', 0.14));
}

/**
 * Draws only the front, from y = 50 down, so it must come after the food. The band is wider than
 * the bowl and gets its curved ends from the clipping.
 */
function bowl(colour: string, band: string) {
  return clay('M3 50H97C97 74 82 92 66 95H34C18 92 3 74 3 50z', colour, patch('M0 58H100V65H0z', band));
}

/**
 * Drawn around the origin, unlike the 100 × 100 pictures, so `placed` takes the slice's centre:
 * `placed(66, 79, 0.86, lemon)` centres it on 66, 79 with a radius of about 11.
 */
const lemon = clay(
  oval(0, 0, 13),
  '#f9d648',
  disc(0, 0, 9.5, '#fff3a8'),
  line('M-8 0H8M0-8V8M-6-6 6 6M6-6-6 6', '#f9d648', 1.8),
);

const steam = bar('M38 24Q31 18 38 12T38 0M60 24Q53 18 60 12T60 0', '#fff1e0', 4);

/**
 * The tail comes before the fish so that the body covers the joint. The grill lines are patterns
 * of the body and stop at its outline, while the mast and flag come last and stand in front of the
 * fish.
 */
const captainfeast = [
  plate('#e9c46a'),
  clay('M10 66Q18 52 30 60 38 48 50 58 62 48 70 60 84 52 90 66 70 78 50 78 28 78 10 66z', green),
  clay('M82 54 98 40Q94 54 98 70z', '#d87c3a'),
  clay(
    'M12 58C20 40 40 34 58 38 74 42 80 50 86 54 78 64 64 74 46 74 28 74 16 68 12 58z',
    '#f0994c',
    line('M38 34q7 18 0 40M50 34q7 18 0 40M62 36q6 16 0 36', '#a8502a', 3.4),
  ),
  disc(26, 53, 3.6, '#3a1a20'),
  placed(66, 79, 0.86, lemon),
  clay('M14 76Q16 66 26 70 34 64 40 74 38 84 28 82 18 86 14 76z', '#4f9e3a'),
  line('M50 40V2', '#7a4a2a', 5),
  clay('M52 2H88L80 13 88 24H52z', '#d5363a', line('M66 7V19M61 15Q66 22 71 15M63 10H69', '#fff4e3', 2.6)),
].join('');

/**
 * The back shell, filling and front shell are stacked in that order. The front shell rises to y =
 * 38 and hides the lower ends of the fish strips, which makes the filling look tucked in.
 */
const fishtacos = [
  clay('M10 62C10 26 34 12 56 12 78 14 92 34 92 60z', '#e2a23a'),
  clay('M12 50Q10 34 24 34 26 20 40 22 50 10 62 20 78 18 78 32 92 36 88 52z', green),
  clay(
    'M20 46 34 24 46 30 34 52zM44 44 56 18 68 24 58 48zM66 46 76 28 86 36 80 52z',
    '#f6c79a',
    line('M26 44 36 30M50 42 58 26M70 46 78 34', '#fff3e0', 3),
  ),
  disc(40, 40, 5, '#ea4638'),
  disc(66, 36, 5, '#ea4638'),
  clay(
    'M2 84C2 52 26 38 48 38 72 38 96 52 98 84 70 90 30 90 2 84z',
    '#f7c453',
    [
      [22, 70],
      [36, 58],
      [52, 66],
      [66, 56],
      [80, 72],
      [40, 78],
    ]
      .map(([x = 0, y = 0]) => disc(x, y, 2.6, '#d8942c'))
      .join(''),
  ),
].join('');

const grillsalmon = [
  plate('#f4ece4'),
  clay('M6 62Q8 46 24 50 30 38 42 48L46 70Q24 78 6 62z', green),
  clay(
    'M18 62C16 44 34 30 58 28 80 26 94 36 92 50 90 66 70 74 48 76 30 78 20 74 18 62z',
    '#f58a66',
    line('M26 74Q56 66 94 40', '#ffd3bd', 5),
    line('M34 34 50 74M50 28 68 72M66 26 84 62', '#8e3a2c', 4.4),
  ),
  placed(26, 76, 1, lemon),
].join('');

/**
 * At a scale of 0.74 the lobster's box is 74 wide, so an offset of 13 leaves 13 on either side and
 * centres it over the plate.
 */
const lobsterfeast = [
  plate('#cfd9e2'),
  clay('M4 70Q6 52 24 58 28 44 44 54H56Q72 44 76 58 94 52 96 70 74 84 50 84 26 84 4 70z', green),
  placed(13, 0, 0.74, lobster),
  placed(16, 76, 0.86, lemon),
  placed(84, 76, 0.86, lemon),
].join('');

/**
 * The melon slice comes first and the glass last: the scoops hide the foot of the slice, and the
 * glass covers the scoops from y = 46 down.
 */
const melonsorbet = [
  placed(50, -4, 0.46, melon),
  clay(oval(33, 36, 19), '#ff8f8f', patch('M16 44q6 8 12 0t12 0 12 0V60H10z', '#ffb3ab')),
  clay(oval(64, 38, 19), '#a9dc74', patch('M44 46q6 8 12 0t12 0 12 0 6 0V64H40z', '#c8ee9c')),
  clay(oval(48, 26, 18), '#ffd36e', disc(42, 24, 2, '#f2a53a'), disc(53, 30, 2, '#f2a53a')),
  clay(
    'M10 46H90C88 66 72 74 56 76V88H72Q78 90 78 96H22Q22 90 28 88H44V76C28 74 12 66 10 46z',
    '#8fd0e8',
    line('M20 54Q26 66 40 70', '#ffffff', 4, 0.8),
  ),
].join('');

/**
 * The side of the slice also fills the area of its top, so the lighter top has to be painted
 * second. The filling stripe is clipped to the side and leaves crust showing below it.
 */
const pumpkinpie = [
  clay('M2 56 82 22 98 44V66L6 82z', '#c9803a', patch('M0 56 100 42V58L4 74z', '#ee8f36')),
  clay('M2 56 82 22Q94 28 98 44z', '#f6a044'),
  clay('M80 20Q96 26 100 46L92 50Q88 34 76 26z', '#d99a55'),
  clay('M36 38C30 28 42 22 46 24 44 12 58 10 58 20 70 18 72 32 64 36 56 44 40 44 36 38z', '#fff6ea'),
  placed(84, 54, 0.34, pumpkin),
].join('');

/**
 * The tomatoes end at about y = 56 and 52 (95 × 0.32 plus the offset), below the bowl's edge at
 * 50, so the bowl drawn last hides their undersides.
 */
const salad = [
  clay('M6 52Q2 34 20 34 20 16 38 22 50 6 64 20 82 14 82 34 98 36 94 54z', green),
  clay('M20 52Q20 36 34 38 44 24 56 36 70 34 70 52z', '#a9dc74', line('M44 50V40M56 50 62 42', '#e9f9c8', 3)),
  placed(8, 26, 0.32, tomato),
  placed(60, 22, 0.32, tomato),
  clay(oval(50, 40, 11, 9), '#d9f0a8', disc(50, 40, 5.5, '#a9d873')),
  bowl('#e9b16c', '#c47f3d'),
].join('');

/**
 * The layers of cream and fruit are stripes clipped to the side. The icing then runs over the edge
 * between top and side, and the strawberry stands on it.
 */
const strawcake = [
  clay(
    'M2 50 78 26 98 46V78L6 92z',
    '#ffe3b8',
    patch('M0 62 100 52V60L2 72z', '#f0566a'),
    patch('M0 50 100 40V50L0 61z', '#fff6ea'),
  ),
  clay('M2 50 78 26Q92 32 98 46z', '#fff6ea'),
  clay('M6 50Q10 62 18 52 22 64 32 51 38 62 46 50 52 60 62 48 68 58 76 47 84 56 98 46L78 26z', '#ffb3c0'),
  placed(34, -8, 0.5, strawberry),
].join('');

const rice = 'M6 62C4 50 14 44 28 44H72C86 44 96 50 94 62 94 74 84 78 70 78H30C16 78 8 74 6 62z';
const nigiri = [
  clay(
    rice,
    '#fffaf0',
    disc(20, 68, 2, '#e6dcd0'),
    disc(36, 71, 2, '#e6dcd0'),
    disc(66, 70, 2, '#e6dcd0'),
    disc(82, 66, 2, '#e6dcd0'),
  ),
  clay(
    'M2 54C2 36 22 26 50 26 80 26 98 36 98 54 84 62 70 54 50 54 30 54 16 62 2 54z',
    '#fb8a5a',
    line('M22 30Q16 42 20 56M38 26Q32 38 36 54M56 26Q50 38 54 54M74 28Q68 40 72 56', '#ffd9c2', 3.6),
  ),
].join('');
/**
 * The wall is as wide at y = 30 as the oval on top, from x = 2 to 98. Change both together, or the
 * rice no longer meets the seaweed.
 */
const maki = [
  clay('M2 30V64C2 82 98 82 98 64V30z', '#24523f'),
  clay(
    oval(50, 30, 48, 22),
    '#fffaf0',
    `<ellipse cx="50" cy="30" rx="20" ry="9" fill="#f2694a"/><ellipse cx="56" cy="31" rx="9" ry="5" fill="#8fca55"/>`,
  ),
].join('');
/**
 * At 0.56 the left roll ends near x = 51 and the right one starts near 49, so they just touch in
 * front of the nigiri.
 */
const sushi = [
  placed(20, -12, 0.8, turned(-8, nigiri)),
  placed(-4, 44, 0.56, maki),
  placed(48, 50, 0.56, maki),
].join('');

const vegsoup = [
  steam,
  clay(oval(50, 46, 47, 17), '#f08a36', patch(oval(50, 50, 42, 14), '#ffae55')),
  clay(oval(30, 46, 9, 6), '#f5652c'),
  clay(oval(66, 44, 9, 6), '#f5652c'),
  clay('M42 42Q48 32 56 38 60 46 50 50z', green),
  clay('M74 52Q78 44 84 48 84 55 77 56z', green),
  disc(22, 54, 3, '#f9e27a'),
  disc(60, 54, 3, '#f9e27a'),
  bowl('#d5484a', '#ffe9c8'),
].join('');

export const dishes = {
  captainfeast,
  fishtacos,
  grillsalmon,
  lobsterfeast,
  melonsorbet,
  pumpkinpie,
  salad,
  strawcake,
  sushi,
  vegsoup,
};
