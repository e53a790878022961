/*
 * Stacks a burger from the plate upwards, with z carrying the height reached, so that sauce,
 * salad, top bun, seeds and flag all rise when there is a second layer of meat.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const burger: Builder = (kit, wish) => {
  const { pi, cyl, sph, box, hang, vary } = kit;
  const meal = vary('plain', 'double', 'flag');
  const bread = vxC(wish, 0, '#dd9440');
  const [bun, sauce] = [pi(bread), pi(vxC(wish, 1, '#e03131'))];
  const [meat, salad, cheese] = [pi('#6b3a22'), pi('#6cc551'), pi('#ffc21f')];
  cyl(10, 10, 0, 1, 10, pi('#f4f4f2'));
  cyl(10, 10, 1, 4, 8, bun);
  // Starts on top of the lower bun and grows by 3 a layer: 7 after one, 10 after two.
  let z = 4;
  for (let layer = 0; layer < (meal === 'double' ? 2 : 1); layer++) {
    cyl(10, 10, z, z + 2, 8.4, meat);
    box(3, 3, z + 2, 17, 17, z + 3, cheese);
    z += 3;
  }
  cyl(10, 10, z, z + 1, 8, sauce);
  for (let index = 0; index < 12; index++) {
    const angle = (index / 12) * 2 * Math.PI;
    sph(10 + Math.cos(angle) * 7.6, 10 + Math.sin(angle) * 7.6, z + 1.4, 1.8, salad, 1.8, 0.9);
  }
  cyl(10, 10, z + 1, z + 2, 8, salad);
  const top = pi(lighter(bread, 0.05));
  // Six discs follow a circle's curve, from radius 8.4 down to about 5.2, so the bun ends in a
  // flat top at z + 8.
  for (let up = 0; up < 6; up++)
    cyl(10, 10, z + 2 + up, z + 3 + up, 8.4 * Math.sqrt(1 - (up / 6.4) ** 2), top);
  for (let index = 0; index < 16; index++) hang(index * 2.4, z + 4 + (index % 4), 1, pi('#fff4dc'));
  if (meal !== 'flag') return;
  // The pole starts one below the top of the bun, so it is stuck in the bread.
  box(9.5, 9.5, z + 7, 10.5, 10.5, z + 14, pi('#c98d55', 'wood'));
  box(10.5, 9.5, z + 11, 15, 10.5, z + 14, pi('#3a6df0'));
};
