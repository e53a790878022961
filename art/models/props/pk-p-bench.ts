/*
 * Sets the lot to 4.5 and places two benches, the second turned by half a circle so that they face
 * away from each other.
 */
import { planter } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench } from '../../kit/street.ts';

/** Two benches back to back, between planters. */
export default function parkBench(model: Model): void {
  model.lot = 4.5;
  bench(model, { z: 1, scale: 2.1 });
  bench(model, { z: -1, turn: Math.PI, scale: 2.1 });
  for (const x of [-3.4, 3.4]) planter(model, { x, scale: 1.25 }, material('#d8433a'));
}
