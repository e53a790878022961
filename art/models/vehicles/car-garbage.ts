import { DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { lorryCab } from '../../kit/van.ts';
import { axle, onStreet, tailLights } from '../../kit/vehicle.ts';

const GREEN = material('#4f9a4a', { gloss: 0.3 });
const ORANGE = material('#ff9a2e', { glow: '#ff9a1e', strength: 2.4 });

/** A round drum, and a bin that is being lifted. */
export default function garbageTruck(model: Model): void {
  const drum: FlatPoint[] = [
    [-3.3, 0.9],
    [-3.5, 1.9],
    [-2.9, 2.9],
    [-1.6, 3.15],
    [1.5, 3],
    [1.6, 0.8],
  ];
  onStreet(model, () => {
    model.box([6.8, 0.3, 1.9], DARK, { y: 0.42 });
    lorryCab(model, GREEN, 3.6);
    model.slab(drum, 2.35, shaded(GREEN, 1.2), {}, 0.16);
    for (const x of [-1.4, -0.3, 0.8]) model.box([0.14, 2.3, 2.45], GREEN, { x, y: 0.8 });
    model.box([0.3, 1.5, 1.9], DARK, { x: -3.45, y: 0.9 });
    model.cushion([0.7, 1, 0.7], material('#3f5f86'), { x: -3.95, y: 0.9, z: 0.4, roll: 0.5 }, 0.06);
    for (const z of [-0.95, 0.95]) model.bar([-3.4, 2.2, z], [-3.9, 1.2, z], 0.09, STEEL, 6);
    model.cushion([0.3, 0.24, 0.5], ORANGE, { x: 2.7, y: 2.5 }, 0.08);
    for (const x of [-2.3, -1.2, 2.6]) axle(model, x, 2.4, 0.5);
    tailLights(model, -3.5, 0.75, 2);
  });
}
