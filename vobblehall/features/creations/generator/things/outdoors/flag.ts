/*
 * Builds a waving flag on a pole. A third colour in the wish always gives three bands, whatever
 * pattern vary chose.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const flag: Builder = (kit, wish) => {
  const { pi, solid, cyl, sph, vary } = kit;
  const first = vxC(wish, 0, vary('#e84142', '#3a6df0', '#3dbb5c'));
  const pattern = vary('stripes', 'cross', 'halves');
  const [cloth, other] = [pi(first), pi(wish.parts.star ?? vxC(wish, 1, '#fbfaf6'))];
  const third = wish.cols[2] ? pi(wish.cols[2]) : cloth;
  cyl(4, 10, 0, 1.4, 4, pi('#a9adb5', 'stone'));
  cyl(4, 10, 1, 25, 0.8, pi('#e3c08a'));
  sph(4, 10, 25, 1.2, pi(GOLD, 'gold'));
  solid((x, y, z) => {
    const along = x - 4.6;
    // The wave is 0 at the pole, so the cloth stays attached, and reaches its full 1.8 from 6
    // onwards.
    const wave = Math.sin(along * 0.55) * Math.min(1.8, along * 0.3);
    const high = z - 18 - wave * 0.4;
    if (along < 0 || x > 19.6 || Math.abs(y - 10 - wave) > 1 || Math.abs(high) > 5.4) return false;
    if (pattern === 'cross' && !wish.cols[2])
      return Math.abs(high) < 1.2 || Math.abs(along - 5) < 1.2 ? other : cloth;
    if (pattern === 'halves' && !wish.cols[2]) return high > 0 ? cloth : other;
    // Three bands of 3.6 each; without a third colour the lowest repeats the first.
    return high > 1.8 ? cloth : high > -1.8 ? other : third;
  });
};
