/*
 * Builds a rounded die showing three sides. A single solid test rounds the cube and then looks up
 * dots for the top, front and right sides.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

/** The positions of the dots for each number, from the middle of a side. */
const EYES: Record<number, [across: number, up: number][]> = {
  1: [[0, 0]],
  2: [
    [-1, -1],
    [1, 1],
  ],
  3: [
    [-1, -1],
    [0, 0],
    [1, 1],
  ],
  5: [
    [-1, -1],
    [-1, 1],
    [0, 0],
    [1, -1],
    [1, 1],
  ],
  6: [
    [-1, -1],
    [-1, 0],
    [-1, 1],
    [1, -1],
    [1, 0],
    [1, 1],
  ],
};

export const dice: Builder = (kit, wish) => {
  const { pi, solid, vary } = kit;
  const thrown = vary([6, 5, 3], [1, 2, 3], [5, 6, 1]);
  const cube = pi(vxC(wish, 0, vary('#fbfaf6', '#e84142', '#3a6df0')));
  // Comparing paints relies on pi giving equal results for equal colours; the off-white cube then
  // gets black default dots.
  const dot = pi(vxC(wish, 1, cube === pi('#fbfaf6') ? BLACK : '#ffffff'));
  const [top = 6, front = 5, right = 3] = thrown;
  const isEye = (side: number, across: number, up: number) =>
    EYES[side]?.some(([a, b]) => Math.hypot(across - a * 5, up - b * 5) < 1.8);
  solid((x, y, z) => {
    const [dx, dy, dz] = [x - 10, y - 10, z - 9];
    // Only distance beyond 6.4 counts, which rounds edges: offsets (9, 0, 0) give 2.6 and stay,
    // while (9, 9, 0) give about 3.7 and go.
    const round = [dx, dy, dz].map((away) => Math.max(0, Math.abs(away) - 6.4));
    if (Math.hypot(...round) > 2.7) return false;
    const isSeen =
      (dz > 8 && isEye(top, dx, dy)) || (dy > 8 && isEye(front, dx, dz)) || (dx > 8 && isEye(right, dy, dz));
    return isSeen ? dot : cube;
  });
};
