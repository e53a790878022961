/*
 * Builds a banded wooden chest that is closed, open with treasure, or open on a disc of sand. The
 * box, its bands and the front clasp are shared, and the state decides between a domed lid and a
 * pile of gold with the lid tipped back.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const chest: Builder = (kit, wish) => {
  const { pi, box, solid, sph, cyl, both, vary } = kit;
  const found = vary('open', 'closed', 'buried');
  // Wished jewels need to be seen, so they force the open state.
  const state = wish.parts.jewels ? 'open' : found;
  const colour = vxC(wish, 0, '#8b5a2b');
  const wood = pi(colour, timber(wish, colour));
  const bands = pi(vxC(wish, 1, GOLD), 'metal');
  const gold = pi(GOLD, 'gold');
  if (state === 'buried') cyl(10, 10, 0, 2, 10, pi('#ecd9a0'));
  box(1, 5, 0, 19, 17, 9, wood);
  both((x) => box(x(2), 4.6, 0, x(4), 17.4, 9, bands));
  box(1, 4.8, 8, 19, 17.2, 9, bands);
  if (state === 'closed') {
    solid((x, y, z) => {
      if (z < 9 || x < 1 || x > 19 || Math.hypot((y - 11) / 6.2, (z - 9) / 6) > 1) return false;
      // The band test holds for x from 2 to 4 and from 16 to 18, which lines the lid's bands up
      // with those on the box.
      return Math.abs(Math.abs(x - 10) - 7) < 1 ? bands : wood;
    });
  } else {
    box(2, 6, 8, 18, 16, 9, gold);
    // Steps of 5 modulo 13 and 3 modulo 8 scatter the coins the same way on each build: the first
    // three land at x 4, 9 and 14 and y 7.5, 10.5 and 13.5.
    for (let index = 0; index < 14; index++)
      sph(4 + ((index * 5) % 13), 7.5 + ((index * 3) % 8), 9.6, 1.5, gold);
    for (const [x, y, gem] of [
      [6, 13, '#e8334a'],
      [13, 12, '#3a9dff'],
      [10, 9, '#3ddc84'],
    ] as const)
      sph(x, y, 11, 1.4, pi(wish.parts.jewels ?? gem, 'metal'));
    // Keeping the points with far between 0.6 and 1 gives a curved shell behind y 6 rather than a
    // solid lid.
    solid((x, y, z) => {
      if (y > 6 || x < 1 || x > 19 || z < 9) return false;
      const far = Math.hypot((y - 6) / 5, (z - 14.5) / 6);
      return far < 1 && far > 0.6 && (Math.abs(Math.abs(x - 10) - 7) < 1 ? bands : wood);
    });
  }
  box(8.5, 17, 5, 11.5, 18, 9, bands);
};
