import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A desk with drawers, a lamp and a letter. */
export default function desk(model: Model): void {
  inRoom(model, () => {
    model.box([0.72, 0.05, 1.6], WOOD, { y: 0.72 });
    model.box([0.6, 0.7, 0.42], WHITE, { z: -0.56 });
    for (const y of [0.06, 0.28, 0.5]) {
      model.cushion([0.03, 0.19, 0.37], WHITE, { x: 0.31, y, z: -0.56 }, 0.01);
      model.box([0.03, 0.02, 0.14], GOLD, { x: 0.34, y: y + 0.09, z: -0.56 });
    }
    for (const x of [-0.28, 0.28]) model.bar([x, 0, 0.72], [x * 0.9, 0.72, 0.66], 0.025, WOOD);
    model.box([0.22, 0.012, 0.3], WHITE, { x: 0.12, y: 0.77, turn: 0.15 });
    model.box([0.28, 0.02, 0.38], material('#3f4a58', { gloss: 0.6 }), { x: -0.05, y: 0.77, z: -0.42 });
    model.box([0.02, 0.26, 0.38], material('#8fd0f0', { glow: '#7fc8ff', strength: 1.4 }), {
      x: -0.2,
      y: 0.78,
      z: -0.42,
      roll: 0.2,
    });
    model.cylinder(0.07, 0.02, GOLD, { x: -0.14, y: 0.77, z: 0.55 }, 16);
    model.bar([-0.14, 0.78, 0.55], [-0.2, 1.1, 0.55], 0.012, GOLD);
    model.bar([-0.2, 1.1, 0.55], [0, 1.2, 0.5], 0.012, GOLD);
    model.cylinder(
      [0.11, 0.05],
      0.1,
      material('#e2604a', { glow: '#ffb060', strength: 0.9 }),
      { x: 0.02, y: 1.1, z: 0.5 },
      16,
    );
    model.light(7, { x: 0.1, y: 1.05, z: 0.45 }, '#ffc070', 1);
  });
}
