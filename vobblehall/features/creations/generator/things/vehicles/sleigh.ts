/*
 * Draws a sleigh on a disc of snow, with curled runners, an open body, a bench and a sack with
 * three presents on top. The body is a solid whose upper rim follows a curve along y, high at the
 * back and rising again at the front.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const sleigh: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, rod, solid, both, vary } = kit;
  const sack = vary('#8b5a2b', '#2f9e4f', '#3a6df0');
  const [paint, gold] = [pi(vxC(wish, 0, '#d0212f'), vxM(wish)), pi(vxC(wish, 1, GOLD))];
  cyl(10, 10, 0, 1, 9.9, pi('#f7fbff'));
  both((x) => {
    rod([x(5), 1, 2], [x(5), 16, 2], 0.9, gold);
    rod([x(5), 16, 2], [x(5), 18.6, 5], 0.9, gold);
    rod([x(5), 18.6, 5], [x(5), 17, 7.4], 0.9, gold);
    for (const y of [4, 12]) box(x(4.5), y, 2, x(5.5), y + 1, 5, gold);
  });
  // Height of the rim: 14 at y 2, falling to 12 near y 6, then 8 until about y 12.3, and up to
  // 11.3 at y 16.
  const edge = (y: number) => (y < 6 ? 15 - y * 0.5 : Math.max(8, 5 + (y - 9) * 0.9));
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    if (out > 6 || y < 2 || y > 16 || z < 5 || z > edge(y)) return false;
    // Hollows out the body, leaving walls and a floor one unit thick.
    if (out < 5 && y > 3 && y < 15 && z > 6) return false;
    return z > edge(y) - 1 ? gold : paint;
  });
  box(5, 8, 6, 15, 12, 9, pi(wish.parts.seat ?? '#5b3a26'));
  sph(10, 5.6, 12, 4.4, pi(sack), 2.8, 5.6);
  for (const [x, z, colour] of [
    [6, 15, '#3ddc84'],
    [9, 17, '#ffd23f'],
    [12, 15, '#4db8ff'],
  ] as const)
    box(x, 5, z, x + 3, 8, z + 3, pi(colour));
};
