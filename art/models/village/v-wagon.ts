import { hayBale } from '../../kit/farm.ts';
import { shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { axle, onStreet } from '../../kit/vehicle.ts';

/** A trailer with hay bales, for the tractor. */
export default function wagon(model: Model): void {
  onStreet(model, () => {
    for (const x of [-0.9, 0.9]) axle(model, x, 1.7, 0.42);
    model.box([2.9, 0.16, 1.7], WOOD, { y: 0.72 });
    for (const z of [-0.85, 0.85]) model.box([2.9, 0.3, 0.08], shaded(WOOD, 1.25), { y: 0.84, z });
    model.bar([1.4, 0.7, 0], [2.3, 0.62, 0], 0.06, WOOD, 6);
    for (const x of [-0.85, 0.15]) hayBale(model, { x, y: 0.86, turn: Math.PI / 2 + 0.1 * x }, 0.52);
    hayBale(model, { x: 0.98, y: 0.86, turn: 0.3 }, 0.42);
    hayBale(model, { x: -0.35, y: 1.74, turn: Math.PI / 2 }, 0.5);
  });
}
