/*
 * Draws a widened round tree and spreads 48 apples over its crown in a spiral.
 */
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { GOLDEN_ANGLE, roundTree } from '../../kit/trees.ts';

const APPLE = material('#e0402c', { gloss: 0.4 });

export default function appleTree(model: Model): void {
  model.lot = 1;
  roundTree(model, { scale: [1.5, 1.35, 1.5] }, '#5f9c2e');
  for (let apple = 0; apple < 48; apple++) {
    const angle = apple * GOLDEN_ANGLE;
    // Falls from 0.9 to about -0.57. With more than 61 apples it would pass -1 and the root below
    // would be NaN.
    const up = 0.9 - apple / 32;
    const out = Math.sqrt(1 - up * up) * 3.72;
    const place = { x: out * Math.cos(angle), y: 6.6 + up * 3.3, z: out * Math.sin(angle) };
    model.ball(0.34, APPLE, place, 1);
  }
}
