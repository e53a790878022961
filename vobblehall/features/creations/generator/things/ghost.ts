/*
 * Builds a ghost from one solid sheet with a scalloped hem, then adds arms, eyes, cheeks, a mouth
 * and whatever the wish has it wear.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK } from '../tones.ts';
import { wear } from './clothes.ts';

export const ghost: Builder = (kit, wish) => {
  const { pi, solid, sph, rod, both, stud, front, vary } = kit;
  const sheet = pi(vxC(wish, 0, vary('#fbfcff', '#e6f2ff', '#f3e9ff')));
  const mood = vary('haunts', 'pumpkin', 'waves');
  const mouth = pi(vxC(wish, 1, '#ff7fa8'));
  solid((x, y, z) => {
    const [dx, dy] = [x - 10, y - 10];
    const turn = Math.atan2(dy, dx);
    // The hem moves between 0 and 3.2 in six scallops around the axis.
    const hem = 1.6 + Math.cos(turn * 6) * 1.6;
    // A dome above z 15 that closes at 23, over a skirt widening to 8.5 at z 0.
    const wide = z > 15 ? 7 * Math.sqrt(Math.max(0, 1 - ((z - 15) / 8) ** 2)) : 7 + (15 - z) * 0.1;
    return z > hem && Math.hypot(dx, dy) < wide && sheet;
  });
  both((x) => {
    // Only a side where x(0) is not zero can raise its hand to 18.
    const hand = mood === 'waves' && x(0) ? 18 : 10;
    rod([x(4), 11, 12], [x(1.6), 14, hand], 1.9, sheet, 1.5);
    stud(x(6), 14, x(8.4), 18, pi(wish.parts.eyes ?? BLACK));
    front(x(4.4), 12, x(6), 13, mouth);
  });
  front(8.6, 10.4, 11.4, 13, mouth);
  if (mood === 'pumpkin') {
    sph(10, 17.4, 4.4, 2.8, pi('#ff8a1f'), 2.4, 2.4);
    rod([10, 17.4, 6.4], [10, 17.4, 7.6], 0.6, pi('#2f7a45'));
  }
  wear(kit, wish, { y: 10, top: 22, wide: 4.4 });
};
