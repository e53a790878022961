/*
 * Builds a table with splayed legs and lays it with flowers, fruit or tea. Everything laid on it
 * starts at z 12, the upper face of the top, and shares one china paint for vase, bowl or pot.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';

export const table: Builder = (kit, wish) => {
  const { pi, box, rod, cyl, sph, both, vary } = kit;
  const laid = vary('flowers', 'tea', 'fruit');
  const colour = vxC(wish, 0, vary('#a8713f', '#6b4426', '#f4f4f2'));
  const [top, legs] = [
    pi(colour, timber(wish, colour)),
    pi(wish.parts.legs ?? darker(colour, 0.18), timber(wish, colour)),
  ];
  const china = pi(wish.parts.vase ?? wish.acc ?? vxC(wish, 1, '#3a6df0'));
  // Feet move outward from y 4 to 3 and from 16 to 17, and x does the same, so the legs lean.
  both((x) => [4, 16].map((y) => rod([x(3), y, 9], [x(2), y < 9 ? 3 : 17, 1], 1, legs)));
  box(0, 2, 10, 20, 18, 12, top);
  box(2, 4, 9, 18, 16, 10, legs);
  if (laid === 'flowers') {
    kit.cone(10, 10, 12, 4, 2, china, 1.2);
    // One wished flower colour replaces the whole list. The modulo wraps the list, so with three
    // default colours the fourth flower repeats the first.
    const petals = wish.parts.flowers ? [wish.parts.flowers] : ['#ff5fa2', '#ffd23f', '#e84142'];
    for (const [index, [x, y]] of (
      [
        [8, 10],
        [12, 9],
        [10, 12.5],
        [10, 8],
      ] as const
    ).entries()) {
      // All stems start from one point inside the vase and fan out to their flowers.
      rod([10, 10, 15], [x, y, 17], 0.6, pi('#2f9e4f'));
      sph(x, y, 18.5 + (index % 2), 1.6, pi(petals[index % petals.length] as string));
    }
  } else if (laid === 'fruit') {
    cyl(10, 10, 12, 13, 3, china);
    cyl(10, 10, 13, 14, 4, china);
    // The yellow piece sits at 16 instead of 14.5 and so rests on top of the others.
    for (const [x, y, colour] of [
      [8.5, 9, '#e84142'],
      [11.5, 9, '#ff8a3d'],
      [10, 12, '#7ac74f'],
      [10, 10, '#ffd23f'],
    ] as const)
      sph(x, y, colour === '#ffd23f' ? 16 : 14.5, 1.6, pi(colour));
  } else {
    cyl(10, 9, 12, 15, 2, china);
    sph(10, 9, 15.5, 1, china);
    rod([12, 9, 13], [14, 9, 15], 0.7, china);
  }
  for (const [x, y] of [
    [4, 6],
    [16, 6],
    [4, 14],
    [16, 14],
  ] as const) {
    if (laid === 'tea') cyl(x, y, 12, 14, 1, pi('#f4f4f2'));
  }
};
