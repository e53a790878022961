/*
 * Draws a hot air balloon when the wish asks for one by name, and otherwise one to three toy
 * balloons tied to a gift. Each kind has its own function with its own colours and variations.
 */
import type { VoxelDescription } from '../../description.ts';
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import type { VoxelKit } from '../../kit.ts';
import { lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const balloon: Builder = (kit, wish) => {
  if (vxHas(wish.t, ['hot air', 'luchtballon', 'heteluchtballon']) >= 0) hotAirBalloon(kit, wish);
  else toyBalloons(kit, wish);
};

function toyBalloons({ pi, sph, rod, cone, box, vary }: VoxelKit, wish: VoxelDescription) {
  const first = vxC(wish, 0, vary('#e84142', '#3a9ad0', '#ff5fa2'));
  const second = vxC(wish, 1, '#ffd23f');
  const count = vary(1, 3, 2);
  // The order matters, because a smaller count cuts the list from the end: one balloon is the
  // large middle one. The third turns pink when the first is blue, to keep the two apart.
  const bunch = [
    [10, 10, 18, 6.4, first],
    [5, 13, 13, 4, second],
    [15, 13, 12, 4, first === '#3a9ad0' ? '#ff5fa2' : '#7cc4ff'],
  ] as const;
  for (const [x, y, z, r, colour] of bunch.slice(0, count)) {
    sph(x, y, z, r, pi(colour), r, r * 1.15);
    // The z radius is 1.15 times r, so the knot starts one unit below the balloon. For the large
    // one that is 18 - 7.36 - 1 = 9.64, which is also where its string begins.
    cone(x, y, z - r * 1.15 - 1, 1.4, 1.4, pi(colour), 0.6);
    sph(x - r * 0.4, y + r * 0.64, z + r * 0.5, r * 0.24, pi(lighter(colour, 0.7)));
    rod([x, y, z - r * 1.15 - 1], [10, 10, 3], 0.4, pi('#f4f4f2'));
  }
  // A small gift that holds the balloons.
  box(7.4, 7.4, 0, 12.6, 12.6, 3.4, pi(second));
  box(9.4, 7.2, 0, 10.6, 12.8, 3.8, pi(first));
  box(7.2, 9.4, 0, 12.8, 10.6, 3.8, pi(first));
}

function hotAirBalloon({ pi, box, solid, both, rod, vary }: VoxelKit, wish: VoxelDescription) {
  const [cloth, other] = [
    pi(vxC(wish, 0, vary('#e84142', '#3a6df0', '#8a5cf6'))),
    pi(vxC(wish, 1, vary('#ffd23f', '#fff4dc', '#7be0b5'))),
  ];
  solid((x, y, z) => {
    const up = z - 17;
    // The upper part is a dome of radius 9 that closes at z 26, and the lower part narrows to
    // about 3.8 at z 8.6. Both formulas give 9 at z 17, so they join without a step.
    const wide = up > 0 ? 9 * Math.sqrt(Math.max(0, 1 - (up / 9) ** 2)) : 9 - (up / 9) ** 2 * 6;
    if (z < 8.6 || Math.hypot(x - 10, y - 10) > wide) return false;
    // The extra half puts the middle of a panel at the front instead of a seam.
    return Math.floor((Math.atan2(y - 10, x - 10) / Math.PI) * 6 + 6.5) % 2 ? cloth : other;
  });
  both((x) => [7.6, 12.4].map((y) => rod([x(7.6), y, 3], [x(7.2), y, 9], 0.4, pi('#6b4426'))));
  box(7, 7, 0, 13, 13, 4, pi('#b5804a', 'wood'));
  box(7, 7, 4, 13, 13, 5, pi('#7a4a2c'));
  box(9, 9, 6, 11, 11, 8, pi('#ff9f1f', 'neon'));
}
