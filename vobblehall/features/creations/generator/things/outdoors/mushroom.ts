/*
 * Builds a spotted mushroom, either with a door and a lit window or with smaller ones beside it.
 * The large one goes first, because making it clears the ground around it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const mushroom: Builder = (kit, wish) => {
  const { pi, sph, cyl, cone, front, vary } = kit;
  const extra = vary('little one', 'door', 'family');
  const [cap, spots] = [
    pi(vxC(wish, 0, vary('#e84142', '#8a5cf6', '#c98d55'))),
    pi(wish.parts.spots ?? '#ffffff'),
  ];
  const [stem, gills, grass] = [pi(wish.parts.stem ?? vxC(wish, 1, '#f3e7c9')), pi('#e0cfa6'), pi('#3dbb5c')];
  const grow = (x: number, y: number, size: number) => {
    cone(x, y, 0, 11 * size, 4 * size, stem, 2.8 * size);
    sph(x, y, 11 * size, 9 * size, cap, 9 * size, 10 * size);
    // The cap starts as a whole ball, and paint 0 takes away everything below z 11 * size. Grass
    // or a door drawn before this would vanish too.
    kit.box(x - 10 * size, y - 10 * size, 0, x + 10 * size, y + 10 * size, 11 * size, 0);
    cyl(x, y, 10 * size, 11 * size, 7 * size, gills);
    // The clearing took the stem as well, so it is put back under the gills.
    cone(x, y, 0, 10 * size, 4 * size, stem, 2.8 * size);
    for (const [turn, out, up, r] of SPOTS) {
      const [dx, dy] = [Math.cos(turn) * out * size, Math.sin(turn) * out * size];
      // Heights count from the cap's lower edge: the first spot, with 3, sits at z 14 and 8 out
      // from the axis, near enough to the surface to stick out.
      sph(x + dx, y + dy, (11 + up) * size, r * size, spots);
    }
  };
  grow(10, 9, 1);
  sph(5, 13, 0, 2, grass, 2, 2);
  sph(14, 14, 0, 2.5, grass, 2, 2);
  if (extra === 'door') {
    front(8, 0, 12, 5, pi(wish.parts.door ?? '#7a4a2c', 'wood'));
    front(9, 6, 11, 8, pi('#ffd27a', 'neon'));
    return;
  }
  // The small caps default to red, whatever vary gave the large one.
  const small = pi(vxC(wish, 0, '#e84142'));
  for (const [x, y] of extra === 'family'
    ? [
        [17, 16],
        [4, 17],
      ]
    : [[16, 17]]) {
    cyl(x as number, y as number, 0, 3, 1, stem);
    sph(x as number, y as number, 4, 2.5, small, 2.5, 1.5);
  }
};

/** The spots of a cap: their angle, distance, height and size. */
const SPOTS = [
  [1.2, 8, 3, 1.5],
  [0.2, 8.2, 2.5, 1.6],
  [2.3, 8, 3.5, 1.2],
  [0.75, 6, 7, 2],
  [1.9, 5.5, 7.5, 1.5],
  [-0.6, 7, 5.5, 1.5],
  [3.4, 6, 7, 1.5],
  [4.6, 4, 9, 1.5],
  [0.9, 1, 10, 1.6],
] as const;
