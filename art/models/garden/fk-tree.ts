/*
 * Dresses the close-up tree with 40 apples that spiral down around its crown, and puts three more
 * on the ground.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { GOLDEN_ANGLE } from '../../kit/trees.ts';
import { leafyTree } from './leafy-tree.ts';

const APPLE = material('#e0402c', { gloss: 0.5 });

/** A broad apple tree, with some apples in the grass. */
export default function appleTree(model: Model): void {
  inGarden(model, 1.3, () => {
    leafyTree(model, [0.4, 0.36, 0.4], '#5f9c2e');
    for (let apple = 0; apple < 40; apple++) {
      const angle = apple * GOLDEN_ANGLE;
      // Falls from 0.75 to about -0.64. It must not pass -1, where the root below becomes NaN, so
      // at most 50 apples fit this step.
      const up = 0.75 - apple / 28;
      const out = Math.sqrt(1 - up * up) * 1.06;
      const place = { x: out * Math.cos(angle), y: 1.82 + up * 0.86, z: out * Math.sin(angle) };
      model.ball(0.065, APPLE, place, 1);
    }
    for (const [x, z] of [
      [0.7, 0.35],
      [0.35, 0.8],
      [0.95, 0.6],
    ] as const)
      model.ball(0.065, APPLE, { x, y: 0.06, z }, 1);
  });
}
