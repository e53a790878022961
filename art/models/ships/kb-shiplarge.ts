import { DARK, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawBridge, merchantHull } from './merchant.ts';

const PIPE = material('#e8e2d4', { gloss: 0.4 });

/** A long red tanker with four white gas domes. */
export default function gasTanker(model: Model): void {
  merchantHull(model, 36, 8, material('#c2412f', { gloss: 0.35 }));
  drawBridge(model, 4, 5.6, material('#2f5f8c'), { x: -14, y: 2.2 });
  for (const x of [-7.4, -1, 5.2, 10.4]) {
    const radius = x > 10 ? 2 : 2.9;
    model.cylinder(radius + 0.3, 0.7, STEEL, { x, y: 2.1 }, 32);
    model.ball(radius, PIPE, { x, y: 3 }, 3);
    model.cylinder(0.5, 0.5, DARK, { x, y: 2.9 + radius }, 12);
  }
  model.bar([-11, 6.2, 0], [10.6, 5, 0], 0.2, STEEL);
  for (const z of [-3.2, 3.2]) model.bar([-11, 2.7, z], [5.4, 2.7, z], 0.13, PIPE, 6);
}
