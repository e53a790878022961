/*
 * Plants flowers as small balls, a leafy one and often a blossom above it, on flattened mounds of
 * earth. `drifts` picks a flower's position and shade, and `drawFlower` adds the sizes. Both use
 * the model's one random sequence, so adding, dropping or reordering a `random` call changes the
 * flowers that follow.
 */
import { material, shaded } from './material.ts';
import type { Model, Point } from './model.ts';
import { GOLDEN_ANGLE } from './trees.ts';

const GREEN = material('#4f9a34', { pattern: 'leaf' });
const EARTH = material('#75512f', { pattern: 'rough' });

/** Centre, radius and colour of a patch of flowers. */
export type Drift = readonly [x: number, z: number, radius: number, colour: string];

/** A flower bed of overlapping patches, each highest in the middle. */
export function drifts(model: Model, beds: readonly Drift[], tall = 0.7): void {
  for (const [x, z, radius] of beds) model.ball(radius + 0.45, EARTH, { x, z, scale: [1, 0.09, 1] }, 3);
  for (const [x, z, radius, colour] of beds) {
    const blossom = material(colour);
    const count = Math.round(9 * radius * radius);
    for (let flower = 0; flower < count; flower++) {
      // The square root gives equal areas equal numbers of flowers; a plain share would crowd the
      // middle. Radius 2 gets 36 flowers, at a reach of 0.12 to 0.99.
      const reach = Math.sqrt((flower + 0.5) / count);
      const angle = flower * GOLDEN_ANGLE + model.random();
      const out = reach * radius + 0.25 * (model.random() - 0.5);
      const y = tall * (0.55 + 0.6 * (1 - reach * reach) + 0.35 * model.random());
      const place: Point = [x + out * Math.cos(angle), y, z + out * Math.sin(angle)];
      drawFlower(model, place, shaded(blossom, 0.82 + 0.3 * model.random()));
    }
  }
}

function drawFlower(model: Model, [x, y, z]: Point, blossom: ReturnType<typeof material>): void {
  const leaf = shaded(GREEN, 0.75 + 0.5 * model.random());
  model.ball(0.36 + 0.1 * model.random(), leaf, { x, y: y - 0.36, z }, 0);
  // A third of the flowers are still buds.
  if (model.random() < 0.68)
    model.ball(0.2 + 0.08 * model.random(), blossom, { x, y, z, scale: [1, 0.7, 1] }, 1);
}
