import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const LEATHER = painted(material('#9a5a34', { gloss: 0.35 }));

/** Logs and leather, with a red blanket. */
export default function lodgeSofa(model: Model): void {
  inRoom(model, () => {
    for (const z of [-1.14, 1.14]) {
      for (const x of [-0.36, 0.36]) {
        model.cylinder(0.07, 0.66, WOOD, { x, z }, 10);
        model.cylinder(0.075, 0.03, shaded(WOOD, 1.5), { x, y: 0.66, z }, 10);
      }
      for (const y of [0.24, 0.54]) model.bar([-0.36, y, z], [0.36, y, z], 0.06, WOOD, 10);
    }
    for (const x of [-0.36, 0.36]) model.bar([x, 0.2, -1.14], [x, 0.2, 1.14], 0.065, WOOD, 10);
    model.bar([-0.42, 0.78, -1.14], [-0.42, 0.78, 1.14], 0.06, WOOD, 10);
    for (const z of [-0.53, 0.53]) {
      model.cushion([0.74, 0.2, 1.03], LEATHER, { x: 0.03, y: 0.24, z }, 0.08);
      model.cushion([0.2, 0.5, 1.01], shaded(LEATHER, 1.15), { x: -0.28, y: 0.4, z, roll: 0.2 }, 0.08);
    }
    model.cushion(
      [0.76, 0.03, 0.46],
      material('#b8383a', { pattern: 'slab', size: 0.12 }),
      { x: 0.05, y: 0.44, z: 0.62 },
      0.01,
    );
    model.cushion(
      [0.03, 0.3, 0.46],
      material('#b8383a', { pattern: 'slab', size: 0.12 }),
      { x: 0.42, y: 0.16, z: 0.62 },
      0.01,
    );
    model.cushion(
      [0.13, 0.34, 0.36],
      material('#f2e0b0'),
      { x: -0.05, y: 0.45, z: -0.82, turn: 0.4, roll: 0.35 },
      0.06,
    );
  });
}
