/*
 * Builds a suitcase when the wish names one and a backpack otherwise, then adds stickers, a bottle
 * or a tag to either.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK, darker } from '../tones.ts';
import { vxHas } from '../words.ts';

export const bag: Builder = (kit, wish) => {
  const { pi, box, rod, sph, cyl, both, vary } = kit;
  const with_ = vary('stickers', 'bottle', 'tag');
  const isCase = vxHas(wish.t, ['suitcase', 'koffer', 'trolley']) >= 0;
  const colour = vxC(wish, 0, vary('#e84142', '#3a8fd0', '#ffb020'));
  const [cloth, second] = [pi(colour), pi(vxC(wish, 1, darker(colour, 0.35)))];
  const metal = pi('#c9ced6', 'metal');
  if (isCase) {
    // The four wheels fill heights 0 to 2, which is why the case starts at 2.
    both((x) => [7, 13].map((y) => cyl(x(5), y, 0, 2, 1.2, pi(BLACK))));
    box(3, 6, 2, 17, 14, 19, cloth);
    for (const x of [5, 9, 13]) box(x, 14, 3, x + 2, 14.8, 18, second);
    both((x) => box(x(7), 9, 19, x(8), 10, 24, metal));
    box(7, 9, 23, 13, 10, 24.4, pi(BLACK));
  } else {
    sph(10, 10, 9, 7.4, cloth, 4.6, 9);
    box(3, 6, 0, 17, 14, 12, cloth);
    box(5, 13, 2, 15, 16, 8, second);
    box(5, 14, 11, 15, 14.8, 12, metal);
    both((x) => rod([x(6), 6, 15], [x(4.4), 4.6, 3], 1.1, second));
    // Four rods close a loop between x 8 and 12, from height 18 to 20.4, as the handle.
    rod([8, 9, 18], [12, 9, 18], 0.8, second);
    rod([8, 9, 18], [8, 9, 20.4], 0.8, second);
    rod([12, 9, 18], [12, 9, 20.4], 0.8, second);
    rod([8, 9, 20.4], [12, 9, 20.4], 0.8, second);
  }
  if (with_ === 'stickers')
    for (const [x, z, tone] of [
      [6, 5, '#ffd23f'],
      [11, 4, '#3ddc84'],
    ] as const)
      box(x, 15, z, x + 2.4, 16.4, z + 2.4, pi(tone));
  // Both kinds of bag have a box that ends at x 17, so the bottle and the tag start there.
  if (with_ === 'bottle') box(17, 9, 1, 19, 11, 9, pi('#5fb8e8'));
  if (with_ === 'tag') box(17, 10, 9, 18, 12, 13, pi('#f4f4f2'));
};
