/*
 * Draws an arch of six colours with clouds at its feet, and possibly a pot of gold in front or a
 * sun behind. A colour from the wish replaces only the outermost band.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const BANDS = ['#e84142', '#ff8a3d', '#ffd23f', '#3dbb5c', '#3a6df0', '#8a5cf6'];

export const rainbow: Builder = (kit, wish) => {
  const { pi, solid, sph, cyl, cone, both, vary } = kit;
  const ends = vary('clouds', 'gold', 'sun');
  const bands = BANDS.map((colour, at) => pi(at ? colour : vxC(wish, 0, colour)));
  const cloud = pi(vxC(wish, 1, '#fbfdff'));
  if (ends === 'sun') sph(10, 8, 10, 3.6, pi('#ffc21f'));
  solid((x, y, z) => {
    // Shrinking z stretches the arch upwards: its outer edge peaks near z 20 instead of 13.
    const far = Math.hypot(x - 10, (z - 3) * 0.58);
    // The limits lie 6 apart, so the index runs from 0 to 5 and fits the list. Another band needs
    // a lower inner limit.
    return Math.abs(y - 10) < 2 && far < 9.9 && far > 3.9 && (bands[Math.floor(9.9 - far)] as number);
  });
  both((x) => {
    sph(x(4.6), 11, 2.6, 4, cloud, 4, 3);
    sph(x(2.6), 12, 2, 2.6, cloud, 3, 2.4);
    sph(x(7), 12.6, 2, 2.4, cloud, 3, 2.2);
  });
  if (ends !== 'gold') return;
  cone(14, 16, 0, 4, 2.4, pi('#2a2d35'), 3.4);
  cyl(14, 16, 4, 5, 3.4, pi('#2a2d35'));
  sph(14, 16, 5, 2.6, pi(GOLD, 'gold'), 2.6, 1.8);
};
