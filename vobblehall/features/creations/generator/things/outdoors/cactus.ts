/*
 * Builds a potted cactus with two bent arms, then adds a hat or flowers and sometimes a face. It
 * works from the pot upwards, and the spines follow the skin because they lie within it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';

export const cactus: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, cone, stud, both, vary } = kit;
  const wears = vary('flower', 'hat', 'face');
  const green = vxC(wish, 0, '#3d9a4f');
  const [skin, spines, pot] = [
    pi(green),
    pi(lighter(green, 0.55)),
    pi(wish.parts.pot ?? vxC(wish, 1, '#c96a3b')),
  ];
  cone(10, 10, 0, 5, 4, pot, 5);
  cyl(10, 10, 5, 7, 6, pot);
  cyl(10, 10, 6, 7, 5, pi('#ecd9a0'));
  rod([10, 10, 7], [10, 10, 19], 3.5, skin);
  rod([10, 10, 12], [3, 10, 12], 1.6, skin);
  rod([3, 10, 12], [3, 10, 17], 1.6, skin);
  rod([10, 10, 10], [17, 10, 10], 1.6, skin);
  rod([17, 10, 10], [17, 10, 14], 1.6, skin);
  // Gives five rings, at z 8, 11, 14, 17 and 20.
  for (let z = 8; z < 22; z += 3)
    for (let index = 0; index < 8; index++) {
      // An odd z adds half a step, 22.5 degrees, so the spines of neighbouring rings are
      // staggered.
      const angle = (index + (z % 2) / 2) * (Math.PI / 4);
      kit.set(10 + Math.cos(angle) * 3.4 - 0.5, 10 + Math.sin(angle) * 3.4 - 0.5, z, spines);
    }
  if (wears === 'face') {
    both((x) => stud(x(7.5), 15, x(9), 17, pi(BLACK)));
    stud(9, 13, 11, 14, pi(BLACK));
  }
  // Only the hat replaces the flowers; a cactus with a face still gets them, on its top and on one
  // arm.
  if (wears === 'hat') {
    cyl(10, 10, 21, 22, 6, pi('#e3b04b'));
    cyl(10, 10, 22, 23, 3, pi(wish.parts.hat ?? '#e84142'));
    cyl(10, 10, 23, 25, 3, pi('#e3b04b'));
  } else {
    const petals = pi(wish.parts.flowers ?? wish.acc ?? '#ff5fa2');
    sph(10, 10, 23, 2.5, petals, 2.5, 1);
    sph(10, 10, 24, 1, pi('#ffd23f'));
    sph(3, 10, 19, 1, petals);
  }
};
