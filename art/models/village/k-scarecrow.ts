/*
 * Draws a straw figure on a crossed pole, turned as a whole by an eighth of a circle, with coat,
 * hat and a bird above the lower arm.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { BLACK, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const STRAW = material('#e8bf52', { pattern: 'rough' });
const COAT = material('#3f6fb0');
const HAT = material('#8a5a30');

/** With a bird on its arm. */
export default function scarecrow(model: Model): void {
  atPersonScale(model, 3, () => {
    model.at({ turn: Math.PI / 4 }, () => {
      model.bar([0, 0, 0], [0, 2.1, 0], 0.06, WOOD, 6);
      model.bar([-0.95, 1.45, 0], [0.95, 1.55, 0], 0.05, WOOD, 6);
      model.cushion([0.6, 0.85, 0.34], COAT, { y: 0.82 }, 0.12);
      for (const side of [-1, 1]) {
        // The sleeves follow the crossbar, which rises 0.1 from left to right, so the side changes
        // the sign of the height too.
        model.bar([0.2 * side, 1.5, 0], [0.75 * side, 1.5 + 0.04 * side, 0], [0.15, 0.13], COAT, 8);
        model.ball(0.12, STRAW, { x: 0.85 * side, y: 1.5 + 0.05 * side, scale: [1.4, 1, 1] }, 0);
      }
      model.ball(0.24, STRAW, { y: 1.95 }, 2);
      for (const x of [-0.08, 0.08]) model.ball(0.03, BLACK, { x, y: 2, z: 0.22 }, 0);
      // Brim and crown need the same roll, or the hat comes apart.
      model.cylinder(0.42, 0.04, HAT, { y: 2.08, roll: 0.08 }, 18);
      model.cylinder([0.24, 0.17], 0.3, HAT, { y: 2.1, roll: 0.08 }, 14);
      // Lies on the front of the coat, which is 0.34 deep.
      model.box([0.3, 0.2, 0.02], shaded(material('#e8402f'), 1), { x: 0.08, y: 1, z: 0.17 });
      model.ball(0.09, BLACK, { x: -0.7, y: 1.72, scale: [1.5, 0.9, 0.8] }, 1);
      model.ball(0.06, BLACK, { x: -0.82, y: 1.81 }, 1);
    });
  });
}
