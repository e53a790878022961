import type { Material } from '../../../../../records/creations/voxels.ts';
import { CELL_HEIGHT } from '../model-view.ts';

type Triple = readonly [number, number, number];

export interface Lighting {
  sun: Triple;
  sky: Triple;
  ground: Triple;
  ambient: number;
}

export const DAY: Lighting = {
  sun: [1.05, 1, 0.93],
  sky: [0.62, 0.74, 0.9],
  ground: [0.42, 0.38, 0.33],
  ambient: 0.52,
};
export const NIGHT: Lighting = {
  sun: [0.22, 0.26, 0.42],
  sky: [0.1, 0.13, 0.26],
  ground: [0.05, 0.05, 0.08],
  ambient: 0.55,
};

/** The fraction of light that surfaces receive. With all of it, white would burn out and lawns would look like neon. */
export const LIGHT_FACTOR = 0.76;
export const GOLD_LIGHT_FACTOR = 0.95;

/** How far a ray rises for each cell along the ground. */
export const RISE = 1 / CELL_HEIGHT;
/** The directions to the light, to the viewer, and halfway between them. */
export const L = unit([0.25, 0.55, 0.9]);
export const V = unit([1, 1, RISE]);
export const H = unit([L[0] + V[0], L[1] + V[1], L[2] + V[2]]);

function unit([x, y, z]: Triple): Triple {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
}

/** The strength of the highlight, its sharpness, and the amount of reflection. */
export const SURFACES: Record<Exclude<Material, 'neon'>, Triple> = {
  matte: [0.05, 12, 0],
  wood: [0.05, 12, 0],
  stone: [0.03, 12, 0],
  metal: [0.7, 48, 0.32],
  gold: [0.95, 60, 0.38],
  glass: [1, 90, 0.5],
};
