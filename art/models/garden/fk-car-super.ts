/*
 * A wedge outline goes to parkedCar, and the callback adds what lies outside the body: glowing
 * sills, side intakes, a wing on struts and slats over the tail. Paired parts come from one loop
 * over the two sides.
 */
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parkedCar } from './parked-car.ts';

const PAINT = material('#f0409c', { gloss: 1 });
const NEON = material('#7ff4ff', { glow: '#5fe8ff', strength: 2.4 });

/** A wedge with a wide wing, and lights below its doors. */
export default function superCar(model: Model): void {
  const shape = {
    half: 1.32,
    top: [
      [-1.32, 0.44],
      [-1.28, 0.64],
      [-0.8, 0.62],
      [0.7, 0.54],
      [1.26, 0.38],
      [1.32, 0.32],
    ],
    windows: [-0.86, -0.34, 0.02, 0.72],
    shoulder: 0.58,
    roof: 0.88,
    posts: [0.3],
    doors: [-0.3, 0.46],
  } as const;
  parkedCar(model, PAINT, shape, () => {
    // Here z is only a sign, and each part multiplies it by its own distance from the centre line.
    for (const z of [-1, 1]) {
      model.box([0.92, 0.03, 0.02], NEON, { y: 0.2, z: z * 0.62 });
      model.slab(
        [
          [-0.72, 0.36],
          [-0.36, 0.36],
          [-0.62, 0.52],
        ],
        0.02,
        BLACK,
        { z: z * 0.61 },
      );
      // The struts end at 0.62 + 0.26 = 0.88, the height at which the wing begins.
      model.box([0.12, 0.26, 0.035], BLACK, { x: -1.16, y: 0.62, z: z * 0.42 });
      model.light(5, { y: 0.2, z: z * 1 }, '#60e0ff', 0.9);
    }
    model.cushion([0.3, 0.04, 1.24], PAINT, { x: -1.2, y: 0.88, roll: 0.12 }, 0.015);
    // The slats run from -1.14 to -0.81 and start at 0.64, the highest point of the tail outline.
    for (let slat = 0; slat < 4; slat++)
      model.box([0.05, 0.02, 0.62], BLACK, { x: -1.14 + slat * 0.11, y: 0.64 });
  });
}
