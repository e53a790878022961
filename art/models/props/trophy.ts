/*
 * Stacks paving, two round steps, a pillar and a cap into a base for the trophies, with the
 * light's colour left to the caller.
 */
import { flowerBed } from '../../kit/garden.ts';
import { material, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';

/** A round stage with steps, flowers and lights, for any trophy. Returns the height of its top. */
export function stage(model: Model, light: string): number {
  paving(model, [15.6, 15.6], material('#d9cbb0', { pattern: 'slab', size: 1 }));
  for (const [radius, y] of [
    [5.8, 0.16],
    [4.8, 0.76],
  ] as const) {
    model.cylinder([radius, radius - 0.1], 0.6, WHITE, { y }, 36);
  }
  model.cylinder([2.9, 2.5], 2.4, STONE, { y: 1.36 }, 8);
  model.cylinder(2.9, 0.4, WHITE, { y: 3.7 }, 8);
  for (const x of [-6, 6]) for (const z of [-6, 6]) flowerBed(model, [2.4, 2.4], { x, y: 0.1, z }, 20);
  for (const [x, z] of [
    [2, 6],
    [6, 2],
  ] as const) {
    model.light(11, { x, y: 5.4, z }, light, 1.5);
  }
  // The cap's y of 3.7 plus its height of 0.4. Change it with them, or trophies will float or
  // sink.
  return 4.1;
}
