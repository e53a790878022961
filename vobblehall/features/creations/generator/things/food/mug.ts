/*
 * Builds a filled mug with a heart on it, or a teapot when the wish's text mentions one. The
 * paints are chosen first and passed on to teapot, which then takes the place of the whole mug.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import type { VoxelKit } from '../../kit.ts';
import { vxHas } from '../../words.ts';

export const mug: Builder = (kit, wish) => {
  const { pi, cyl, sph, rod, solid, print, vary } = kit;
  const filled = vary('coffee', 'tea', 'cocoa');
  const colour = vxC(wish, 0, vary('#e84142', '#3a6df0', '#f4f4f2'));
  const [china, second] = [
    pi(colour, vxM(wish)),
    pi(vxC(wish, 1, colour === '#f4f4f2' ? '#e84142' : '#ffffff')),
  ];
  if (vxHas(wish.t, ['teapot', 'theepot']) >= 0) {
    teapot(kit, china, second);
    return;
  }
  cyl(10, 10, 0, 1, 9, second);
  cyl(10, 10, 1, 2, 5, second);
  cyl(10, 10, 2, 16, 6.5, china);
  // Paint 0 clears what is there and leaves a wall of 1.3. The drink has to follow, as its upper
  // part, from z 13 to 14.6, lies in this hollow.
  cyl(10, 10, 13, 16, 5.2, 0);
  cyl(10, 10, 12, 14.6, 5.2, pi({ coffee: '#5b3420', tea: '#c9803a', cocoa: '#7a4a2c' }[filled]));
  solid((x, y, z) => {
    const far = Math.hypot(x - 16.4, z - 9);
    // The handle is a ring, of which x > 16 keeps the part outside the mug.
    return x > 16 && Math.abs(y - 10) < 1.1 && far < 3.6 && far > 1.9 && china;
  });
  print(['.hh.hh.', 'hhhhhhh', '.hhhhh.', '..hhh..', '...h...'], 6.5, 6, { h: second });
  if (filled === 'cocoa') for (const x of [8, 12]) sph(x, 10, 15, 1.6, pi('#ffffff'));
  else rod([9, 10, 17], [10.6, 10, 22], 0.9, pi('#eef1f4'), 0.6);
};

/**
 * Builds the pot in china and uses the lid paint for the foot, lid and knob.
 */
function teapot({ sph, cyl, rod, solid }: VoxelKit, china: number, lid: number) {
  cyl(10, 10, 0, 1, 6, lid);
  sph(10, 10, 8, 6.6, china, 6.6, 7);
  cyl(10, 10, 13, 15, 4.6, lid);
  sph(10, 10, 16, 1.5, lid);
  // Models are seen from a corner, so the spout and the handle lie on the diagonal.
  rod([6, 14, 7], [2.6, 17.4, 13], 1.5, china, 1);
  solid((x, y, z) => {
    // Axes turned by 45 degrees around the middle: x 15, y 5 gives aside 0 and along 7.07, close
    // to the centre of the handle. The spout lies at negative values of along.
    const [aside, along] = [(x + y - 20) / Math.SQRT2, (x - y) / Math.SQRT2];
    const far = Math.hypot(along - 7, z - 9);
    return along > 6 && Math.abs(aside) < 1.1 && far < 4 && far > 2.2 && china;
  });
}
