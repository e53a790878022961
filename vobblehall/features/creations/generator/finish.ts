/*
 * Decorates a finished model: snow first, then lights, so snow cells count as places to hang
 * lights too. Both steps draw from the kit's random generator, so their order also decides which
 * numbers each one gets.
 */
import { vxGet } from '../../../../records/creations/voxels.ts';
import type { VoxelDescription } from './description.ts';
import type { VoxelKit } from './kit.ts';

const LIGHTS = ['#ff4d4d', '#ffd23f', '#3ddc84', '#4db8ff', '#ff5fd2'];
const SIDES = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

export function vxPost(kit: VoxelKit, wish: VoxelDescription) {
  if (wish.snow) letItSnow(kit);
  if (wish.lights || wish.xmas) hangLights(kit, wish.parts.lights ? [wish.parts.lights] : LIGHTS);
}

function letItSnow({ V, R, top, pi, at }: VoxelKit) {
  const snow = pi('#f7fbff');
  for (let y = 0; y < V.Y; y++)
    for (let x = 0; x < V.X; x++) {
      const z = top(x, y);
      const material = V.p[vxGet(V, x, y, z)]?.[1];
      if (z < 0 || z >= V.Z - 1 || material === 'glass' || material === 'neon') continue;
      if (R() < 0.85) at(x, y, z + 1, snow);
    }
}

function hangLights({ V, R, pi, at }: VoxelKit, colours: string[]) {
  const pairs = colours.map((colour) => pi(colour, 'neon'));
  const hooks: [x: number, y: number, z: number][] = [];
  for (let z = 1; z < V.Z; z++)
    for (let y = 0; y < V.Y; y++)
      for (let x = 0; x < V.X; x++)
        for (const [dx, dy] of SIDES)
          if (vxGet(V, x, y, z) && !vxGet(V, x + dx, y + dy, z)) hooks.push([x + dx, y + dy, z]);
  // `count` may be a fraction. Each light picks from its own stretch of the list, which spreads
  // them out. With 10 hooks, `count` is 1.67, and light 1 with R() = 0.9 gives index 11, which the
  // check below skips.
  const count = Math.min(hooks.length / 6, 0.25 * V.X * V.Y);
  for (let light = 0; light < count; light++) {
    const hook = hooks[Math.floor(((light + R()) / count) * hooks.length)];
    if (hook) at(...hook, pairs[light % pairs.length] as number);
  }
}
