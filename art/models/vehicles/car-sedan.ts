import { car } from '../../kit/car.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

export default function sedan(model: Model): void {
  onStreet(model, () => car(model, material('#d8402f', { gloss: 0.75 })));
}
