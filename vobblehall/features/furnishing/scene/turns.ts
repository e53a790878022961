/**
 * Converts between a room and the camera's view of it after `k` quarter turns, in which the walls are always behind.
 */
import { FRONTS, type Front } from '../../../../records/fronts.ts';
import type { Cells } from '../../../../records/furnishing/layout.ts';

/** Converts a point of a room with N cells on each side to the camera's view. */
export function rR(x: number, y: number, k: number, N: number): [x: number, y: number] {
  let point: [number, number] = [x, y];
  for (let turn = 0; turn < k; turn++) point = [N - point[1], point[0]];
  return point;
}

/** The inverse of `rR`. */
export function rRi(x: number, y: number, k: number, N: number) {
  return rR(x, y, (4 - k) % 4, N);
}

export function rotatedCells({ gx, gy, w, d }: Cells, k: number, N: number) {
  const [oneX, oneY] = rR(gx, gy, k, N);
  const [otherX, otherY] = rR(gx + w, gy + d, k, N);
  const [i, j] = [Math.min(oneX, otherX), Math.min(oneY, otherY)];
  return { i, j, w: Math.abs(oneX - otherX), d: Math.abs(oneY - otherY) };
}

export function rotatedFront(front: Front, k: number): Front {
  return FRONTS[(FRONTS.indexOf(front) + 4 - (k % 4)) % 4] ?? front;
}

/** The direction that a piece faces after `r` quarter turns. */
export function frontOf(r: number) {
  return rotatedFront('px', r);
}
