/*
 * Scatters flower beds in separate groups around a short trunk, then covers the trunk's top with
 * pink leaves.
 */
import { drifts } from '../../kit/flowers.ts';
import { BARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { crown } from '../../kit/trees.ts';

/** Round flower beds of all sizes below a small tree in blossom. */
export default function flowersBelowTree(model: Model): void {
  drifts(model, [
    [-0.6, -0.8, 2.3, '#ffffff'],
    [1.5, 0.4, 1.5, '#ffe9a6'],
  ]);
  drifts(model, [
    [-4.6, 2.2, 1.7, '#a770e8'],
    [-3, 3.9, 1.1, '#8fb7ff'],
  ]);
  drifts(model, [[4.6, -3.4, 1.5, '#f0455f']]);
  drifts(model, [[3.6, 4.3, 1.2, '#ff8a3c']]);
  model.cylinder([0.3, 0.2], 2.6, BARK, { x: -0.8, z: -1 }, 8);
  const blossom = material('#f4a3c4', { pattern: 'leaf' });
  // Clumps are x, y, z and size. The largest reaches down to 3.7 - 1.5 = 2.2, below the trunk's
  // top at 2.6, so they join.
  crown(
    model,
    [
      [-0.8, 3.7, -1, 1.5],
      [0.3, 3.3, -0.4, 1.05],
      [-1.8, 3.2, -0.6, 1.1],
      [-0.6, 4.6, -1.3, 0.95],
    ],
    blossom,
    { leaf: 0.4, leaves: 34 },
  );
}
