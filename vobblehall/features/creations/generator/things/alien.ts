/*
 * Builds a big-headed alien from kit shapes, mirrored about x = 10 and facing high y. Suit, limbs
 * and body come first, then the head as a formula, then the face and antennae on top of it. The
 * greeting changes a few spots only: one raised arm or an extra eye. Clothes go on last, fitted to
 * the finished head.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK } from '../tones.ts';
import { wear } from './clothes.ts';

export const alien: Builder = (kit, wish) => {
  const { pi, box, solid, sph, rod, both, stud, front, vary } = kit;
  const skin = pi(vxC(wish, 0, vary('#7ddc4a', '#5fd0c0', '#b48cff')));
  const greets = vary('stands', 'waves', 'three eyes');
  const suit = pi(vxC(wish, 1, '#8a9bb5'));
  const eye = pi(wish.parts.eyes ?? BLACK);
  both((x) => {
    rod([x(8), 10, 5], [x(7), 10, 1.4], 1.3, suit);
    box(x(5.6), 8.6, 0, x(8.6), 13, 1.4, skin);
    const isUp = greets === 'waves' && x(0) > 0;
    rod([x(6.6), 10, 9], [x(3), 11.6, isUp ? 13 : 6], 1, suit);
    sph(x(2.8), 11.8, isUp ? 14 : 5, 1.3, skin);
  });
  sph(10, 10, 7.4, 4, suit, 3.2, 4);
  front(9, 7, 11, 9, pi('#4dfcff', 'neon'));
  solid((x, y, z) => {
    const up = z - 17;
    // Above z 17 the head is a dome, 6.9 wide at z 20; below, it tapers to 2.9 at z 11. Math.max
    // keeps the root real above z 23.
    const wide = up > 0 ? 8 * Math.sqrt(Math.max(0, 1 - (up / 6) ** 2)) : 8 + up * 0.85;
    return z > 10.6 && Math.hypot(x - 10, (y - 10) * 1.3) < wide && skin;
  });
  both((x) => {
    stud(x(4), 15, x(8), 18, eye);
    stud(x(5.4), 14, x(8), 15, eye);
    front(x(4), 17, x(5), 18, pi('#ffffff'));
    rod([x(7), 10, 21], [x(5), 10, 24], 0.6, skin);
    sph(x(5), 10, 24.6, 1.2, pi(wish.parts.antenna ?? '#ffd23f', 'neon'));
  });
  if (greets === 'three eyes') front(9, 18.4, 11, 21, eye);
  front(9, 12, 11, 13, pi('#2f6f3a'));
  wear(kit, wish, { y: 10, top: 22.4, wide: 4.2, neck: 11 });
};
