import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** With a candle, a book and a glass of water. */
export default function nightstand(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.17, 0.17])
      for (const z of [-0.18, 0.18]) model.cylinder(0.024, 0.16, WOOD, { x, z }, 6);
    model.box([0.42, 0.4, 0.46], WOOD, { y: 0.14 });
    model.box([0.48, 0.04, 0.52], painted(shaded(WOOD, 1.25)), { y: 0.54 });
    for (const y of [0.17, 0.35]) {
      model.cushion([0.03, 0.15, 0.4], shaded(WOOD, 1.2), { x: 0.21, y }, 0.01);
      model.ball(0.025, WHITE, { x: 0.24, y: y + 0.08 }, 1);
    }
    model.box([0.16, 0.04, 0.22], material('#2f5f6f'), { x: 0.06, y: 0.58, z: -0.08, turn: 0.3 });
    model.cylinder(0.07, 0.015, WHITE, { x: -0.06, y: 0.58, z: 0.13 }, 16);
    model.cylinder(0.026, 0.14, material('#fff3d8'), { x: -0.06, y: 0.59, z: 0.13 }, 10);
    model.cylinder(
      [0.018, 0.002],
      0.06,
      material('#ffd24a', { glow: '#ffb83a', strength: 3 }),
      { x: -0.06, y: 0.74, z: 0.13 },
      8,
    );
    model.light(6, { x: 0.1, y: 0.85, z: 0.13 }, '#ffb85a', 1);
  });
}
