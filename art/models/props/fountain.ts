/*
 * Centres a large fountain on a round terrace in a paved square, with a flower bed in each corner.
 */
import { flowerBed, fountain } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';

export default function fountainSquare(model: Model): void {
  paving(model, [15.6, 15.6], material('#d9c8a8', { pattern: 'slab', size: 1.1 }));
  model.cylinder(6.4, 0.3, material('#efe4cc', { pattern: 'slab', size: 0.7 }), { y: 0.1 }, 40);
  fountain(model, { y: 0.3, scale: 1.75 });
  for (const x of [-6.2, 6.2]) {
    for (const z of [-6.2, 6.2]) flowerBed(model, [2.4, 2.4], { x, y: 0.1, z }, 22);
  }
  // Using the same offset on both axes gives two edges matching lamps; the benches stand midway
  // between them.
  for (const along of [-3.4, 3.4]) {
    streetLamp(model, { x: along, z: 7.2 });
    streetLamp(model, { x: 7.2, z: along });
  }
  bench(model, { x: 0, z: 7 });
  bench(model, { x: 7, z: 0, turn: Math.PI / 2 });
}
