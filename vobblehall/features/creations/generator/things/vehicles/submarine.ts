/*
 * Draws a submarine at the surface of a round patch of water, with a tower and a periscope that
 * looks towards high y. The hull is a stretched ball, split by height into keel and hull colour,
 * and then gets its portholes from a repaint. Vary may add a fish or a buoy.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';

export const submarine: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, rod, solid, repaint, both, vary } = kit;
  const nearby = vary('waves', 'fish', 'buoy');
  const colour = vxC(wish, 0, vary('#ffc21f', '#e84142', '#3a6df0'));
  const [hull, keel] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, darker(colour, 0.3)))];
  const [brass, pane] = [pi('#c9ced6', 'metal'), pi(wish.parts.windows ?? '#2b3a58')];
  solid((x, y, z) => {
    const out = Math.hypot(x - 10, y - 10);
    // The lowest layer returns before the hull is tested, so water also fills the place under the
    // hull, which reaches down to z 0.4.
    if (z < 1) return out < 9.8 && pi(out > 8.8 ? '#e6f6ff' : '#2fa6e8');
    return Math.hypot((x - 10) / 4.8, (y - 10) / 9.8, (z - 5.4) / 5) < 1 && (z < 4 ? keel : hull);
  });
  repaint(hull, (x, y, z) => {
    const isRow = z > 6 && z < 8 && Math.abs(x - 10) > 2.6;
    // Gives three portholes on each side, at y 4 to 6, 8 to 10 and 12 to 14.
    return isRow && y > 4 && y < 16 && Math.floor(y) % 4 < 2 && pane;
  });
  both((x) => box(x(3), 1, 5, x(8), 3.4, 6, keel));
  cyl(10, 9, 9, 14, 3, hull);
  cyl(10, 9, 14, 15, 3, keel);
  rod([10, 8, 15], [10, 8, 20], 0.9, brass);
  rod([10, 8, 20], [10, 11, 20], 0.9, brass);
  box(9, 11, 19, 11, 12, 21, pi('#2b3a58'));
  if (nearby === 'fish') sph(16, 15, 1.6, 1.2, pi('#ff8a3d'), 1.8);
  if (nearby === 'buoy') {
    sph(16.4, 14.4, 2, 1.6, pi('#e84142'));
    box(16, 14, 3, 17, 15, 6, pi('#f4f4f2'));
  }
};
