/*
 * Draws a shoe or boot as one solid, with the heel at low y and the toe at high y. The ankle
 * height drives the outline, the opening and the trim, and shoes get laces on top.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { vxHas } from '../words.ts';

export const shoe: Builder = (kit, wish) => {
  const { pi, box, solid, vary } = kit;
  const look = vary('low', 'high', 'striped');
  const isBoot = vxHas(wish.t, ['boots', 'laars']) >= 0;
  const colour = vxC(wish, 0, isBoot ? '#8b5a2b' : vary('#e84142', '#3a6df0', '#3dbb5c'));
  const [upper, sole] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, '#fbfaf6'))];
  const [lace, lining] = [pi(wish.parts.laces ?? '#ffffff'), pi('#3b2a1e')];
  const ankle = isBoot ? 22 : look === 'high' ? 16 : 12;
  // Full height up to y 9, then sloping to the toe. A low shoe is 9.4 high at y 13 and never drops
  // below 5.4.
  const height = (y: number) => (y < 9 ? ankle : Math.max(5.4, Math.min(ankle, 12.4 - (y - 9) * 0.75)));
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    const end = y > 15 ? ((y - 15) / 5) ** 2 : y < 3 ? ((3 - y) / 3) ** 2 : 0;
    const wide = 5 * Math.sqrt(Math.max(0, 1 - end));
    if (out > wide || z > height(y)) return false;
    if (z < 2) return sole;
    // Within the opening, the lowest unit becomes lining and the two above it stay empty. This has
    // to come before the trim and upper, which would fill the hole.
    if (y > 2 && y < 8 && out < 3 && z > ankle - 3) return z < ankle - 2 && lining;
    if (isBoot && z > ankle - 3) return lace;
    if (y > 16 && z < 4) return sole;
    return look === 'striped' && !isBoot && out > 3.8 && y > 5 && y < 12 && Math.floor(y) % 3 === 0
      ? sole
      : upper;
  });
  if (!isBoot) for (const y of [9, 11, 13]) box(7, y, height(y) - 1, 13, y + 1, height(y) + 0.6, lace);
};
