/*
 * Small garden pieces that the building functions place on the ground or on a roof. They keep no
 * state and draw straight into the kit, so a caller must place them after whatever they should
 * cover.
 */
import type { VoxelKit } from '../kit.ts';
import { GRASS, POOL } from '../tones.ts';
import { block, inset, type Plan, parapet } from './parts.ts';

export function bush(
  { sph, pi }: VoxelKit,
  x: number,
  y: number,
  z: number,
  size: number,
  colour = '#2f9e4f',
) {
  // The centre is raised by 0.8 of the size, so the ball sinks slightly into the ground: size 1.5
  // on layer 1 reaches down to 0.7.
  sph(x, y, z + size * 0.8, size, pi(colour));
}

export function smallTree(kit: VoxelKit, x: number, y: number, z: number, high = 6, colour = '#2f9e4f') {
  kit.box(x - 0.5, y - 0.5, z, x + 0.5, y + 0.5, z + high - 2, kit.pi('#6b4426', 'wood'));
  kit.sph(x, y, z + high - 1.5, 2, kit.pi(colour), 2, 2.5);
}

export function flagOn({ box, pi }: VoxelKit, x: number, y: number, z: number, colour: string, high = 7) {
  box(x, y, z, x + 1, y + 1, z + high, pi('#c9ced6', 'metal'));
  box(x + 1, y, z + high - 4, x + 6, y + 1, z + high - 1, pi(colour));
}

export function pool({ box, pi }: VoxelKit, [x0, y0, x1, y1]: Plan) {
  box(x0, y0, 0, x1, y1, 1, pi('#efe8da', 'stone'));
  // Water replaces the inside of the stone slab in the same layer, leaving a one-cell rim level
  // with the ground.
  box(x0 + 1, y0 + 1, 0, x1 - 1, y1 - 1, 1, pi(POOL));
  box(x1 - 3, y0, 1, x1 - 1, y0 + 1, 1.6, pi('#ff5fa2'));
}

export function roofGarden(kit: VoxelKit, plan: Plan, z: number, roof: number) {
  block(kit, inset(plan, -1), z, z + 1, roof);
  parapet(kit, inset(plan, -1), z + 1, roof);
  // The slab and parapet reach one cell beyond the plan, so the grass fits exactly inside the
  // parapet.
  block(kit, plan, z + 1, z + 1.5, kit.pi(GRASS));
  smallTree(kit, plan[0] + 3, plan[1] + 3, z + 1, 6);
  bush(kit, plan[2] - 2.5, plan[3] - 2.5, z + 1, 2, '#3dbb5c');
}
