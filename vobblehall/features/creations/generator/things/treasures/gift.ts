/*
 * Builds a wrapped present with plain, dotted or striped paper, a lid, crossing ribbons and a bow.
 * The order matters: the pattern is printed into the paper, and the ribbons are drawn over both
 * paper and lid so that they run unbroken across the pattern.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, lighter } from '../../tones.ts';

export const gift: Builder = (kit, wish) => {
  const { pi, sph, box, both, vary } = kit;
  const paper = vary('plain', 'dots', 'stripes');
  const colour = vxC(wish, 0, vary('#e84142', '#3a6df0', '#8a5cf6'));
  const [wrap, lid] = [pi(colour), pi(lighter(colour, 0.15))];
  const ribbon = pi(wish.parts.bow ?? wish.acc ?? vxC(wish, 1, '#ffd23f'), wish.mat ?? 'matte');
  const print = pi(lighter(colour, 0.7));

  box(2, 2, 0, 18, 18, 12, wrap);
  if (paper === 'dots')
    for (let z = 1; z < 12; z += 4)
      for (let at = 3; at < 18; at += 4) {
        // Rows sit at z 1, 5 and 9, and the middle one shifts by 2 to stagger the dots. The last
        // shifted dot then ends at 18, exactly at the edge of the box.
        const shift = z % 8 === 1 ? 0 : 2;
        box(at + shift - 1, 17, z, at + shift + 1, 18, z + 2, print);
        box(17, at + shift - 1, z, 18, at + shift + 1, z + 2, print);
      }
  if (paper === 'stripes')
    for (let at = 3; at < 17; at += 4) {
      box(at, 2, 0, at + 2, 18, 12, print);
      box(2, at, 0, 18, at + 2, 12, print);
    }
  box(1, 1, 12, 19, 19, 16, lid);
  box(8, 1, 0, 12, 19, 12, 0);
  box(8, 2, 0, 12, 18, 12, ribbon);
  box(2, 8, 0, 18, 12, 12, ribbon);
  box(8, 1, 12, 12, 19, 16, ribbon);
  box(1, 8, 12, 19, 12, 16, ribbon);
  both((x) => {
    sph(x(6), 10, 19, 4, ribbon, 2, 3);
    // This darker ellipsoid is smaller across but deeper than the loop, 3 against 2, so it shows
    // through on both faces like the opening of the loop.
    sph(x(6), 10, 19, 1.5, pi(darker(colour, 0.2)), 3, 1);
  });
  sph(10, 10, 18, 2, ribbon);
};
