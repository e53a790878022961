/*
 * Builds a park bench from four seat slats, four back slats and three frames of bent tubes. The
 * slats and tubes share no constants, so their heights and depths have to be kept in step by hand.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { DARK, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const SLAT = material('#c07a3e');

/** Wooden slats between cast-iron sides. */
export default function parkBench(model: Model): void {
  atPersonScale(model, 4.6, () => {
    for (let slat = 0; slat < 4; slat++)
      model.box([2, 0.06, 0.12], shaded(SLAT, 0.95 + 0.05 * slat), { y: 0.46, z: 0.22 - slat * 0.15 });
    // Each slat is 0.15 higher and 0.04 further back than the last, following the lean of the rear
    // tubes.
    for (let slat = 0; slat < 4; slat++)
      model.box([2, 0.12, 0.05], shaded(SLAT, 1 + 0.05 * slat), {
        y: 0.58 + slat * 0.15,
        z: -0.32 - slat * 0.04,
        tilt: -0.25,
      });
    for (const x of [-0.95, 0, 0.95]) {
      tube(
        model,
        [
          [x, 0, 0.34],
          [x, 0.25, 0.24],
          [x, 0.45, 0.28],
        ],
        0.045,
        DARK,
      );
      tube(
        model,
        [
          [x, 0, -0.4],
          [x, 0.3, -0.28],
          [x, 0.6, -0.34],
          [x, 1.15, -0.48],
        ],
        0.045,
        DARK,
      );
      // Zero counts as false, so the middle frame gets no armrest, which starts where the front
      // tube ends.
      if (x)
        tube(
          model,
          [
            [x, 0.45, 0.28],
            [x, 0.72, 0.36],
            [x, 0.78, 0.1],
            [x, 0.74, -0.36],
          ],
          0.045,
          DARK,
        );
    }
  });
}
