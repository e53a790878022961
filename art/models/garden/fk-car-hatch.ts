/*
 * An outline and window positions go to parkedCar, and the callback adds a roof rack with a
 * surfboard in the same coordinates.
 */
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parkedCar } from './parked-car.ts';

const BOARD = material('#ffd45a', { gloss: 0.5 });

/** A small blue car with a surfboard on its roof. */
export default function hatchback(model: Model): void {
  const shape = {
    half: 1.08,
    top: [
      [-1.08, 0.5],
      [-1.05, 0.7],
      [0.56, 0.7],
      [0.98, 0.62],
      [1.08, 0.48],
    ],
    windows: [-1, -0.84, 0.16, 0.56],
    shoulder: 0.7,
    roof: 1.14,
    posts: [0.42],
    doors: [-0.3, 0.4],
  } as const;
  parkedCar(model, material('#3c8fd0', { gloss: 0.75 }), shape, () => {
    for (const x of [-0.6, 0.05]) model.bar([x, 1.18, -0.42], [x, 1.18, 0.42], 0.018, shaded(WHITE, 0.4));
    // A ball of radius 1 makes the scale read as half sizes. The underside is at 1.225 - 0.035 =
    // 1.19, just below the top of the bars at 1.198, so the board rests on them.
    model.ball(1, BOARD, { x: -0.26, y: 1.225, z: 0.1, scale: [1.12, 0.035, 0.2] }, 4);
    model.ball(1, WHITE, { x: -0.26, y: 1.23, z: 0.1, scale: [1.05, 0.035, 0.035] }, 3);
  });
}
