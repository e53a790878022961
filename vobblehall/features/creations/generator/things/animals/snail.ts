/*
 * Builds a snail whose shell is computed point by point, with the spiral added as a colour and not
 * as a shape.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const snail: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, solid, both, front, vary } = kit;
  const body = pi(vxC(wish, 0, vary('#f0c98a', '#b8d86a', '#e8a0b0')));
  const crawls = vary('grass', 'leaf', 'stone');
  const colour = vxC(wish, 1, vary('#c0622f', '#8a5cf6', '#3a9ad0'));
  const [shell, groove] = [pi(colour), pi(darker(colour, 0.4))];
  cyl(10, 10, 0, 1, 9.9, pi({ grass: '#6cc551', leaf: '#2f9e4f', stone: '#a9adb5' }[crawls]));
  rod([10, 2, 2], [10, 15, 2.6], 2, body, 2.8);
  rod([10, 15, 3], [10, 15.6, 8], 2.8, body, 3.2);
  // The shell, with a spiral on both sides.
  solid((x, y, z) => {
    const [dy, dz] = [y - 7.6, z - 11];
    const far = Math.hypot(dy, dz);
    const out = Math.abs(x - 10);
    // The half thickness falls from 5.4 in the middle to 3 at the edge, which rounds the shell.
    if (far > 7.6 || out > 5.4 - (far / 7.6) ** 2 * 2.4) return false;
    // One full circle shifts the pattern by 3.4, exactly one groove spacing, so the spiral closes
    // without a seam. Adding 10 keeps the remainder from going negative. At angle 0, a distance of
    // 4 gives 14 % 3.4 = 0.4, a groove, and a distance of 3 gives 2.8, plain shell.
    const turn = (far - (Math.atan2(dz, dy) / Math.PI) * 1.7 + 10) % 3.4;
    return out > 2 && turn < 1.1 ? groove : shell;
  });
  both((x) => {
    rod([x(8.4), 16, 10], [x(7), 17, 14], 0.7, body);
    sph(x(7), 17, 15, 1.5, pi('#ffffff'));
    front(x(6.4), 14.6, x(7.6), 15.6, pi(wish.parts.eyes ?? BLACK));
  });
  front(9, 6.4, 11, 7.4, pi('#a0522d'));
  wear(kit, wish, { y: 14.8, top: 11, wide: 2.8 });
};
