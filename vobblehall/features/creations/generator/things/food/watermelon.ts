/*
 * Carves a melon slice, or a ball with an eighth or a half removed, and colours its layers by
 * their distance from the middle.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';

export const watermelon: Builder = (kit, wish) => {
  const { pi, solid, vary } = kit;
  const cut = vary('slice', 'open', 'half');
  const colour = vxC(wish, 0, '#2f9e4f');
  const [rind, stripe, white] = [pi(colour), pi(darker(colour, 0.35)), pi('#f1f7d8')];
  const [flesh, seed] = [pi(vxC(wish, 1, vary('#f0485a', '#ff5f6f', '#e8334a'))), pi(BLACK)];
  // Shifts neighbouring seed columns by 2: x 1 has seeds at z 0, 4 and 8, x 5 at z 2, 6 and 10. As
  // y is not tested, seeds run through the whole depth.
  const isSeed = (x: number, z: number) =>
    Math.floor(x) % 4 === 1 && Math.floor(z + Math.floor(x / 4) * 2) % 4 === 0;
  solid((x, y, z) => {
    if (cut === 'slice') {
      // Half a disc, on its round side.
      const far = Math.hypot(x - 10, (z - 15) * 0.72);
      // The factor 0.72 stretches the half disc to 10 / 0.72 = 13.9 below z 15.
      if (z > 15 || Math.abs(y - 10) > 3.4 || far > 10) return false;
      if (far > 8.8) return rind;
      if (far > 7.8) return white;
      return isSeed(x, z) && far < 6.6 ? seed : flesh;
    }
    const [dx, dy, dz] = [x - 10, y - 10, z - 9.5];
    const far = Math.hypot(dx, dy, dz);
    if (far > 9.5 || (cut === 'half' ? dy > 0 : dx > 0 && dy > 0 && dz > 0)) return false;
    // Maps the angle to 0 to 12, which gives twelve fields of alternating colour.
    if (far > 8.4) return Math.floor((Math.atan2(dz, dx) / Math.PI) * 6 + 6) % 2 ? stripe : rind;
    if (far > 7.4) return white;
    return isSeed(x, z) && far < 6.4 ? seed : flesh;
  });
};
