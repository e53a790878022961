/*
 * Puts together a desk, its equipment and a round stool. The work choice steers both the default
 * colours and what stands on the top, which ends at z 11. Legs, drawers and stool are the same for
 * every choice.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, lighter } from '../../tones.ts';

export const desk: Builder = (kit, wish) => {
  const { pi, box, cyl, both, rod, vary } = kit;
  const work = vary('computer', 'gaming', 'laptop');
  // The desk takes colour slot 1 because slot 0 goes to the screen further down.
  const colour = vxC(wish, 1, work === 'gaming' ? '#2a2d35' : '#a8713f');
  const top = pi(colour, vxM(wish, work === 'gaming' ? 'matte' : 'wood'));
  const side = pi(wish.parts.legs ?? darker(colour, 0.2), vxM(wish, 'matte'));
  const [black, screen] = [pi(BLACK, 'metal'), pi(wish.parts.screen ?? vxC(wish, 0, '#4dd2ff'), 'neon')];
  const glow = pi(wish.parts.lights ?? wish.acc ?? '#ff5fd2', 'neon');
  box(0, 3, 9, 20, 15, 11, top);
  both((x) => box(x(0), 4, 0, x(2), 14, 9, side));
  box(12, 4, 3, 19, 14, 9, side);
  // The drawer fronts reach y 15, one unit past the cabinet, so they stand out in relief.
  for (const z of [4, 6.6]) box(13, 13, z, 18, 15, z + 1.4, pi(lighter(colour, 0.3)));
  if (work === 'laptop') {
    box(4, 7, 11, 12, 12, 12, pi('#c9ced6', 'metal'));
    box(4, 6, 11, 12, 7, 18, pi('#c9ced6', 'metal'));
    box(5, 7, 13, 11, 8, 17, screen);
  } else {
    box(6, 6, 11, 12, 9, 12, black);
    box(8, 6, 12, 10, 7, 14, black);
    box(2, 6, 14, 16, 8, 22, black);
    // The lit panel lies at y 8 to 9, directly in front of the black casing that ends at y 8.
    box(3, 8, 15, 15, 9, 21, screen);
    box(4, 11, 11, 12, 14, 12, black);
  }
  // A wish for lights adds the glowing strip to any desk, not just the gaming one.
  if (work === 'gaming' || wish.lights || wish.parts.lights) box(0, 15, 9, 20, 16, 10, glow);
  if (work === 'gaming') {
    box(16.5, 5, 11, 20, 12, 20, black);
    for (const z of [12, 15, 18]) box(17, 12, z, 19, 13, z + 1.6, glow);
  } else {
    rod([17, 6, 11], [17, 6, 17], 0.8, pi('#e84142'));
    kit.cone(17, 8, 16, 3, 2.5, pi('#e84142'), 1);
    cyl(14.5, 12, 11, 13, 1, pi('#f4f4f2'));
  }
  const seat = pi(wish.parts.seat ?? '#e84142');
  cyl(7, 18, 0, 1, 2, black);
  cyl(7, 18, 1, 5, 1, black);
  cyl(7, 18, 5, 7, 2, seat);
};
