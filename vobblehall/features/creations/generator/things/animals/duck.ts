/*
 * Builds a duck with foam, a hat or sunglasses, where the foam comes after the clothes because the
 * other looks return early.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { mentions } from '../../words.ts';
import { wear } from '../clothes.ts';

export const duck: Builder = (kit, wish) => {
  const { pi, sph, rod, box, stud, both, vary } = kit;
  const look = vary('foam', 'hat', 'sunglasses');
  // Sunglasses would hide the eyes, so a wish that names an eye colour gets foam instead.
  const extra = wish.parts.eyes && look === 'sunglasses' ? 'foam' : look;
  const colour = vxC(wish, 0, '#ffd23f');
  const [down, wing] = [pi(colour), pi(wish.parts.wings ?? vxC(wish, 1, lighter(colour, 0.3)))];
  const [black, bill] = [pi(BLACK), pi(wish.parts.beak ?? '#ff8a3d')];

  sph(10, 9, 6, 7, down, 9, 6);
  rod([10, 2, 8], [10, 1.5, 12], 2.5, down, 1);
  both((x) => sph(x(3), 8, 7, 2, wing, 5, 3));
  sph(10, 12, 15.5, 5.5, down, 5, 5.5);
  box(7, 16, 14, 13, 20, 16, bill);
  box(8, 16, 13, 12, 19, 14, pi('#e86a1f'));
  if (extra === 'sunglasses') {
    both((x) => box(x(5), 16, 16, x(9), 18, 19, black));
    box(4, 16, 18, 16, 17, 19, black);
    both((x) => box(x(4), 11, 18, x(5), 17, 19, black));
  } else both((x) => stud(x(6), 16, x(8), 19, pi(wish.parts.eyes ?? BLACK)));
  const isDressed = mentions(wish.t, 'hat') || mentions(wish.t, 'crown');
  // The blue hat is skipped when the wish names a hat or crown, because wear puts that on the same
  // head.
  if (extra === 'hat' && !isDressed) {
    const hat = pi('#3a6df0');
    kit.cyl(10, 11, 21, 22, 5, hat);
    kit.cyl(10, 11, 22, 25, 3, hat);
  }
  wear(kit, wish, { y: 11, top: 20, wide: 4, neck: 11 });
  if (extra !== 'foam') return;
  const foam = pi('#ffffff');
  for (let bubble = 0; bubble < 14; bubble++) {
    const angle = (bubble / 14) * 2 * Math.PI;
    // The fourteen bubbles form an oval of 6.5 by 8, and every third one, starting with the first,
    // has size 2.5 instead of 2.
    sph(10 + Math.cos(angle) * 6.5, 9.5 + Math.sin(angle) * 8, 1, bubble % 3 ? 2 : 2.5, foam);
  }
};
