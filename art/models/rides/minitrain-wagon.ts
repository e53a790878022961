/*
 * Models one passenger wagon lying along the x axis, like the engine but at a slightly smaller
 * scale.
 */
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { DARK, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** An open wagon with benches and a striped roof. */
export default function miniWagon(model: Model): void {
  const [paint, white] = [litPaint('#e8a02c', 0.7), litPaint('#fbf4e4', 0.7)];
  model.lot = 0;
  model.at({ scale: 1.2 }, () => {
    model.cushion([6, 0.6, 2.8], DARK, { y: 0.5 }, 0.2);
    model.cushion([6, 1.3, 3], paint, { y: 0.9 }, 0.3);
    model.cushion([5.4, 0.5, 2.4], shaded(paint, 0.6), { y: 1.9 }, 0.1);
    for (const [row, x] of [-1.7, 1.2].entries())
      for (const side of [-1, 1])
        rider(model, row * 3 + side + 2, { x, y: 1.8, z: side * 0.7, scale: 0.8 }, row === 1);
    for (const x of [-2.7, 2.7])
      for (const z of [-1.35, 1.35]) model.bar([x, 1.9, z], [x, 5.1, z], 0.13, GILT, 6);
    for (let stripe = 0; stripe < 6; stripe++)
      model.box([1.05, 0.3, 3.3], stripe % 2 ? white : paint, { x: (stripe - 2.5) * 1.05, y: 5 });
    for (const x of [-1.8, 1.8])
      for (const z of [-1.4, 1.4])
        model.at({ x, y: 0.6, z, tilt: Math.PI / 2 }, () => model.cylinder(0.65, 0.4, DARK, { y: -0.2 }, 12));
  });
}
