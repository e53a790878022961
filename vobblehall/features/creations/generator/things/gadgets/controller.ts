/*
 * Builds a game controller upright on a stand. The shell joins a central slab with two round ends
 * and tapering grips, after which buttons and sticks are set on its front. The stand choice adds a
 * cable or lights the centre button.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const controller: Builder = (kit, wish) => {
  const { pi, solid, rod, box, both, sph, vary } = kit;
  const shell = pi(vxC(wish, 0, vary('#f4f4f2', '#3a6df0', '#e84142')));
  const stands = vary('stand', 'cable', 'light');
  const second = pi(vxC(wish, 1, '#3b3f48'));
  box(6, 7, 0, 14, 14, 1.4, second);
  box(9, 9, 2, 11, 11, 12, second);
  solid((x, y, z) => {
    // Measuring the distance from x = 10 mirrors the shell: one circle at out = 6 forms both ends.
    const out = Math.abs(x - 10);
    if (Math.abs(y - 10.5) > 2.4) return false;
    const isBody = out < 6.6 && z > 11 && z < 18;
    return (isBody || Math.hypot(out - 6, z - 14.4) < 3.9) && shell;
  });
  both((x) => rod([x(4.2), 10.5, 13], [x(2), 11, 6.4], 2.6, shell, 1.8));
  // A wide bar and a tall bar cross to form the direction pad.
  box(3, 12, 15, 6, 14, 16, second);
  box(4, 12, 14, 5, 14, 17, second);
  for (const [x, z, colour] of [
    [15, 16.4, '#ffd23f'],
    [15, 13.4, '#3dbb5c'],
    [13.4, 15, '#3a9dff'],
    [16.6, 15, '#ff4d6d'],
  ] as const)
    box(x - 0.6, 12, z - 0.6, x + 0.6, 14, z + 0.6, pi(colour));
  both((x) => {
    rod([x(7.4), 12, 11.6], [x(7.4), 14.6, 11.6], 1.3, pi(BLACK));
    box(x(3), 8.6, 18, x(7), 12, 19, second);
  });
  if (stands === 'cable') rod([10, 9, 18], [10, 6, 22], 0.6, pi(BLACK));
  sph(10, 13, 15, 1, pi(stands === 'light' ? '#4dfcff' : '#9aa1ad', stands === 'light' ? 'neon' : 'matte'));
};
