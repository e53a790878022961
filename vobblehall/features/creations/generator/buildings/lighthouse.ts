/*
 * Builds a tapering striped tower on rocks, with a gallery, a light and a roof on top. The band
 * height and count come from Z and fix the top, from which the taper and the upper parts are
 * measured. The surroundings are sand, sea or grass, and the code after the early return belongs
 * to the hut alone.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GRASS } from '../tones.ts';
import { block, type Plan, pitchedRoof, windows } from './parts.ts';

export const lighthouse: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, cyl, cone, sph, set, vary } = kit;
  const isle = vary('rocks', 'hut', 'sea');
  const [cx, cy] = [X / 2, Y / 2];
  const wide = Math.min(X, Z * 0.5);
  const [first, second] = [pi(wish.parts.stripes ?? vxC(wish, 0, '#e84142')), pi(vxC(wish, 1, '#f4f4f2'))];
  const [iron, rock] = [pi('#2a2d35', 'metal'), pi('#7a7f88', 'stone')];
  const roof = pi(wish.roof ?? wish.parts.stripes ?? vxC(wish, 0, '#e84142'));
  const band = Z > 50 ? 5 : Z > 30 ? 4 : 3;
  // Keeps 13 layers back: 3 below the bands and 10 for the light and roof. With Z = 40, bands are
  // 4 high, 6 fit, and the top is 27.
  const most = Math.floor((Z - 13) / band);
  const bands = Math.max(3, Math.min(wish.floors || most, most));
  const top = 3 + bands * band;
  // Shrinks from 0.27 to 0.19 of the width, so a width of 20 goes from 5.4 to 3.8.
  const radius = (z: number) => wide * (0.27 - 0.08 * (z / top));

  if (isle === 'sea') cyl(cx, cy, 0, 1, X / 2, pi('#39a9f0'));
  else box(0, 0, 0, X, Y, 1, pi(isle === 'hut' ? GRASS : '#ecd9a0'));
  cyl(cx, cy, 0, 3, wide * 0.36, rock);
  for (let index = 0; index < 9; index++) {
    const angle = index * 2.4;
    sph(
      cx + Math.cos(angle) * wide * 0.37,
      cy + Math.sin(angle) * wide * 0.37,
      1,
      1.2 + (index % 3) * 0.6,
      rock,
    );
  }
  for (let z = 3; z < top; z++)
    cyl(cx, cy, z, z + 1, radius(z), Math.floor((z - 3) / band) % 2 ? second : first);
  // Starts in the middle of the second band and skips one each time, so windows stay on the second
  // colour. With bands of 4 and a top of 27 they start at 9 and 17.
  for (let z = 3 + band * 1.5; z < top - 2; z += band * 2) {
    kit.stud(cx - 1, z, cx + 1, z + 2, pi(wish.parts.windows ?? '#ffcf6b', 'neon'));
  }
  kit.stud(cx - 1, 3, cx + 1, 6, pi(wish.parts.door ?? '#6b4426', 'wood'));
  cyl(cx, cy, top, top + 1, wide * 0.28, iron);
  cyl(cx, cy, top + 1, top + 6, wide * 0.17, pi(wish.parts.lights ?? '#ffd873', 'neon'));
  cyl(cx, cy, top + 6, top + 7, wide * 0.23, roof);
  cone(cx, cy, top + 7, 3, wide * 0.18, roof, 1);
  set(cx - 0.5, cy - 0.5, top + 10, iron);
  if (isle !== 'hut') return;
  const hut: Plan = [1, Y - 6, 6, Y - 1];
  block(kit, hut, 1, 5, second);
  windows(kit, hut, 2, 4, { every: 3 });
  pitchedRoof(kit, hut, 5, first, second);
};
