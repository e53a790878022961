/*
 * Builds a snowmobile that points towards +x, with its driver, from small numbers inside a group
 * scaled by 2.2. The body is a side outline given thickness; skis, struts and handlebars are
 * mirrored across it.
 */
import { rider } from '../../kit/funfair.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const RED = material('#e0302c', { gloss: 0.7 });
const SIDE: FlatPoint[] = [
  [-1.5, 0.5],
  [-1.5, 0.95],
  [0, 1.05],
  [0.5, 1.45],
  [1.1, 1.25],
  [1.75, 0.75],
  [1.7, 0.45],
];

/** As large as its driver needs it, since people are drawn larger than life. */
export default function snowmobile(model: Model): void {
  model.lot = 4.5;
  model.at({ scale: 2.2 }, () => {
    model.slab(SIDE, 0.95, RED, {}, 0.12);
    model.box([2.3, 0.42, 0.62], BLACK, { x: -0.55, y: 0.06 });
    model.cushion([1.5, 0.3, 0.7], DARK, { x: -0.75, y: 0.95 }, 0.12);
    model.box([0.9, 0.14, 0.98], WHITE, { x: 0.75, y: 0.75 });
    for (const side of [-1, 1]) {
      model.box([1.5, 0.08, 0.24], WHITE, { x: 1.2, y: 0.04, z: side * 0.62 });
      model.box([0.3, 0.08, 0.24], WHITE, { x: 2.02, y: 0.14, z: side * 0.62, roll: 0.6 });
      model.bar([1, 0.1, side * 0.62], [0.9, 0.6, side * 0.4], 0.06, STEEL, 6);
      model.bar([0.42, 1.5, 0], [0.3, 1.62, side * 0.5], 0.05, DARK, 6);
    }
    // The windscreen leans back and narrows from 0.84 at the bottom to 0.72 at the top.
    model.quad(
      [0.65, 1.4, 0.42],
      [0.65, 1.4, -0.42],
      [0.4, 1.95, -0.36],
      [0.4, 1.95, 0.36],
      material('#bfe4f4', { gloss: 0.9 }),
    );
    model.box([0.1, 0.2, 0.5], material('#fff6dc', { glow: '#fff0c4', strength: 3.4 }), { x: 1.62, y: 0.75 });
    model.box([0.08, 0.14, 0.5], material('#d5281f', { glow: '#ff2a1a', strength: 2.6 }), {
      x: -1.56,
      y: 0.75,
    });
    rider(model, 2, { x: -0.5, y: 1.2, scale: 0.52 });
    // Helmet and visor use the machine's coordinates, not the rider's, so they must be moved along
    // with the rider.
    model.ball(0.46, material('#2f86e0', { gloss: 0.8 }), { x: -0.5, y: 2.56 }, 2);
    model.box([0.2, 0.26, 0.66], BLACK, { x: -0.14, y: 2.42 });
  });
  // Outside the scaled group, so x = 8 is in final units; the headlamp itself ends up near 1.62 *
  // 2.2 = 3.6.
  model.light(6, { x: 8, y: 1.4 }, '#ffe2a4', 1.2);
}
