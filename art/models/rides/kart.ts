/*
 * Draws one kart around the origin, and the kart models differ only in the color and the driver
 * number they pass in. All parts share one scaled group, so their sizes and places are given
 * before the factor of 0.95.
 */
import { litPaint, rider } from '../../kit/funfair.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A racing kart with its driver. It faces +x. */
export function kart(model: Model, color: string, driver: number): void {
  const paint = litPaint(color, 0.9);
  model.lot = 2.2;
  model.at({ scale: 0.95 }, () => {
    // Each wheel is set as high as its own radius, so the larger rear wheels and the smaller front
    // ones touch the ground together. The tilt lays the axles along z.
    for (const [x, radius] of [
      [-1.7, 0.85],
      [1.8, 0.72],
    ] as const)
      for (const side of [-1, 1])
        model.at({ x, y: radius, z: side * 1.75, tilt: Math.PI / 2 }, () => {
          model.cylinder(radius, 0.9, BLACK, { y: -0.45 }, 16);
          // The hub is 1 long against 0.9 for the tyre, so it shows on both faces.
          model.cylinder(radius * 0.5, 1, STEEL, { y: -0.5 }, 10);
        });
    model.cushion([5, 0.6, 2.6], DARK, { y: 0.45 }, 0.2);
    model.cushion([1.7, 0.9, 2.7], paint, { x: 2.4, y: 0.5 }, 0.4);
    model.cushion([1.6, 0.9, 1.3], paint, { x: 1.3, y: 0.9 }, 0.35);
    for (const z of [-1.55, 1.55]) model.cushion([1.9, 0.8, 0.8], paint, { y: 0.5, z }, 0.3);
    model.cushion([0.9, 1.9, 1.9], paint, { x: -1.4, y: 0.9 }, 0.3);
    model.cushion([0.8, 1, 1.8], STEEL, { x: -2.3, y: 0.8 }, 0.2);
    rider(model, driver, { x: -0.5, y: 0.9 });
    // The ball and the visor belong to the rider, who sits at the same x of -0.5, and must be
    // moved along with him.
    model.ball(0.95, paint, { x: -0.5, y: 3.55 });
    model.box([0.5, 0.42, 1.3], material('#26394d', { gloss: 0.9 }), { x: 0.2, y: 3.3 });
    for (const z of [-0.8, 0.8])
      model.ball(0.26, material('#fff6dc', { glow: '#fff0c4', strength: 3.2 }), { x: 3.2, y: 0.95, z }, 1);
    model.box([0.1, 0.35, 1.2], material('#ff4030', { glow: '#ff3020', strength: 2.6 }), {
      x: -2.75,
      y: 1.2,
    });
    model.box([0.08, 0.5, 0.7], WHITE, { x: 3.2, y: 0.6 });
    model.light(6, { x: 5, y: 1.4 }, '#ffe2a4', 0.9);
  });
}
