/*
 * Models the locomotive with its front towards positive x, standing on y 0.
 */
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { BLACK, DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A toy steam engine with a tall chimney and an oversized driver. */
export default function miniEngine(model: Model): void {
  const [paint, red] = [litPaint('#1f7a4c', 0.7), litPaint('#d8342f', 0.8)];
  model.lot = 0;
  model.at({ scale: 1.25 }, () => {
    model.cushion([7, 0.8, 3], red, { y: 0.7 }, 0.2);
    model.bar([-0.6, 2.6, 0], [3.4, 2.6, 0], 1.25, paint, 16);
    // Bands of radius 1.32 stand out from the boiler's 1.25.
    for (const x of [-0.4, 1.4, 3.3]) model.bar([x, 2.6, 0], [x + 0.25, 2.6, 0], 1.32, GILT, 16);
    // The chimney widens upwards and starts below the boiler's top at 3.85, so the curved surface
    // leaves no gap under it.
    model.cylinder([0.4, 0.75], 2.2, BLACK, { x: 2.5, y: 3.6 }, 12);
    model.ball(0.55, GILT, { x: 0.9, y: 3.9 }, 1);
    model.box([2.4, 1.8, 3], paint, { x: -2.3, y: 1.4 });
    rider(model, 2, { x: -2.1, y: 2.4, scale: 0.95 });
    for (const z of [-1.4, 1.4]) {
      for (const x of [-3.3, -1.2]) model.bar([x, 3, z], [x, 5.9, z], 0.14, GILT, 6);
      for (const [x, radius] of [
        [-2.2, 1],
        [0.3, 0.8],
        [2.3, 0.8],
      ] as const)
        model.at({ x, y: radius, z, tilt: Math.PI / 2 }, () => {
          model.cylinder(radius, 0.4, DARK, { y: -0.2 }, 14);
          // The hub is 0.1 thicker than the wheel, so it shows on both faces.
          model.cylinder(radius * 0.6, 0.5, red, { y: -0.25 }, 10);
        });
    }
    model.cushion([3.2, 0.4, 3.7], red, { x: -2.3, y: 5.8 }, 0.2);
    model.ball(0.45, material('#fff6dc', { glow: '#fff0c4', strength: 3.4 }), { x: 3.7, y: 3 }, 1);
  });
  model.light(9, { x: 6, y: 3 }, '#ffe2a4', 1.2);
}
