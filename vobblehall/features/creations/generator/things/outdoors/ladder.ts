/*
 * Builds a stepladder from two pairs of leaning rails, with paint or a cat on top, or a plant
 * beneath.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const ladder: Builder = (kit, wish) => {
  const { pi, box, rod, cyl, sph, both, vary } = kit;
  const rail = pi(vxC(wish, 0, vary('#c98d55', '#e84142', '#c9ced6')));
  const rung = pi(vxC(wish, 1, '#f0c070'));
  const stands = vary('paint', 'cat', 'plant');
  both((x) => {
    rod([x(4), 16, 1], [x(4), 10, 23], 0.9, rail);
    rod([x(5), 3, 1], [x(5), 9, 23], 0.7, rail);
  });
  for (let z = 4; z < 22; z += 4) {
    // Follows the front rail, which moves from y 16 to 10 between z 1 and 23: 6 / 22 is about 0.27
    // per step up.
    const y = 16 - (z - 1) * 0.27;
    box(4.4, y - 1, z, 15.6, y + 1, z + 1.2, rung);
  }
  box(4, 7, 23, 16, 12, 24, rung);
  if (stands === 'paint') cyl(12, 9.6, 24, 26, 1.8, pi('#3a9ad0'));
  if (stands === 'cat') {
    sph(10, 9.4, 25, 2, pi('#4a4f5a'), 2, 1.4);
    both((x) => box(x(8), 9, 25.4, x(9), 10, 26, pi(BLACK)));
  }
  if (stands === 'plant') sph(10, 10, 2.4, 2.4, pi('#3dbb5c'));
};
