import { car } from '../../kit/car.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

const NAVY = material('#223f78', { gloss: 0.7 });

export default function policeCar(model: Model): void {
  onStreet(model, () => {
    const roof = car(model, NAVY, { length: 4.7 });
    for (const z of [-1, 1]) {
      model.box([2.3, 0.5, 0.03], WHITE, { x: -0.2, y: 0.44, z: z * 1.005 });
      model.box([4, 0.09, 0.03], material('#ffcf3a'), { y: 0.36, z: z * 1.01 });
    }
    model.box([1.5, 0.04, 1.3], WHITE, { x: -0.25, y: roof - 0.02 });
    model.box([0.34, 0.08, 1.4], STEEL, { x: -0.2, y: roof });
    for (const [z, color, glow] of [
      [-0.42, '#3f7bff', '#3d78ff'],
      [0.42, '#ff4338', '#ff3020'],
    ] as const) {
      model.cushion(
        [0.36, 0.24, 0.64],
        material(color, { glow, strength: 2.6 }),
        { x: -0.2, y: roof + 0.06, z },
        0.08,
      );
    }
  });
}
