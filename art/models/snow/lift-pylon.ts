import { CONCRETE, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { CABLE_HEIGHT, CABLE_SIDE, RED } from './lift.ts';

/** Carries both cables on rows of small wheels. */
export default function pylon(model: Model): void {
  const mast = shaded(STEEL, 1.1);
  model.lot = 4;
  model.cylinder([1.3, 1.1], 0.8, CONCRETE, {}, 16);
  model.cylinder([0.75, 0.5], CABLE_HEIGHT + 0.6, mast, {}, 16);
  model.box([2 * CABLE_SIDE + 1.2, 0.7, 0.8], RED, { y: CABLE_HEIGHT + 0.5 });
  for (const side of [-1, 1]) {
    const x = side * CABLE_SIDE;
    model.bar([side * 0.4, CABLE_HEIGHT - 2.4, 0], [x * 0.8, CABLE_HEIGHT + 0.6, 0], 0.2, mast, 6);
    model.box([0.3, 0.4, 3.6], DARK, { x, y: CABLE_HEIGHT + 0.1 });
    for (const z of [-1.5, -0.5, 0.5, 1.5])
      model.at({ x: x - 0.2, y: CABLE_HEIGHT, z, roll: -Math.PI / 2 }, () =>
        model.cylinder(0.4, 0.4, DARK, {}, 12),
      );
  }
  model.ball(0.4, material('#fff2c8', { glow: '#ffd28a', strength: 3 }), { y: CABLE_HEIGHT + 1.6 }, 1);
  model.light(9, { y: CABLE_HEIGHT - 5, x: 2, z: 2 }, '#ffe2b8', 1);
}
