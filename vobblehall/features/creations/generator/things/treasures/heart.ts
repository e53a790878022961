/*
 * Builds a heart on a metal stem and plinth, left plain, given a face, or flanked by feathered
 * wings. The local beat function tests points against a heart outline scaled by size, and the
 * chosen extra decides that size and what is added afterwards.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';
import { plinth } from '../plinth.ts';

export const heart: Builder = (kit, wish) => {
  const { pi, vary, solid, both, stud, print } = kit;
  const extra = vary('plain', 'face', 'wings');
  const colour = vxC(wish, 0, vary('#e84142', '#ff5fa2', '#8a5cf6'));
  const pair = pi(colour, vxM(wish));
  plinth(kit, wish.parts.base ?? vxC(wish, 1, '#2a2d35'), 4);
  // The smaller winged heart has its tip near z 8, against about 6 for the others, so its stem
  // must reach higher to meet it.
  kit.cyl(10, 10, 3, extra === 'wings' ? 10 : 7, 1, pi('#c9ced6', 'metal'));
  const beat = (cx: number, cy: number, cz: number, size: number, fill: number) =>
    solid((x, y, z) => {
      const [u, v] = [Math.abs(x - cx) / size, (z - cz) / size];
      // Two circles above a wedge, which get thinner towards the edge.
      const edge = v > 0.2 ? 0.54 - Math.hypot(u - 0.48, v - 0.3) : (0.98 + v - u * 1.02) * 0.62;
      // The edge value also sets the thickness: at size 9.6 the half depth is 1.92 at the outline
      // and levels off at about 4 inside, giving a rounded front.
      return edge >= 0 && Math.abs(y - cy) <= size * (0.2 + Math.min(0.22, edge)) && fill;
    });
  // Shrinking the heart to 7.6 leaves room at the sides for the wings.
  beat(10, 10, 15.5, extra === 'wings' ? 7.6 : 9.6, pair);
  if (extra === 'face') {
    both((x) => stud(x(6), 15, x(8), 18, pi(BLACK)));
    print(['s....s', 'ssssss'], 7, 11, { s: pi(BLACK) });
  }
  if (extra !== 'wings') return;
  const feathers = pi('#ffffff');
  for (const [out, up] of [
    [0, 24],
    [0.8, 20],
    [2.2, 16],
  ] as const)
    both((x) => kit.rod([x(6), 9, 15], [x(out + 0.5), 7, up], 1.2, feathers, 0.8));
};
