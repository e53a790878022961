/*
 * Builds a tiled terrace with a pool, a sunbed, a parasol and a handrail, and a ring, duck or
 * mattress in the water. The basin is cut out of the tiles first, then filled, and whatever swims
 * comes last.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const pool: Builder = (kit, wish) => {
  const { pi, box, solid, sph, both, rod, cyl, vary } = kit;
  const [tiles, water] = [pi(vxC(wish, 0, vary('#f3e7cf', '#dfe7ee', '#e8b98a'))), pi('#35b8f0')];
  const swims = vary('ring', 'duck', 'mattress');
  const towel = pi(vxC(wish, 1, '#ff5f7a'));
  box(0, 0, 0, 20, 20, 4, tiles);
  // Paint 0 opens the layer from 3 to 4, and water replaces the tiles below it, so the surface
  // lies 1 under the edge.
  box(2, 6, 3, 18, 18, 4, 0);
  box(2, 6, 2, 18, 18, 3, water);
  solid((x, y, z) => {
    // One diagonal band in four, kept on every third row only, gives short dashes.
    const isWave = Math.floor(x * 0.7 + y * 0.5) % 4 === 0 && Math.floor(y) % 3 === 0;
    return x > 2 && x < 18 && y > 6 && y < 18 && z > 2 && z < 3 && isWave && pi('#9fe0fa');
  });
  // A sunbed below a parasol.
  box(2, 1, 4, 9, 4, 5, pi('#ffffff'));
  box(3, 1, 5, 9, 4, 5.6, towel);
  box(1, 1, 5, 3, 4, 7.4, towel);
  cyl(12, 2.6, 4, 14, 0.6, pi('#8b5a2b'));
  for (const [z, r] of [
    [13, 4.6],
    [14, 3.4],
    [15, 1.8],
  ] as const)
    cyl(12, 3.6, z, z + 1, r, z === 14 ? pi('#ffffff') : towel);
  // Two rails rise from the water, cross the edge at x 18 and come down on the tiles.
  for (const y of [8, 11]) {
    rod([17, y, 2], [17, y, 7], 0.5, pi('#c9ced6'));
    rod([17, y, 7], [19, y, 7], 0.5, pi('#c9ced6'));
    rod([19, y, 7], [19, y, 4], 0.5, pi('#c9ced6'));
  }
  if (swims === 'ring')
    solid((x, y, z) => {
      const turn = Math.atan2(y - 13, x - 8);
      // The distance to a circle of radius 2.6 at z 3.6; keeping what is under 1.3 gives a ring
      // with a round section.
      const far = Math.hypot(Math.hypot(x - 8, y - 13) - 2.6, z - 3.6);
      // The angle is scaled to run from 0 to 6, which makes six stripes in turn.
      return far < 1.3 && (Math.floor((turn / Math.PI) * 3 + 3) % 2 ? pi('#ffffff') : pi('#ff8a1f'));
    });
  if (swims === 'duck') {
    sph(8, 13, 4.4, 2.6, pi('#ffd23f'), 3, 2);
    sph(8, 15, 7.4, 1.8, pi('#ffd23f'));
    box(7.4, 16.4, 6.6, 8.8, 18, 7.6, pi('#ff8a1f'));
  }
  if (swims === 'mattress') both((x) => box(x(5), 11, 3, 10, 15, 4.2, pi(x(0) ? '#8a5cf6' : '#b48cff')));
};
