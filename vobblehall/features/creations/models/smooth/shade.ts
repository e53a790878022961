import { density, type VoxelField } from './field.ts';
import { L } from './light.ts';

/** The settings of a ray towards the sun, which adds up the density on its way. */
interface ShadowRay {
  step: number;
  steps: number;
  /** Lower densities cast no shade. */
  from: number;
  weight: number;
  /** The ray ends when it has added up this much. */
  most: number;
}

/** Returns how much is between a point and the sun. */
export function shadeAlong(
  field: VoxelField,
  x: number,
  y: number,
  z: number,
  { step, steps, from, weight, most }: ShadowRay,
) {
  const { PX, PY, PZ, toShade } = field;
  let shade = 0;
  for (let index = 1; index <= steps; index++) {
    const distance = step * index;
    const px = x + L[0] * distance;
    const py = y + L[1] * distance;
    const pz = z + L[2] * distance;
    const i = Math.floor(px + 0.5);
    const j = Math.floor(py + 0.5);
    const l = Math.floor(pz + 0.5);
    // The ray has left the model towards the sun, and doesn't come back.
    if (i >= PX - 1 || j >= PY - 1 || l >= PZ - 1) return shade;
    const free = i < 0 || j < 0 || l < 0 ? 0 : (toShade[(l * PY + j) * PX + i] as number);
    if (free) {
      // Skips the empty cubes.
      index += Math.floor((free - 1) / (step * L[2]));
      continue;
    }
    shade += weight * Math.max(0, density(field, px, py, pz) - from);
    if (shade >= most) return shade;
  }
  return shade;
}
