import type { Point } from './solid.ts';

const PLOT = 16;

/** World pixels per metre: across the screen, down it and up. */
export const ACROSS = 32 / PLOT;
export const DOWN = 16 / PLOT;
export const UP = 39.19 / PLOT;

const ELEVATION = Math.PI / 6;
export const TOWARDS_CAMERA: Point = [
  Math.cos(ELEVATION) * Math.SQRT1_2,
  Math.sin(ELEVATION),
  Math.cos(ELEVATION) * Math.SQRT1_2,
];

export function dot(a: Point, b: Point): number {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

export function cross(a: Point, b: Point): Point {
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

export function normalized(a: Point): Point {
  const length = Math.hypot(...a);
  return [a[0] / length, a[1] / length, a[2] / length];
}
