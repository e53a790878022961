import type { Material } from './material.ts';
import type { FlatPoint, Model } from './model.ts';

/** Signs with names. The game mirrors buildings for other streets, so such signs have pictures of their own. */

/** Lines of neon tubes, in a box of height 1. */
const LETTERS: Record<string, readonly FlatPoint[][]> = {
  D: [
    [
      [0, 0],
      [0, 1],
      [0.36, 1],
      [0.62, 0.76],
      [0.62, 0.24],
      [0.36, 0],
      [0, 0],
    ],
  ],
  E: [
    [
      [0.6, 1],
      [0, 1],
      [0, 0],
      [0.6, 0],
    ],
    [
      [0, 0.52],
      [0.5, 0.52],
    ],
  ],
  H: [
    [
      [0, 0],
      [0, 1],
    ],
    [
      [0, 0.52],
      [0.64, 0.52],
    ],
    [
      [0.64, 0],
      [0.64, 1],
    ],
  ],
  K: [
    [
      [0, 0],
      [0, 1],
    ],
    [
      [0.62, 1],
      [0.06, 0.46],
    ],
    [
      [0.22, 0.6],
      [0.64, 0],
    ],
  ],
  L: [
    [
      [0, 1],
      [0, 0],
      [0.6, 0],
    ],
  ],
  O: [
    [
      [0.2, 0],
      [0, 0.2],
      [0, 0.8],
      [0.2, 1],
      [0.44, 1],
      [0.64, 0.8],
      [0.64, 0.2],
      [0.44, 0],
      [0.2, 0],
    ],
  ],
  R: [
    [
      [0, 0],
      [0, 1],
      [0.44, 1],
      [0.62, 0.86],
      [0.62, 0.62],
      [0.44, 0.48],
      [0, 0.48],
    ],
    [
      [0.3, 0.48],
      [0.64, 0],
    ],
  ],
  T: [
    [
      [0, 1],
      [0.64, 1],
    ],
    [
      [0.32, 1],
      [0.32, 0],
    ],
  ],
  U: [
    [
      [0, 1],
      [0, 0.2],
      [0.2, 0],
      [0.44, 0],
      [0.64, 0.2],
      [0.64, 1],
    ],
  ],
};
/** A neon letter. Its origin is the bottom left corner, and its width is 0.45 times its height. */
export function neonLetter(model: Model, letter: string, height: number, tube: number, gas: Material): void {
  for (const line of LETTERS[letter] ?? [])
    for (const [index, [x, y]] of line.entries()) {
      model.ball(tube, gas, { x: x * height * 0.7, y: y * height }, 1);
      const [toX, toY] = line[index + 1] ?? [x, y];
      if (toX !== x || toY !== y)
        model.bar([x * height * 0.7, y * height, 0], [toX * height * 0.7, toY * height, 0], tube, gas, 6);
    }
}

/** Turns a sign at height `y` towards the viewer. */
export function towardsTheViewer(model: Model, y: number, draw: () => void): void {
  model.at({ y, turn: Math.PI / 4 }, draw);
}
