import { car } from '../../kit/car.ts';
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

const PAINT = material('#f0409c', { gloss: 1 });
const NEON = material('#7ff4ff', { glow: '#5fe8ff', strength: 2.6 });

/** A wedge with a wide wing, and lights below its doors. */
export default function superCar(model: Model): void {
  const shape = {
    length: 4.7,
    width: 2.15,
    body: 0.46,
    cabin: 0.46,
    windows: [-1.7, -0.5, 0.05, 1.65],
    posts: [0.34],
  } as const;
  onStreet(model, () => {
    car(model, PAINT, shape);
    for (const z of [-1, 1]) {
      model.box([2.3, 0.07, 0.05], NEON, { y: 0.34, z: z * 1.09 });
      model.slab(
        [
          [-1.5, 0.55],
          [-0.5, 0.55],
          [-1.3, 0.78],
        ],
        0.04,
        BLACK,
        { z: z * 1.08 },
      );
      model.box([0.35, 0.5, 0.07], BLACK, { x: -2.05, y: 0.78, z: z * 0.8 });
    }
    model.box([0.62, 0.08, 2.25], PAINT, { x: -2.12, y: 1.26, roll: 0.14 });
    for (let slat = 0; slat < 4; slat++)
      model.box([0.09, 0.04, 1.1], BLACK, { x: -1.95 + slat * 0.2, y: 0.86 + slat * 0.035 });
    model.light(3.6, { y: 0.3, z: 1.9 }, '#ff60c0', 0.9);
    model.light(3.6, { y: 0.3, z: -1.9 }, '#ff60c0', 0.9);
  });
}
