import { density, type VoxelField } from './field.ts';
import { L } from './light.ts';

/** How a ray towards the sun collects what stands in its way. */
interface Way {
  step: number;
  steps: number;
  /** Less than that is no shade. */
  from: number;
  weight: number;
  /** Where it has collected so much, it ends. */
  most: number;
}

/** What lies between a place and the sun. */
export function shadeAlong(
  field: VoxelField,
  x: number,
  y: number,
  z: number,
  { step, steps, from, weight, most }: Way,
) {
  const { PX, PY, PZ, toShade } = field;
  let shade = 0;
  for (let index = 1; index <= steps; index++) {
    const way = step * index;
    const px = x + L[0] * way;
    const py = y + L[1] * way;
    const pz = z + L[2] * way;
    const i = Math.floor(px + 0.5);
    const j = Math.floor(py + 0.5);
    const l = Math.floor(pz + 0.5);
    // The sun stands in that corner, so that no ray comes back.
    if (i >= PX - 1 || j >= PY - 1 || l >= PZ - 1) return shade;
    const free = i < 0 || j < 0 || l < 0 ? 0 : (toShade[(l * PY + j) * PX + i] as number);
    if (free) {
      // Nothing begins before the ray has passed so many cubes.
      index += Math.floor((free - 1) / (step * L[2]));
      continue;
    }
    shade += weight * Math.max(0, density(field, px, py, pz) - from);
    if (shade >= most) return shade;
  }
  return shade;
}
