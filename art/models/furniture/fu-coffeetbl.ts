import { inRoom } from '../../kit/furnish.ts';
import { material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A round table with a magazine and a cup. */
export default function coffeeTable(model: Model): void {
  inRoom(model, () => {
    for (let leg = 0; leg < 3; leg++) {
      const angle = leg * 2.094 + 0.4;
      model.bar(
        [0.3 * Math.cos(angle), 0, 0.3 * Math.sin(angle)],
        [0.14 * Math.cos(angle), 0.34, 0.14 * Math.sin(angle)],
        0.024,
        STEEL,
      );
    }
    model.cylinder([0.37, 0.39], 0.05, WOOD, { y: 0.34 }, 36);
    model.box([0.2, 0.02, 0.27], material('#e2604a'), { x: 0.08, y: 0.39, z: -0.12, turn: 0.4 });
    model.box([0.12, 0.005, 0.16], WHITE, { x: 0.08, y: 0.41, z: -0.12, turn: 0.4 });
    model.cylinder([0.04, 0.055], 0.08, WHITE, { x: -0.1, y: 0.39, z: 0.14 }, 14);
    model.cylinder(0.045, 0.004, material('#5a3420'), { x: -0.1, y: 0.467, z: 0.14 }, 14);
  });
}
