/*
 * Builds a crown resting on a cushion, topped with jewelled points, metal lilies or arches. The
 * band is hollowed and lined with velvet before the ornaments are placed around it in one loop. A
 * wished jewel colour replaces just the first of three, so the other two still alternate with it.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const crown: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, vary, rod } = kit;
  const shape = vary('points', 'arches', 'lilies');
  const colour = vxC(wish, 0, GOLD);
  const band = pi(colour, metal(wish, colour));
  const velvet = pi(wish.parts.pillows ?? '#8f1d22');
  const jewels = [wish.parts.jewels ?? vxC(wish, 1, '#e84142'), '#3a6df0', '#3ddc84'].map((colour) =>
    pi(colour, 'metal'),
  );
  box(1, 1, 0, 19, 19, 3, velvet);
  box(0, 0, 1, 20, 20, 2, velvet);
  for (const x of [1, 19]) for (const y of [1, 19]) sph(x, y, 1.5, 1, band);
  cyl(10, 10, 3, 9, 8, band);
  // Fill 0 cuts the inside out of the band and leaves a wall 1 thick. The velvet must come
  // afterwards, or this cut would remove it.
  cyl(10, 10, 4, 9, 7, 0);
  cyl(10, 10, 3, shape === 'arches' ? 14 : 8, 6.5, velvet);
  cyl(10, 10, 3, 4, 9, pi('#f7fbff'));
  for (let index = 0; index < 8; index++) {
    // The half step puts the uprights at 22.5, 67.5 degrees and so on, between the gems set at
    // multiples of 45.
    const angle = (index + 0.5) * (Math.PI / 4);
    const [x, y] = [10 + Math.cos(angle) * 7.4, 10 + Math.sin(angle) * 7.4];
    // For arches the odd positions become four rods meeting at z 17, just under the large top
    // jewel, while the even ones keep their points.
    if (shape === 'arches' && index % 2) rod([x, y, 9], [10, 10, 17], 1, band);
    else {
      rod([x, y, 8], [x, y, 12.5], 2.2, band, 0.8);
      sph(x, y, 14, 1.2, shape === 'lilies' ? band : (jewels[index % 3] as number));
    }
    const side = index * (Math.PI / 4);
    sph(10 + Math.cos(side) * 7.8, 10 + Math.sin(side) * 7.8, 6.5, 1, jewels[(index + 1) % 3] as number);
  }
  if (shape === 'arches') sph(10, 10, 18.5, 2, jewels[0] as number);
};
