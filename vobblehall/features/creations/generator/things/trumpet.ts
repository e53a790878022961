/*
 * Builds a trumpet held level on a small round stand, with the mouthpiece at x 0 and the bell
 * opening at x 20. The main tube, a lower tube and two uprights form the loop, and three valves
 * cross it, topped with buttons in the second colour.
 */
import { metal, vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK, GOLD } from '../tones.ts';

export const trumpet: Builder = (kit, wish) => {
  const { pi, box, cyl, rod, solid, vary } = kit;
  const stand = pi(vary('#7a4a2c', '#8f1d22', '#1d2a5c'));
  const colour = vxC(wish, 0, GOLD);
  const [brass, button] = [pi(colour, metal(wish, colour)), pi(vxC(wish, 1, '#ffffff'))];
  cyl(10, 10, 0, 2, 6, stand);
  cyl(10, 10, 2, 3, 5, button);
  cyl(10, 10, 3, 9, 1, pi(BLACK));
  rod([1, 10, 16], [14, 10, 16], 1, brass);
  box(0, 8.6, 14.6, 1, 11.4, 17.4, brass);
  // The radius grows with the square of the distance past x 12: 1 there, 2.25 at x 16 and 6 at x
  // 20, which gives the flare.
  solid((x, y, z) => x > 12 && Math.hypot(y - 10, z - 16) < 1 + ((x - 12) / 8) ** 2 * 5 && brass);
  // A darker disc over the end suggests a hollow; its radius of 3.4 stays inside the flare, which
  // is already about 3.8 there.
  solid((x, y, z) => x > 18 && Math.hypot(y - 10, z - 16) < 3.4 && pi('#7a5a12'));
  rod([5, 10, 10], [14, 10, 10], 1, brass);
  for (const x of [4.4, 14.6]) rod([x, 10, 11], [x, 10, 15], 1, brass);
  for (const x of [6, 9, 12]) {
    box(x, 9, 10, x + 1, 11, 19, brass);
    box(x, 9, 19, x + 1, 11, 21, button);
  }
};
