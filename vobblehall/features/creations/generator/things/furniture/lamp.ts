/*
 * Builds a standing lamp on a shared round foot. The arc and globes shapes each finish with an
 * early return, so the code at the end draws only the classic shade. Colours wished for a part
 * come before general ones.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const lamp: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, rod, vary } = kit;
  const shape = vary('shade', 'arc', 'globes');
  // When the shade has its own colour, the metal may use slot 0; otherwise that slot belongs to
  // the shade.
  const metal = pi(wish.parts.base ?? vxC(wish, wish.parts.shade ? 0 : 1, '#2a2d35'), vxM(wish, 'metal'));
  const colour = wish.parts.shade ?? vxC(wish, 0, vary('#f3d9a0', '#e84142', '#2f8f83'));
  const [shade, bulb] = [pi(colour), pi('#ffcf6b', 'neon')];
  const globe = wish.parts.shade || wish.cols[0] ? pi(colour, 'neon') : bulb;
  cyl(10, 10, 0, 1, 5, metal);
  cyl(10, 10, 1, 2, 4, metal);
  if (shape === 'arc') {
    // Each rod starts where the previous one ended, which keeps the arc unbroken.
    rod([10, 6, 2], [10, 4, 20], 1, metal);
    rod([10, 4, 20], [10, 8, 24], 1, metal);
    rod([10, 8, 24], [10, 14, 23], 1, metal);
    cone(10, 15, 17, 6, 5, shade, 1.5);
    cyl(10, 15, 16, 18, 3, bulb);
    return;
  }
  cyl(10, 10, 2, 19, 1, metal);
  if (shape === 'globes') {
    for (const [x, y, z] of [
      [5, 10, 16],
      [15, 10, 18],
      [10, 15, 12],
    ] as const) {
      rod([10, 10, z - 3], [x, y, z - 2], 0.7, metal);
      sph(x, y, z, 2, globe);
    }
    sph(10, 10, 21, 2.5, globe);
    return;
  }
  cyl(10, 10, 14, 15, 6, bulb);
  cone(10, 10, 15, 9, 7, shade, 4);
  cyl(10, 10, 15, 16, 7, pi(lighter(colour, 0.4)));
  cyl(10, 10, 23, 24, 3, bulb);
};
