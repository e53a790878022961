/*
 * Groups seven flower beds around a stone, with a bush on either side.
 */
import { drifts } from '../../kit/flowers.ts';
import { STONE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';

/** Summer flowers around a boulder. */
export default function flowers(model: Model): void {
  drifts(model, [
    [-3.6, -1.4, 2.1, '#ff8fb5'],
    [-1, -2.6, 2, '#a770e8'],
    [2.2, -2.2, 2.2, '#ffffff'],
    [4.2, 0.2, 1.7, '#ffcf3f'],
    [-1.6, 1.2, 2.2, '#f0455f'],
    [1.6, 1.6, 1.9, '#ff8a3c'],
    [-4.4, 1.8, 1.3, '#ffe9a6'],
  ]);
  // Its flattened half height is 0.81 around y 0.3, so the lower part sinks below the ground.
  model.ball(0.9, STONE, { x: 0.4, y: 0.3, z: -0.2, turn: 0.6, scale: [1.3, 0.9, 1] }, 1);
  bush(model, { x: -5.4, z: -3.2, scale: 0.8 });
  bush(model, { x: 5, z: -3, scale: 0.9 }, '#6fae3e');
}
