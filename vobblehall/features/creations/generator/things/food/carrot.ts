/*
 * Lays a carrot at a slant, its thin tip low and its thick end high, with painted grooves and a
 * tuft of leaves.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';

export const carrot: Builder = (kit, wish) => {
  const { pi, rod, repaint, vary } = kit;
  const colour = vxC(wish, 0, '#ff8a1f');
  const [root, groove] = [pi(colour), pi(darker(colour, 0.18))];
  const leaves = pi(wish.parts.leaves ?? vxC(wish, 1, vary('#3dbb5c', '#2f9e4f', '#7ac74f')));
  rod([3, 10, 2], [11, 10, 13], 1.2, root, 4.6);
  repaint(root, (x, y, z) => {
    // The root runs along (8, 0, 11), close to the direction (0.6, 0, 0.8), so this measures the
    // distance along it.
    const along = x * 0.6 + z * 0.8;
    // One unit in four is a groove, on alternating sides: along 5 colours y above 11, along 9
    // colours y below 13.
    return Math.floor(along) % 4 === 1 && (Math.floor(along / 4) % 2 ? y > 11 : y < 13) && groove;
  });
  const tips = vary(5, 7, 4);
  for (let leaf = 0; leaf < tips; leaf++) {
    const angle = (leaf / tips) * 2 * Math.PI;
    const [dx, dz] = [Math.cos(angle) * 3, Math.sin(angle) * 3];
    rod([13, 10, 16], [15.6 + dx, 10 + dz, 21 - dx], 0.8, leaves, 1.5);
  }
  rod([13, 10, 16], [17, 10, 23], 1, leaves, 1.6);
};
