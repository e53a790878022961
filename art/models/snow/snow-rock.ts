/*
 * Draws three boulders of different size, each with its own shade of granite, a cap of snow and a
 * heap beside it.
 */
import { boulder } from '../../kit/boulder.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { SNOW, snowHeap } from '../../kit/snow.ts';

const GRANITE = material('#8f98a8', { pattern: 'rough' });

/** Snow-capped boulders. */
export default function snowRock(model: Model): void {
  model.lot = 6;
  for (const [x, z, radius] of [
    [0, 0, 3.2],
    [3.6, 1.8, 1.9],
    [-3, 2.6, 1.5],
  ] as const) {
    boulder(model, radius, shaded(GRANITE, 0.85 + 0.3 * model.random()), { x, y: radius * 0.35, z });
    // The scale flattens the ball into a cap: radius 3.2 gives 2.75 sideways but only 1.16
    // upwards.
    model.ball(radius * 0.86, SNOW, { x, y: radius * 0.95, z, scale: [1, 0.42, 1] }, 2);
    snowHeap(model, radius * 0.5, { x: x + radius * 0.5, z: z + radius * 0.6 });
  }
}
