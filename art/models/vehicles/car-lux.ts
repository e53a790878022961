import { car } from '../../kit/car.ts';
import { GOLD, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

const GLOSSY = material('#23252e', { gloss: 1 });

/** A long black car with golden edges and a pennant. */
export default function limousine(model: Model): void {
  onStreet(model, () => {
    const shape = {
      length: 6.4,
      body: 0.66,
      windows: [-2.5, -2, 0.85, 1.6],
      posts: [0.26, 0.5, 0.74],
    } as const;
    car(model, GLOSSY, shape);
    for (const z of [-1, 1]) {
      model.box([5.6, 0.07, 0.03], GOLD, { y: 0.74, z: z * 1.01 });
      model.bar([2.8, 0.9, z * 0.85], [2.8, 1.5, z * 0.85], 0.02, GOLD, 5);
      model.quad(
        [2.8, 1.25, z * 0.85],
        [2.4, 1.28, z * 0.85],
        [2.4, 1.5, z * 0.85],
        [2.8, 1.5, z * 0.85],
        material('#d8342b'),
      );
    }
    model.box([0.05, 0.34, 0.8], GOLD, { x: 3.2, y: 0.5 });
    model.ball(0.07, GOLD, { x: 3.05, y: 1.02 }, 1);
  });
}
