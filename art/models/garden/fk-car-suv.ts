/*
 * A tall outline goes to parkedCar, and the callback stacks luggage on two roof rails. The heights
 * build on each other, so raising the roof means raising them all.
 */
import { DARK, material, STEEL, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parkedCar } from './parked-car.ts';

/** With two suitcases and a blanket on the roof. */
export default function suv(model: Model): void {
  const shape = {
    half: 1.3,
    top: [
      [-1.3, 0.5],
      [-1.28, 0.78],
      [0.6, 0.78],
      [1.2, 0.72],
      [1.3, 0.52],
    ],
    windows: [-1.24, -1.14, 0.26, 0.62],
    shoulder: 0.78,
    roof: 1.26,
    posts: [0.34, 0.68],
    doors: [-0.5, 0, 0.52],
  } as const;
  parkedCar(model, material('#f1ede4', { gloss: 0.75 }), shape, () => {
    for (const z of [-0.4, 0.4]) model.bar([-1.05, 1.31, z], [0.2, 1.31, z], 0.02, STEEL);
    model.cushion([0.56, 0.2, 0.42], material('#a5532f'), { x: -0.7, y: 1.29, z: -0.14 }, 0.04);
    model.cushion([0.5, 0.16, 0.36], material('#2f7f8c'), { x: -0.1, y: 1.29, z: 0.12, turn: 0.1 }, 0.04);
    // This piece starts at 1.29 + 0.2 = 1.49, directly on top of the brown case.
    model.cushion([0.4, 0.12, 0.3], material('#e2b04a'), { x: -0.72, y: 1.49, z: -0.12, turn: 0.2 }, 0.05);
    // The straps are 0.005 taller and 0.02 longer than the case, so they show on its top and ends
    // instead of vanishing inside it.
    for (const z of [-0.26, -0.02]) model.box([0.58, 0.205, 0.03], DARK, { x: -0.7, y: 1.29, z });
    model.box([0.03, 0.16, 0.5], WOOD, { x: 1.285, y: 0.42 });
  });
}
