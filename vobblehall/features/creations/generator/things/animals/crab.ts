/*
 * Builds a crab on a disc of sand, with legs and shell laid down first, the claws shaped by a
 * formula, and one of three beach finds added before the clothes.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const crab: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, solid, both, front, vary } = kit;
  const colour = vxC(wish, 0, vary('#f0502f', '#ff8a3d', '#3a9ad0'));
  const beach = vary('shell', 'starfish', 'pebbles');
  const [shell, claw] = [pi(colour), pi(vxC(wish, 1, lighter(colour, 0.3)))];
  const leg = pi(wish.parts.legs ?? colour);
  cyl(10, 10, 0, 1, 9.9, pi('#f0dba0'));
  both((x) => {
    for (const y of [2, 6, 10]) {
      rod([x(5.6), y + 1, 5], [x(2), y, 6], 0.9, leg);
      rod([x(2), y, 6], [x(0.8), y, 1.4], 0.8, leg);
    }
    rod([x(5), 12, 6], [x(2.8), 16, 7], 1.2, claw);
  });
  sph(10, 9, 6, 7, shell, 5.2, 4);
  sph(10, 9, 8, 4, pi(lighter(colour, 0.2)), 3, 2.4);
  // The claws, which are open at the top.
  solid((x, y, z) => {
    // The distance from the middle serves both claws with one test, since x 2.8 and x 17.2 both
    // give 7.2.
    const out = Math.abs(x - 10);
    // Scaling z by 0.8 stretches the circle to 3.375 above and below 9.6, while it reaches only
    // 2.7 sideways.
    if (Math.hypot(out - 7.2, (z - 9.6) * 0.8) > 2.7 || Math.abs(y - 16) > 1.4) return false;
    // Above 9.6 the strip within 0.7 of the claw's middle returns false, which leaves the gap
    // between the pincers.
    return (z < 9.6 || Math.abs(out - 7.2) > 0.7) && claw;
  });
  both((x) => {
    rod([x(8), 12, 8], [x(8), 12, 12], 0.6, shell);
    sph(x(8), 12, 13, 1.5, pi('#ffffff'));
    front(x(7.4), 12.4, x(8.6), 13.6, pi(wish.parts.eyes ?? BLACK));
  });
  front(8, 4.6, 12, 5.6, pi('#7a2f2a'));
  if (beach === 'shell') sph(16, 17, 1.6, 1.6, pi('#ffd9e6'));
  if (beach === 'starfish')
    for (const dx of [-1, 0, 1]) sph(10 + dx, 18 - Math.abs(dx), 1.2, 0.9, pi('#ff9f43'));
  if (beach === 'pebbles') for (const x of [5, 13, 15]) sph(x, 18 - x / 12, 1.2, 1, pi('#9aa1ad'));
  wear(kit, wish, { y: 9, top: 9.6, wide: 3 });
};
