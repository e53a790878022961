import { car } from '../../kit/car.ts';
import { DARK, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

const PAINT = material('#4f8f5a', { gloss: 0.7 });
const PUMPKIN = material('#ee8a2c');

/** Loaded with vegetables. */
export default function pickup(model: Model): void {
  onStreet(model, () => {
    car(model, PAINT, {
      length: 5.1,
      body: 0.74,
      cabin: 0.76,
      windows: [-0.55, -0.4, 0.75, 1.45],
      posts: [0.42],
    });
    model.at({ x: -1.58, y: 1.1 }, () => {
      model.box([1.9, 0.06, 1.7], DARK);
      for (const z of [-0.92, 0.92]) model.box([1.95, 0.34, 0.12], PAINT, { z });
      for (const x of [-0.95, 0.95]) model.box([0.12, 0.34, 1.9], shaded(PAINT, 0.9), { x });
      for (let pumpkin = 0; pumpkin < 9; pumpkin++) {
        const [x, z] = [(pumpkin % 3) - 1, Math.floor(pumpkin / 3) - 1];
        model.ball(
          0.32,
          shaded(PUMPKIN, 0.85 + 0.3 * model.random()),
          { x: x * 0.56, y: 0.3 + 0.12 * model.random(), z: z * 0.54, scale: [1, 0.8, 1] },
          1,
        );
      }
    });
  });
}
