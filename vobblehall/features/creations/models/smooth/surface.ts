/*
 * Works out how one point on a smooth voxel model looks. `shadeHit` derives a normal from
 * differences in density, lets `cellAt` find the voxel that lends its palette colour and material,
 * and then adds up sunlight, surroundings, reflection and highlight. Neon and lit windows return
 * early, as they emit light instead of receiving it. The result goes into an object that the
 * caller passes in and reuses, so each path has to set all of its fields.
 */
import { vxHash } from '../../../../../records/creations/voxels.ts';
import { density, type VoxelField } from './field.ts';
import { GOLD_LIGHT_FACTOR, H, L, LIGHT_FACTOR, type Lighting, SURFACES, V } from './light.ts';
import { shadeAlong } from './shade.ts';

/** A visible point of a surface: its colour, its opacity, and the light that it emits. */
export interface SurfacePoint {
  /**
   * Nothing here clamps the channels, so reflections and highlights can add up to more than 1.
   */
  colour: [number, number, number];
  opacity: number;
  /**
   * Zero except on neon and on lit windows.
   */
  glow: [number, number, number];
  isGlass: boolean;
}

export const WINDOW = [1, 0.5, 0.2] as const;
export const WINDOW_GLOW = [0.45, 0.24, 0.05] as const;
const GOLDEN = [1, 0.85, 0.5] as const;
/** Grey, for colours that the model doesn't define. */
const UNKNOWN = 0.6;
/**
 * The ray covers up to 16 × 0.7 = 11.2 cells. A sample of density 1 adds 0.8 × (1 - 0.25) = 0.6,
 * so two of them reach `most` and end it early.
 */
const TO_SUN = { step: 0.7, steps: 16, from: 0.25, weight: 0.8, most: 1 };
/** The distance of the samples for the normal, in cells. */
const SAMPLE_DISTANCE = 0.55;

/** Shades the surface at (x, y, z). Writes the result into `point`, which is reused. */
export function shadeHit(
  field: VoxelField,
  { sun, sky, ground, ambient }: Lighting,
  isNight: boolean,
  x: number,
  y: number,
  z: number,
  point: SurfacePoint,
) {
  // Lower side minus upper side, so the normal points to where the density falls, which is out of
  // the model. Where the density is even there is no direction to normalise, and the normal
  // becomes straight up.
  let nx = density(field, x - SAMPLE_DISTANCE, y, z) - density(field, x + SAMPLE_DISTANCE, y, z);
  let ny = density(field, x, y - SAMPLE_DISTANCE, z) - density(field, x, y + SAMPLE_DISTANCE, z);
  let nz = density(field, x, y, z - SAMPLE_DISTANCE) - density(field, x, y, z + SAMPLE_DISTANCE);
  const steepness = Math.hypot(nx, ny, nz);
  if (steepness > 0.00001) {
    nx /= steepness;
    ny /= steepness;
    nz /= steepness;
  } else [nx, ny, nz] = [0, 0, 1];

  const cell = cellAt(field, x, y, z, nx, ny, nz);
  const pair = field.id[cell] as number;
  const material = field.pal[pair]?.[1] ?? 'matte';
  const { colour, glow } = point;
  // Neon skips the texture and is brightened evenly. Its glow below keeps the plain palette
  // colour, without the factor.
  const texture = material === 'neon' ? 1.25 : textureOf(material, x, y, z);
  for (let channel = 0; channel < 3; channel++) {
    const base = field.pal[pair] ? (field.colours[3 * pair + channel] as number) : UNKNOWN;
    colour[channel] = base * texture;
    glow[channel] = material === 'neon' ? base : 0;
  }
  point.opacity = 1;
  point.isGlass = material === 'glass';
  if (material === 'neon') return;
  // Only the sides of a building light up: a normal with |nz| of 0.6 or more belongs to a roof or
  // a floor.
  if (isNight && point.isGlass && Math.abs(nz) < 0.6 && field.lit[cell]) {
    point.opacity = 0.97;
    for (let channel = 0; channel < 3; channel++) {
      colour[channel] = WINDOW[channel] as number;
      glow[channel] = WINDOW_GLOW[channel] as number;
    }
    return;
  }

  const facing = nx * V[0] + ny * V[1] + nz * V[2];
  // 0 where the normal points along V, 1 where it is at a right angle to it or turned away. The
  // cube keeps the effect near the edges: a facing of 0.5 gives only 0.125.
  const rim = (1 - Math.max(0, facing)) ** 3;
  const diffuse = Math.max(0, nx * L[0] + ny * L[1] + nz * L[2]);
  // Surfaces turned away from the sun get no diffuse light anyway, which saves them the ray. It
  // starts 0.7 cells outside, so that the surface hardly shades itself.
  const open = diffuse > 0 ? sunAt(field, x + 0.7 * nx, y + 0.7 * ny, z + 0.7 * nz) : 1;
  const free = opennessAt(field, x, y, z, nx, ny, nz);
  const [strength, shininess, mirror] = SURFACES[material];
  const isGold = material === 'gold';
  const highlight = Math.max(0, nx * H[0] + ny * H[1] + nz * H[2]) ** shininess * strength * open;
  // Materials without a mirror share stay at 0. Glass reflects up to 0.4 more towards its rim.
  const mix = mirror && mirror + (point.isGlass ? 0.4 * rim : 0);
  // The height of V mirrored at the normal, moved from -1…1 to 0…1: 0 reflects the ground, 1 the
  // sky.
  const upwards = Math.min(1, Math.max(0, 0.5 + 0.5 * (2 * facing * nz - V[2])));
  for (let channel = 0; channel < 3; channel++) {
    const fromSun = sun[channel] as number;
    const fromSky = sky[channel] as number;
    const fromGround = ground[channel] as number;
    const base = colour[channel] as number;
    // A normal pointing up takes the sky's light, one pointing down the ground's, and a wall half
    // of each. The constant 0.18 keeps some light when `ambient` is low.
    const around = (fromGround + (fromSky - fromGround) * (0.5 + 0.5 * nz)) * ambient * free + 0.18 * free;
    const lit = base * (around + diffuse * fromSun * open) * (isGold ? GOLD_LIGHT_FACTOR : LIGHT_FACTOR);
    const mirrored = (fromGround + (1.15 * fromSky - fromGround) * upwards) * (isGold ? base : 1);
    const tint = isGold ? (GOLDEN[channel] as number) : 1;
    colour[channel] = lit * (1 - mix) + mirrored * mix + highlight * fromSun * tint + 0.12 * rim * fromSky;
  }
  if (point.isGlass) point.opacity = 0.42 + 0.4 * rim;
}

/**
 * Returns a factor for the colour. Stone varies in blocks of half a cell and matte in whole cells.
 * Wood runs from 0.8 to 1 in waves that follow mainly the height, about one per cell.
 */
function textureOf(material: string, x: number, y: number, z: number) {
  if (material === 'stone')
    return 0.92 + 0.16 * vxHash(Math.floor(2 * x), Math.floor(2 * y), Math.floor(2 * z));
  if (material === 'wood') return 0.9 + 0.1 * Math.sin((3.1 * z + 0.7 * x + 0.7 * y) * 2.2);
  return material === 'matte' ? 0.97 + 0.06 * vxHash(Math.floor(x), Math.floor(y), Math.floor(z)) : 1;
}

/**
 * Full shade leaves 0.28 of the sun. The last sample can take the sum beyond 1, hence the limit:
 * 1.2 counts as 1, and 0.5 gives 0.64.
 */
function sunAt(field: VoxelField, x: number, y: number, z: number) {
  return 1 - 0.72 * Math.min(1, shadeAlong(field, x, y, z, TO_SUN));
}

/** Computes the ambient occlusion. 1 means that nothing is around the surface. */
function opennessAt(field: VoxelField, x: number, y: number, z: number, nx: number, ny: number, nz: number) {
  const near = density(field, x + 0.6 * nx, y + 0.6 * ny, z + 0.6 * nz);
  const far = density(field, x + 1.4 * nx, y + 1.4 * ny, z + 1.4 * nz);
  const farthest = density(field, x + 2.4 * nx, y + 2.4 * ny, z + 2.4 * nz);
  // The small offsets ignore the faint density just outside a flat surface. With a density of 1 at
  // all three distances, about 0.66 is hidden and 0.34 remains.
  const hidden = 0.32 * Math.max(0, near - 0.08) + 0.24 * Math.max(0, far - 0.05) + 0.14 * farthest;
  return Math.max(0.3, 1 - hidden);
}

/**
 * Returns the cell that gives a surface its colour: the one below it, or else the filled cell that is farthest behind
 * it.
 */
function cellAt(field: VoxelField, x: number, y: number, z: number, nx: number, ny: number, nz: number) {
  const beneath = cellOf(field, x - 0.35 * nx, y - 0.35 * ny, z - 0.35 * nz);
  if (field.id[beneath]) return beneath;
  let best = 0;
  let depth = Number.NEGATIVE_INFINITY;
  // The bits of `corner` choose the sides: 5 is 101 in binary, so dx = 0.5, dy = -0.5 and dz =
  // 0.5. If all eight cells are empty, the result stays 0.
  for (let corner = 0; corner < 8; corner++) {
    const dx = (corner & 1) - 0.5;
    const dy = ((corner >> 1) & 1) - 0.5;
    const dz = (corner >> 2) - 0.5;
    const cell = cellOf(field, x + dx, y + dy, z + dz);
    const behind = -(dx * nx + dy * ny + dz * nz);
    if (!field.id[cell] || behind <= depth) continue;
    best = cell;
    depth = behind;
  }
  return best;
}

/**
 * Indices are shifted by one for the border of the field, so x = 2.4 lies in column 3. Points in
 * the border or outside give 0, which callers treat as no cell.
 */
function cellOf({ PX, PY, PZ }: VoxelField, x: number, y: number, z: number) {
  const i = Math.floor(x) + 1;
  const j = Math.floor(y) + 1;
  const l = Math.floor(z) + 1;
  return i > 0 && j > 0 && l > 0 && i < PX && j < PY && l < PZ ? (l * PY + j) * PX + i : 0;
}
