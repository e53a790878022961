import { DARK, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { van } from '../../kit/van.ts';
import { onStreet, stripe } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

/** A craftsman's van with a ladder on its roof. */
export default function craftsmansVan(model: Model): void {
  onStreet(model, () => {
    van(model, material('#2f8f9c', { gloss: 0.6 }));
    onWalls(model, [5.2, 2.15], (length, side) => {
      if (side % 2) return;
      stripe(model, length - 1.9, 0.3, material('#ffc53d'), { x: side ? 0.7 : -0.7, y: 1, z: 0.02 });
    });
    for (const x of [-2, -0.2]) model.box([0.12, 0.16, 1.7], DARK, { x, y: 2.22 });
    for (const z of [-0.3, 0.3]) model.box([3.6, 0.1, 0.1], STEEL, { x: -0.9, y: 2.4, z });
    for (let rung = 0; rung < 9; rung++)
      model.box([0.08, 0.07, 0.6], STEEL, { x: -2.5 + rung * 0.4, y: 2.41 });
  });
}
