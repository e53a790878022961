/*
 * Builds a microphone on a round foot, stacking grip, collar and head upward. The mesh is a
 * repaint of the finished head, and the stage choice adds stars or a cable.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const microphone: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, repaint, box, rod, vary } = kit;
  const colour = vxC(wish, 0, vary('#5b6270', '#e8b923', '#ff5fa2'));
  const stage = vary('stand', 'star', 'cable');
  const [head, mesh] = [pi(colour), pi(lighter(colour, 0.35))];
  const grip = pi(wish.parts.handle ?? vxC(wish, 1, '#23262e'));
  cyl(10, 10, 0, 1.4, 6, pi(wish.parts.base ?? '#3b3f48'));
  cone(10, 10, 1, 14, 1.8, grip, 3);
  cyl(10, 10, 14, 16, 4.4, pi('#c9ced6', 'metal'));
  sph(10, 10, 20, 5.4, head, 5.4, 5.4);
  // Cells whose coordinates add up to an even number turn lighter, giving a checkered mesh.
  repaint(head, (x, y, z) => Math.floor(x + y + z) % 2 === 0 && mesh);
  // A radius of 5.8 lets the band stand out from the 5.4 head.
  cyl(10, 10, 19.4, 20.6, 5.8, pi('#c9ced6', 'metal'));
  if (stage === 'star')
    for (const [x, z] of [
      [3, 18],
      [17, 12],
    ] as const)
      box(x, 12, z, x + 1.4, 13.4, z + 1.4, pi('#ffe23f', 'neon'));
  if (stage === 'cable') rod([10, 10, 0.8], [17, 17, 0.8], 0.7, pi('#23262e'));
};
