/*
 * Draws a trampoline with a dark mat, six posts and a ring on top of them, and sometimes a ball or
 * a teddy in the air above the mat.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GRASS } from '../../tones.ts';

export const trampoline: Builder = (kit, wish) => {
  const { pi, cyl, rod, sph, vary } = kit;
  const [edge, post] = [pi(vxC(wish, 0, vary('#3a6df0', '#3dbb5c', '#ff5fa2'))), pi(vxC(wish, 1, '#c9ced6'))];
  const jumps = vary('ball', 'teddy', 'nobody');
  cyl(10, 10, 0, 1, 9.9, pi(GRASS));
  cyl(10, 10, 6, 7, 9.4, edge);
  cyl(10, 10, 6, 7.6, 7, pi('#2a2d35'));
  for (let at = 0; at < 6; at++) {
    // The half step puts the first post at 30 degrees and the next at 90.
    const angle = ((at + 0.5) / 6) * 2 * Math.PI;
    const [x, y] = [10 + Math.cos(angle) * 8.8, 10 + Math.sin(angle) * 8.8];
    rod([x, y, 1], [x, y, 18], 0.6, post);
  }
  cyl(10, 10, 18, 19, 9.4, edge, true);
  if (jumps === 'ball') sph(10, 11, 12, 2.6, pi('#ff8a1f'));
  if (jumps !== 'teddy') return;
  const fur = pi('#a8703f');
  sph(10, 11, 12, 2.6, fur);
  sph(10, 11, 16, 2.4, fur);
  for (const x of [7, 13]) {
    sph(x, 12, 13.6, 1.2, fur);
    // Ears and feet sit one unit closer to the middle than the arms: x 7 becomes 8, and 13 becomes
    // 12.
    sph(x + (x < 10 ? 1 : -1), 11, 18.4, 1, fur);
    sph(x + (x < 10 ? 1 : -1), 13, 9.8, 1.3, fur);
  }
};
