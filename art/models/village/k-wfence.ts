import { atPersonScale } from '../../kit/farm.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const POLE = material('#a8703f');

/** Split rails between rough posts. Several in a row form a continuous fence. */
export default function railFence(model: Model): void {
  atPersonScale(model, 7.9, () => {
    for (const x of [-2.6, 0, 2.6]) {
      model.bar([x, 0, 0], [x, 1.25, 0], [0.14, 0.12], shaded(POLE, 0.85), 7);
      model.bar([x, 1.25, 0], [x, 1.29, 0], 0.1, material('#e2b077'), 7);
    }
    for (const [y, bend] of [
      [0.35, 0.04],
      [0.68, -0.05],
      [1, 0.03],
    ] as const) {
      model.bar([-2.67, y, 0.1], [0.1, y + bend, 0.1], 0.075, shaded(POLE, 1.1), 6);
      model.bar([-0.1, y - bend, 0.1], [2.67, y, 0.1], 0.075, shaded(POLE, 1.2), 6);
    }
    for (const x of [-2.2, -0.4, 1.5])
      model.ball(
        0.16,
        material('#5fae3a', { pattern: 'leaf' }),
        { x, y: 0.05, z: 0.25, scale: [1.6, 1, 1] },
        0,
      );
  });
}
