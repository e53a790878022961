/*
 * Builds a tree with a platform, a walled hut with a gabled roof, a ladder, and one hanging extra
 * that vary picks. Wall and roof colours go through vxC, while the trunk, leaves, door and windows
 * take a named part from the wish or a fixed default. Everything is drawn into the one kit the
 * caller passes in.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GRASS } from '../../tones.ts';

export const treehouse: Builder = (kit, wish) => {
  const { pi, box, sph, cyl, rod, gable, both, vary } = kit;
  const [wall, leaf] = [
    pi(vxC(wish, 0, vary('#d09a5b', '#e8b878', '#b5713a')), 'wood'),
    pi(wish.parts.leaves ?? '#3f9e48'),
  ];
  const hangs = vary('tyre', 'lantern', 'flag');
  const roof = pi(wish.roof ?? vxC(wish, 1, '#d0502f'));
  const bark = pi(wish.parts.trunk ?? '#7a4f2f');
  cyl(10, 10, 0, 1, 9.9, pi(GRASS));
  rod([10, 9, 1], [10, 8, 20], 2.6, bark, 2);
  for (const [x, y, z, r] of [
    [4.4, 5, 20, 4.2],
    [15.6, 5, 20, 4.2],
    [10, 4, 22, 4.4],
    [3.4, 9, 18, 2.8],
  ] as const)
    sph(x, y, z, r, leaf, r, r * 0.85);
  box(2, 6, 9, 18, 18, 10, pi('#8b5a2b', 'wood'));
  box(4, 7, 10, 16, 15, 17, wall);
  gable(3, 6, 17, 16, 17, roof, false);
  box(8.6, 15, 10, 11.4, 15.8, 15, pi(wish.parts.door ?? '#6b4426'));
  const pane = pi(wish.parts.windows ?? '#ffe08a', 'neon');
  both((x) => box(x(3.6), 9, 12, x(5), 13, 15, pane));
  // The ladder.
  for (const x of [4, 7]) box(x, 18, 1, x + 1, 19, 12, pi('#e3c08a'));
  // Rungs start at z 2, 4, 6 and 8, so the last one ends at 9, where the platform begins.
  for (let z = 2; z < 10; z += 2) box(4, 18, z, 8, 19, z + 1, pi('#e3c08a'));
  if (hangs === 'tyre') {
    rod([15.6, 17, 5], [15.6, 17, 9], 0.4, pi('#f3e7c9'));
    // The tyre is a ring in the x-z plane around x 15.6, z 4. It spans 1 to 2.6 from that centre,
    // so the rope's lower end at z 5 meets its inner edge.
    kit.solid(
      (x, y, z) => Math.abs(y - 17) < 1 && Math.abs(Math.hypot(x - 15.6, z - 4) - 1.8) < 0.8 && pi('#23262e'),
    );
  }
  if (hangs === 'lantern') box(14, 17, 6, 16, 19, 9, pi('#ffd86b', 'neon'));
  if (hangs === 'flag') box(13, 17, 10, 18, 18, 13, pi('#ff5fa2'));
};
