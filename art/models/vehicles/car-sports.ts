import { car } from '../../kit/car.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

const PAINT = material('#ff7a1f', { gloss: 0.9 });

/** A low car with two white stripes. */
export default function sportsCar(model: Model): void {
  const shape = {
    length: 4.5,
    width: 2.05,
    body: 0.54,
    cabin: 0.54,
    windows: [-1.5, -0.85, 0.15, 1.2],
    posts: [0.3],
  } as const;
  onStreet(model, () => {
    const roof = car(model, PAINT, shape);
    for (const z of [-0.26, 0.26]) {
      model.box([0.95, 0.02, 0.24], WHITE, { x: 1.5, y: 0.92, z, roll: -0.06 });
      model.box([1.05, 0.02, 0.24], WHITE, { x: -0.35, y: roof - 0.04, z });
      model.box([0.5, 0.02, 0.24], WHITE, { x: -1.78, y: 0.95, z });
    }
    for (const z of [-0.7, 0.7]) model.box([0.12, 0.24, 0.08], DARK, { x: -2, y: 0.92, z });
    model.box([0.42, 0.07, 1.9], PAINT, { x: -2.05, y: 1.16, roll: 0.12 });
  });
}
