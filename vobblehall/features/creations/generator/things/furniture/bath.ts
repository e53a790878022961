/*
 * Builds a filled bathtub on four round feet with a tap, or a toilet when the wish's text mentions
 * one.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const bath: Builder = (kit, wish) => {
  const { pi, box, sph, rod, cyl, solid, both, vary } = kit;
  const swims = vary('duck', 'foam', 'roses');
  const [china, second] = [pi(vxC(wish, 0, '#f7fbff')), pi(vxC(wish, 1, GOLD), 'metal')];
  if (vxHas(wish.t, ['toilet', 'wc']) >= 0) {
    cyl(10, 11, 0, 3, 4, china);
    cyl(10, 11, 3, 8, 5.4, china);
    cyl(10, 12, 8, 9.6, 6.4, pi(wish.parts.seat ?? vxC(wish, 1, '#c9a27a')));
    // Drawn after the seat, so the water replaces its middle and leaves a ring 2.8 wide.
    cyl(10, 12, 7, 9.6, 3.6, pi('#5fb8e8'));
    box(4, 3, 6, 16, 7, 19, china);
    box(3.4, 2.6, 19, 16.6, 7.4, 20.4, second);
    return;
  }
  both((x) => [5, 15].map((y) => sph(x(4.6), y, 1.6, 1.8, second)));
  solid((x, y, z) => {
    // The tub widens from 75 percent at z 2 to its full size at z 10; halfway, at z 6, it is 87.5
    // percent.
    const wide = 0.75 + Math.min(1, (z - 2) / 8) * 0.25;
    const far = Math.hypot((x - 10) / (7.4 * wide), (y - 10) / (9.6 * wide));
    if (z < 2 || z > 12 || far > 1) return false;
    // China makes up the outer fifth and the floor below z 4. The water stops at z 11, one below
    // the rim.
    return far > 0.8 || z < 4 ? china : z < 11 && pi('#7fd4f7');
  });
  rod([10, 2, 10], [10, 2, 17], 0.9, second);
  rod([10, 2, 17], [10, 5.6, 17], 0.9, second);
  const foam = pi('#ffffff');
  // These balls of foam appear with every choice, so 'foam' adds nothing further.
  for (const [x, y, r] of [
    [8, 15, 2],
    [12, 14, 2.4],
    [9, 6, 1.8],
  ] as const)
    sph(x, y, 11, r, foam);
  if (swims === 'duck') {
    sph(10, 10, 12, 2, pi('#ffd23f'), 2.4);
    sph(10, 11.4, 14.4, 1.6, pi('#ffd23f'));
    box(9.4, 12.8, 14, 10.6, 14, 15, pi('#ff8a3d'));
  }
  if (swims === 'roses') for (const y of [8, 11]) sph(10, y, 11.6, 1.3, pi('#e8334a'));
};
