/*
 * Draws the ring of seats apart from the tower, but takes the mast radius and the light colour
 * from the tower's model so that the two match. Three bands of shell and gold go around the mast
 * from top to bottom, and the riders and bulbs follow.
 */
import type { View } from '../../catalogue.ts';
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { ICE_LIGHT, MAST } from './korltower.ts';
import { aroundMast, lightsAround, seatsAround } from './mast.ts';

const SHELL = [litPaint('#2458d8', 1.6), litPaint('#e9f6fb', 1.6)];

/** A cut gemstone in a golden setting, with a seat on each face. */
export default function skyDropCabin(model: Model, view: View): void {
  model.lot = 0;
  towardsTheViewer(model, 2.8, () => {
    // The paint changes every four steps, shifted by two: steps 2 to 5 take the second paint, and
    // 6 to 9 the first again.
    const faces = (step: number) => cycle(SHELL, Math.floor((step + 2) / 4));
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.2, 6.2],
        [3.4, 6.2],
        [5, 3.6],
      ],
      faces,
    );
    aroundMast(
      model,
      MAST,
      [
        [5, 3.6],
        [4.8, 0.9],
        [7.2, 0.9],
        [7, 0.2],
      ],
      GILT,
    );
    aroundMast(
      model,
      MAST,
      [
        [7, 0.2],
        [3.2, -2],
      ],
      faces,
    );
    for (const [index, { x, z, turn }] of seatsAround(12, 5.9, MAST).entries())
      model.at({ x, y: 0.9, z, turn }, () => {
        rider(model, index + 3, {}, index % 3 !== 1);
        model.cushion([0.5, 0.4, 1.8], material('#1d3f70'), { x: 0.8, y: 1.1 }, 0.1);
      });
    model.light(9, { y: 7, z: 10 }, '#bfeaff', 1.6);
    lightsAround(model, [24, 5, 3.9], MAST, ICE_LIGHT, view);
  });
}
