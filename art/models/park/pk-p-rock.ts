import { boulder } from '../../kit/boulder.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bush, pine } from '../../kit/trees.ts';

const ROCK = material('#b3a48f', { pattern: 'rough' });
const WATER = material('#7fd8f4', { pattern: 'water', gloss: 0.7, glow: '#4fc8f0', strength: 0.55 });

/** Boulders with a waterfall and a small pool. */
export default function rocks(model: Model): void {
  model.lot = 7.6;
  for (const [x, y, z, radius] of [
    [-1.6, 2.6, -2.4, 3.9],
    [-3.6, 5, -3.2, 2.6],
    [2, 4, -3.4, 2.9],
    [-4.6, 1.2, 0.6, 2.2],
    [4, 1, -0.6, 2.1],
    [-0.6, 6.4, -3.6, 2.3],
  ] as const)
    boulder(model, radius, ROCK, { x, y, z });
  model.cylinder(3.5, 0.5, WATER, { x: 0.8, z: 2.8 }, 28);
  for (const [x, , z] of ringOf(15, 3.6, 0)) boulder(model, 0.8, ROCK, { x: x + 0.8, y: 0.3, z: z + 2.8 });
  for (const [from, to, low, high] of [
    [-1.7, 0.6, 0.4, 4.6],
    [-2.6, -1.7, 4.6, 8],
  ] as const)
    for (const x of [0.2, 0.9, 1.6])
      model.bar(
        [x, high, from + 0.9],
        [x + 0.1, low, to + 1.2],
        0.42,
        shaded(WATER, 1.1 + 0.15 * (x % 1)),
        8,
      );
  for (const [x, , z] of ringOf(7, 1, 0))
    model.ball(
      0.5,
      material('#f2fbff', { glow: '#a8e6ff', strength: 0.4 }),
      { x: x + 1, y: 0.6, z: z + 1.9 },
      1,
    );
  pine(model, { x: -4.8, y: 5.6, z: -4, scale: 0.55 });
  bush(model, { x: 3.2, y: 5.6, z: -3.6, scale: 0.8 });
  bush(model, { x: -5.6, z: 2.8, scale: 0.9 });
  model.light(7, { x: 1, y: 3, z: 3.4 }, '#7fdcff', 0.9);
}
