/*
 * Builds a crocodile with an open mouth on a disc of water or grass. The lower jaw is a flat box
 * and the upper one a rod that rises towards the snout. The variant changes only the ground and
 * whether a bird sits on the back.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const crocodile: Builder = (kit, wish) => {
  const { pi, box, sph, rod, cyl, both, front, vary } = kit;
  const lies = vary('river', 'meadow', 'bird');
  const colour = vxC(wish, 0, vary('#4fa04a', '#7a8f3a', '#2f8f6a'));
  const [skin, scale] = [pi(colour), pi(vxC(wish, 1, darker(colour, 0.35)))];
  const [tail, leg] = [pi(wish.parts.tail ?? colour), pi(wish.parts.legs ?? colour)];
  cyl(10, 10, 0, 1, 9.9, pi(lies === 'river' ? '#4fb8e8' : '#8fd46a'));
  // Both tail rods share the point 13, 1.4, 3.4 and the thickness 1.4 there, so the tail bends
  // without a step.
  rod([10, 5, 4], [13, 1.4, 3.4], 2.4, tail, 1.4);
  rod([13, 1.4, 3.4], [17.4, 2.4, 3], 1.4, tail, 0.8);
  sph(10, 7.4, 5, 4.6, skin, 5, 3.6);
  both((x) => {
    for (const y of [5, 10]) {
      rod([x(6), y, 4], [x(3.6), y + 0.6, 1.6], 1.4, leg);
      box(x(2), y - 0.6, 1, x(5), y + 2.6, 2, leg);
    }
  });
  // The jaws, which are as long as the rest.
  box(7, 11, 3, 13, 19.4, 5, skin);
  both((x) => [12.6, 14.6, 16.6, 18.4].map((y) => box(x(7), y, 5, x(8), y + 1, 6, pi('#ffffff'))));
  for (const x of [8.5, 10.5]) box(x, 18.4, 5, x + 1, 19.4, 6, pi('#ffffff'));
  box(8, 11, 5, 12, 18, 5.6, pi('#e8607a'));
  rod([10, 11, 7.4], [10, 18, 9.4], 2, skin, 1.8);
  box(7, 11, 6.4, 13, 14, 9, skin);
  both((x) => {
    sph(x(7.8), 12, 10, 1.7, skin);
    front(x(7), 10, x(8.6), 11.6, pi(wish.parts.eyes ?? '#ffd23f'));
    // The pupil is as high as the eye but half as wide, 0.8 against 1.6, and is laid on after it.
    front(x(7.6), 10, x(8.4), 11.6, pi(wish.parts.eyes ?? BLACK));
    box(x(8.6), 18.8, 10.4, x(9.6), 19.8, 11.4, scale);
  });
  for (const y of [3, 5, 7, 9]) both((x) => box(x(8), y, 7.6, x(9.4), y + 1, 9.6, scale));
  if (lies === 'bird') {
    sph(10, 6, 11, 1.6, pi('#ffffff'), 2);
    sph(10, 7.6, 12.6, 1.2, pi('#ffffff'));
    box(9.6, 8.6, 12, 10.4, 10, 12.8, pi('#ff8a1f'));
  }
  // Without a neck, wear stops after the headgear, so a wished scarf or bow is not drawn here.
  wear(kit, wish, { y: 11.4, top: 10.6, wide: 3 });
};
