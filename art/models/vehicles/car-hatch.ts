import { car } from '../../kit/car.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

export default function hatch(model: Model): void {
  const paint = material('#3c8fd0', { gloss: 0.75 });
  onStreet(model, () => car(model, paint, { length: 3.9, windows: [-1.8, -1.5, 0.3, 1] }));
}
