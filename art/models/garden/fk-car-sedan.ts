/*
 * A body outline goes to parkedCar, and the callback adds one steel plate at the front.
 */
import { material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parkedCar } from './parked-car.ts';

export default function sedan(model: Model): void {
  const shape = {
    half: 1.28,
    top: [
      [-1.28, 0.5],
      [-1.24, 0.64],
      [-0.85, 0.68],
      [0.62, 0.68],
      [1.18, 0.6],
      [1.28, 0.48],
    ],
    windows: [-0.92, -0.6, 0.24, 0.62],
    shoulder: 0.68,
    roof: 1.1,
    posts: [0.48],
    doors: [-0.5, -0.02, 0.5],
  } as const;
  parkedCar(model, material('#d8402f', { gloss: 0.75 }), shape, () => {
    // The plate reaches 1.275 + 0.01 = 1.285, just past the body's half length of 1.28, so it
    // stays visible.
    model.box([0.02, 0.1, 0.5], STEEL, { x: 1.275, y: 0.38 });
  });
}
