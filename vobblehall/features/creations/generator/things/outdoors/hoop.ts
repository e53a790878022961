/*
 * Builds a basketball hoop with its post, board, ring and net, and a ball above the ring or on the
 * floor.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const hoop: Builder = (kit, wish) => {
  const { pi, box, sph, cyl, rod, solid, vary } = kit;
  const ball = vary('in', 'below', 'away');
  const colour = vxC(wish, 0, vary('#f0562a', '#3a6df0', '#1b1c20'));
  const [ring, board] = [pi(colour), pi(vxC(wish, 1, '#ffffff'))];
  const [post, net] = [pi(wish.parts.base ?? '#4a4f5a'), pi('#f4f4f2')];
  cyl(10, 10, 0, 1, 9.6, pi('#d99a5b', 'wood'));
  box(7, 2, 1, 13, 6, 3, post);
  box(9, 3, 3, 11, 5, 18, post);
  rod([10, 4, 17], [10, 7, 19], 1, post);
  // Each ring-coloured box comes before a board box that is 1 smaller on every side, which leaves
  // a border.
  box(2, 6, 14, 18, 8, 26, ring);
  box(3, 6, 15, 17, 8, 25, board);
  box(7, 7, 17, 13, 8, 22, ring);
  box(8, 7, 18, 12, 8, 21, board);
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, y - 12);
    if (z > 16 && z < 17) return far > 3 && far < 4.6 && ring;
    // The net widens from 2.6 at z 11 to 4.1 at z 16, where it meets the rim. The parity test
    // leaves out every other cell to make the mesh.
    const wide = 2.6 + (z - 11) * 0.3;
    return z > 11 && z < 16 && Math.abs(far - wide) < 0.6 && Math.floor(x + y + z) % 2 === 0 && net;
  });
  box(9, 7, 16, 11, 9, 17, ring);
  if (ball === 'in') sph(10, 12, 19, 2.6, pi('#f07a2a'));
  if (ball === 'below') sph(14, 14, 3.6, 2.6, pi('#f07a2a'));
  if (ball === 'away') sph(5, 14, 3.6, 2.6, pi('#f07a2a'));
};
