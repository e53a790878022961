/*
 * Draws a tower crane on a stone foot, with a mast of bars, a cab, a long jib held by cables and a
 * counterweight at its short end. The mast stands around x 6, y 8, and vary picks the load that
 * hangs at x 16.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const crane: Builder = (kit, wish) => {
  const { pi, box, solid, rod, both, vary } = kit;
  const colour = vxC(wish, 0, vary('#ffc21f', '#e84142', '#3a9ad0'));
  const lifts = vary('crate', 'pipes', 'car');
  const [steel, other] = [pi(colour), pi(vxC(wish, 1, '#3b3f48'))];
  const cable = pi('#2a2d35');
  box(1, 3, 0, 11, 13, 2, pi('#a9adb5', 'stone'));
  // The mast, made of crossed bars.
  solid((x, y, z) => {
    const [dx, dy] = [Math.abs(x - 6), Math.abs(y - 8)];
    if (z < 2 || z > 20 || dx > 2 || dy > 2) return false;
    // This `other` is a flag for the y sides and hides the paint of the same name inside the
    // callback.
    const [side, other] = [dx > 1, dy > 1];
    if (side && other) return steel;
    const along = side ? y - 6 : x - 4;
    // Adding z shifts the bars by one for each unit of height, which makes them diagonal. At along
    // 0, z 4 gives 4 % 4 = 0 and is steel, while z 6 gives 2 and stays open.
    return (side || other) && Math.floor(along + z) % 4 < 2 && steel;
  });
  box(3.4, 10, 16, 8.6, 13, 20, other);
  box(4, 12, 17, 8, 13.4, 19, pi(wish.parts.windows ?? '#9fe0fa', 'neon'));
  box(0, 7, 20, 20, 9, 21.4, steel);
  box(4, 6, 20, 8, 10, 22, steel);
  rod([6, 8, 22], [6, 8, 25.4], 0.8, steel);
  rod([6, 8, 25], [18.4, 8, 21.6], 0.4, cable);
  rod([6, 8, 25], [1, 8, 21.6], 0.4, cable);
  box(0, 6, 17, 3, 10, 21, other);
  // The cable ends at z 9, so a load has to reach close to that height, as the crate does with
  // 8.6.
  rod([16, 8, 9], [16, 8, 20], 0.4, cable);
  if (lifts === 'crate') {
    box(13.4, 5.4, 4, 18.6, 10.6, 8.6, pi('#b5804a', 'wood'));
    both((x) => box(x(x(0) ? 3 : 13.4), 10, 4, x(x(0) ? 4 : 14.4), 11, 8.6, pi('#8b5a2b', 'wood')));
  }
  if (lifts === 'pipes') for (const z of [5, 7]) rod([16, 3, z], [16, 13, z], 1.2, pi('#9aa1ad'));
  if (lifts === 'car') {
    box(14, 3, 4, 18, 13, 6.4, pi('#e8507a'));
    box(14, 5, 6.4, 18, 11, 8.4, pi('#2b3a58'));
  }
};
