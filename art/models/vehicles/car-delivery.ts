import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { lorryCab } from '../../kit/van.ts';
import { axle, onStreet, stripe, tailLights } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

const BROWN = material('#8a5a34', { gloss: 0.3 });
const KRAFT = material('#e6b878');
const SIZE = [4.2, 2.4] as const;

/** A lorry whose box looks like a taped parcel. */
export default function deliveryTruck(model: Model): void {
  onStreet(model, () => {
    model.box([5.8, 0.3, 1.8], DARK, { y: 0.42 });
    lorryCab(model, BROWN, 3, 1.95);
    model.at({ x: -0.95, y: 0.7 }, () => {
      model.cushion([SIZE[0], 2.3, SIZE[1]], KRAFT, {}, 0.05);
      model.box([SIZE[0] + 0.02, 0.03, 0.5], WHITE, { y: 2.3 });
      onWalls(model, SIZE, (length, side) => {
        if (side % 2) stripe(model, 0.5, 2.3, WHITE, {});
        else drawArrow(model, length);
      });
    });
    for (const x of [-2, 2]) axle(model, x, 2.4);
    tailLights(model, -3.08, 0.85, 2);
  });
}

function drawArrow(model: Model, length: number): void {
  const ink = material('#8a4a24');
  for (const x of [-0.5, 0.5]) {
    model.box([0.18, 0.9, 0.04], ink, { x: x + length * 0.2, y: 0.5 });
    model.slab(
      [
        [-0.36, 0],
        [0.36, 0],
        [0, 0.5],
      ],
      0.04,
      ink,
      { x: x + length * 0.2, y: 1.35 },
    );
  }
  model.box([1.2, 0.6, 0.04], WHITE, { x: -length * 0.22, y: 1.1 });
}
