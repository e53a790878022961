import { car } from '../../kit/car.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

export default function suv(model: Model): void {
  const shape = {
    length: 4.6,
    body: 0.78,
    cabin: 0.78,
    windows: [-2.1, -1.85, 0.45, 1.15],
    posts: [0.36, 0.68],
  } as const;
  onStreet(model, () => car(model, material('#f1ede4', { gloss: 0.75 }), shape));
}
