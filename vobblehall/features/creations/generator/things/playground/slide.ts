/*
 * Draws a slide with a ladder at the back, a platform and a chute running down to the front. What
 * lies around it depends on a choice by vary: the patch under the frame becomes water or sand, and
 * a ball may lie beside it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GRASS } from '../../tones.ts';

export const slide: Builder = (kit, wish) => {
  const { pi, box, solid, cyl, both, sph, vary } = kit;
  const [chute, frame] = [
    pi(vxC(wish, 0, vary('#ffc21f', '#e84142', '#3dbb5c'))),
    pi(vxC(wish, 1, '#3a6df0')),
  ];
  const below = vary('sand', 'ball', 'water');
  cyl(10, 10, 0, 1, 9.9, pi(GRASS));
  box(6, 15, 1, 14, 19, 1.6, pi(below === 'water' ? '#2fb4f2' : '#f0dba0'));
  // Starts level with the platform at z 15 and drops 1.3 per unit of y. It reaches its minimum of
  // 2 at y 15, leaving a flat end up to y 18.
  const floor = (y: number) => Math.max(2, 15 - (y - 5) * 1.3);
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    if (out > 4 || y < 5 || y > 18) return false;
    const high = z - floor(y);
    // The chute is 1.4 thick, and beyond 3 from the middle it rises 2 higher to form the sides.
    return high > -1.4 && high < (out > 3 ? 2 : 0) && chute;
  });
  both((x) => {
    for (const y of [1, 5]) box(x(6), y, 1, x(7), y + 1, y === 1 ? 20 : 22, frame);
    box(x(6), 1, 19, x(7), 6, 20, frame);
    box(x(6), 10, 1, x(7), 11, 7, frame);
  });
  for (let z = 3; z < 14; z += 3) box(6, 1, z, 14, 2, z + 1, frame);
  box(6, 1, 14, 14, 6, 15, frame);
  box(6, 5, 21, 14, 6, 22.4, frame);
  if (below === 'ball') sph(17, 12, 2.6, 1.8, pi('#ff5fa2'));
};
