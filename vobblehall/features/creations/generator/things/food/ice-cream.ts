/*
 * Stacks two scoops on a waffle cone in a metal foot, and may add a cherry, a wafer or sprinkles.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';

export const iceCream: Builder = (kit, wish) => {
  const { pi, cone, sph, cyl, box, repaint, vary } = kit;
  const extra = vary('cherry', 'sprinkles', 'wafer');
  const [first, second] = [vxC(wish, 0, '#ff9ec7'), vxC(wish, 1, '#fff4dc')];
  const [waffle, dark] = [pi('#e0a550'), pi('#b9793a')];
  cyl(10, 10, 0, 2, 5, pi('#c9ced6', 'metal'));
  // Twelve discs form the cone, widening from radius 1.93 at z 1 to 5.56 at z 12.
  for (let z = 1; z < 13; z++) cyl(10, 10, z, z + 1, 1.6 + z * 0.33, waffle);
  // The opposite signs of z make two sets of slanted lines, which cross into a waffle grid.
  repaint(waffle, (x, y, z) => (Math.abs((x - y + z) % 4) < 1 || Math.abs((x - y - z) % 4) < 1) && dark);
  sph(10, 10, 14, 6.4, pi(first), 6.4, 5);
  // Drawn after the scoop, so its lower edge becomes a slightly darker rim.
  cyl(10, 10, 11, 13, 6.4, pi(darker(first, 0.06)));
  sph(10, 10, 19.5, 4.8, pi(second), 4.8, 4.2);
  if (extra === 'cherry') sph(10, 10, 24, 1.6, pi('#e03131'));
  if (extra === 'wafer') box(12, 8, 19, 14, 10, 26, waffle);
  if (extra === 'sprinkles')
    for (let index = 0; index < 16; index++)
      kit.hang(
        index * 2.4,
        13 + index * 0.6,
        1,
        pi(['#3a6df0', '#ffd23f', '#3dbb5c', '#e84142'][index % 4] as string),
      );
  cone(10, 10, 0, 2, 3, waffle, 2);
};
