import type { ModelView } from '../model-view.ts';
import { density, type VoxelField } from './field.ts';
import { DAY, NIGHT, RISE } from './light.ts';
import { shadeAlong } from './shade.ts';
import { type SurfacePoint, shadeHit } from './surface.ts';

/** The settings of a picture, besides the model. `ss` is the oversampling on each side. */
export interface Shot {
  view: Pick<ModelView, 'a' | 'VX' | 'VY' | 'width' | 'height' | 'O'>;
  ss: number;
  isNight: boolean;
  hasShadow: boolean;
}

/** The pixels of some rows. `glow` is the light that shines beyond edges, if there is any. */
export interface Rows {
  pixels: Uint8ClampedArray<ArrayBuffer>;
  glow: Uint8ClampedArray<ArrayBuffer> | undefined;
}

const STEP = 0.2;
/** The maximum number of panes that a ray passes. */
const MAX_PANES = 3;
/** The brightness of the room behind a window. */
const ROOM_BRIGHTNESS = 0.75;
const TO_SUN = { step: 0.8, steps: 18, from: 0.2, weight: 1, most: 1.2 };
const SHADOW = [0.06, 0.05, 0.1] as const;

/** A lookup table for gamma correction, which would otherwise take longer than everything else. */
const GAMMA_STEPS = 4095;
const TONES = Uint8Array.from({ length: GAMMA_STEPS + 1 }, (_, index) =>
  Math.round((index / GAMMA_STEPS) ** 0.92 * 255),
);

export function sizeOf({ view, ss }: Shot) {
  return [Math.max(1, Math.round(view.width * ss)), Math.max(1, Math.round(view.height * ss))] as const;
}

/** The result of a ray: its colour, and the light that shines beyond edges. */
export interface RayResult {
  colour: number[];
  opacity: number;
  light: number[];
}

export function drawRows(field: VoxelField, shot: Shot, from: number, to: number) {
  return rowsOf(followRay(field, shot), shot, from, to);
}

/** Draws some rows. Calls `ray` for each pixel, with the point of the ground that lies there. */
export function rowsOf(ray: (x: number, y: number) => RayResult, shot: Shot, from: number, to: number): Rows {
  const [width] = sizeOf(shot);
  const pixels = new Uint8ClampedArray(4 * width * (to - from));
  let glow: Rows['glow'];
  const { a, O } = shot.view;
  for (let row = from, at = 0; row < to; row++)
    for (let column = 0; column < width; column++, at += 4) {
      const u = ((column + 0.5) / shot.ss - O[0]) / a;
      const v = ((row + 0.5) / shot.ss - O[1]) / (a / 2);
      const { colour, opacity, light } = ray((u + v) / 2, (v - u) / 2);
      if (!opacity) continue;
      for (let channel = 0; channel < 3; channel++)
        pixels[at + channel] = TONES[
          Math.round(Math.min(1, (colour[channel] as number) / opacity) * GAMMA_STEPS)
        ] as number;
      pixels[at + 3] = opacity * 255;
      const [red = 0, green = 0, blue = 0] = light;
      const brightest = Math.min(1, Math.max(red, green, blue));
      if (!brightest) continue;
      glow ??= new Uint8ClampedArray(pixels.length);
      for (let channel = 0; channel < 3; channel++)
        glow[at + channel] = (Math.min(1, light[channel] as number) / brightest) * 255;
      glow[at + 3] = brightest * 255;
    }
  return { pixels, glow };
}

/**
 * Returns a function that follows the ray from the viewer down to a point of the ground. It returns the same object
 * each time.
 */
function followRay(field: VoxelField, { view: { VX, VY }, isNight, hasShadow }: Shot) {
  const lighting = isNight ? NIGHT : DAY;
  const point: SurfacePoint = { colour: [0, 0, 0], opacity: 0, glow: [0, 0, 0], isGlass: false };
  const sum: RayResult = { colour: [0, 0, 0], opacity: 0, light: [0, 0, 0] };
  const highest = (field.PZ - 1.5) / RISE;

  function add(through: number) {
    for (let channel = 0; channel < 3; channel++) {
      sum.colour[channel] =
        (sum.colour[channel] as number) + through * point.opacity * (point.colour[channel] as number);
      sum.light[channel] = (sum.light[channel] as number) + through * (point.glow[channel] as number);
    }
    sum.opacity += through * point.opacity;
  }

  return (x: number, y: number) => {
    sum.colour.fill(0);
    sum.light.fill(0);
    sum.opacity = 0;
    const last = Math.max(-x, -y, 0);
    let distance = Math.min(VX - x, VY - y, highest);
    let through = 1;
    for (let panes = 0; distance > last && through > 0.02; ) {
      const free = stepsToSurface(field, x + distance, y + distance, RISE * distance);
      if (free) {
        distance -= free * STEP;
        continue;
      }
      if (density(field, x + distance, y + distance, RISE * distance) < 0.5) {
        distance -= STEP;
        continue;
      }
      const hit = surfaceAbove(field, x, y, distance);
      shadeHit(field, lighting, isNight, x + hit, y + hit, RISE * hit, point);
      add(through);
      through *= 1 - point.opacity;
      if (!point.isGlass || point.opacity >= 0.9 || ++panes === MAX_PANES) break;
      while (distance > last && density(field, x + distance, y + distance, RISE * distance) >= 0.5)
        distance -= STEP;
    }
    if (sum.opacity) fillBehind(through);
    else if (hasShadow) shadeGround(x, y);
    return sum;
  };

  /** Adds a dark room behind the last pane, or the meadow would shine through towers and pools. */
  function fillBehind(through: number) {
    for (let channel = 0; channel < 3; channel++)
      sum.colour[channel] =
        (sum.colour[channel] as number) + through * ROOM_BRIGHTNESS * (point.colour[channel] as number);
    sum.opacity = 1;
  }

  function shadeGround(x: number, y: number) {
    if (x < -0.5 || y < -0.5 || x > VX + 0.5 || y > VY + 0.5) return;
    const shade = shadeAlong(field, x, y, 0, TO_SUN);
    const near = 0.5 * density(field, x, y, 0.6) + 0.3 * density(field, x, y, 1.4);
    const dark = Math.min(0.55, 0.42 * Math.min(1, shade) + 0.35 * near);
    if (dark <= 0.01) return;
    for (let channel = 0; channel < 3; channel++) sum.colour[channel] = dark * (SHADOW[channel] as number);
    sum.opacity = dark;
  }
}

/** Returns how many steps a ray can skip without meeting a surface. */
function stepsToSurface({ PX, PY, PZ, toSurface }: VoxelField, x: number, y: number, z: number) {
  const i = Math.floor(x + 0.5);
  const j = Math.floor(y + 0.5);
  const l = Math.floor(z + 0.5);
  if (i < 0 || j < 0 || l < 0 || i >= PX || j >= PY || l >= PZ) return 1;
  const free = toSurface[(l * PY + j) * PX + i] as number;
  if (!free) return 0;
  const throughCube = Math.min(x + 0.5 - i, y + 0.5 - j, (z + 0.5 - l) / RISE);
  return Math.floor((free - 1 + throughCube) / STEP) + 1;
}

/** Finds the surface between a step inside the model and the one before, by bisection. */
function surfaceAbove(field: VoxelField, x: number, y: number, distance: number) {
  let inside = distance;
  let outside = distance + STEP;
  for (let half = 0; half < 6; half++) {
    const middle = (inside + outside) / 2;
    if (density(field, x + middle, y + middle, RISE * middle) >= 0.5) inside = middle;
    else outside = middle;
  }
  return (inside + outside) / 2;
}
