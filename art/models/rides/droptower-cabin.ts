/*
 * Draws the ring of seats that surrounds the drop tower's mast. It takes MAST from the tower
 * itself, so that the opening, seats and lights fit around it.
 */
import type { View } from '../../catalogue.ts';
import { litPaint, rider } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { MAST, RED_LIGHT } from './droptower.ts';
import { aroundMast, lightsAround, seatsAround } from './mast.ts';

const SEATS = [litPaint('#ffc52e', 1.4), litPaint('#e0392c', 1.4)];

/** Seats around the mast that face outwards. */
export default function dropTowerCabin(model: Model, view: View): void {
  model.lot = 0;
  towardsTheViewer(model, 2.6, () => {
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.2, 4.4],
        [4.4, 4.4],
        [4.6, 0.8],
        [6.9, 0.8],
        [6.9, 0],
      ],
      (step) => cycle(SEATS, Math.floor(step / 4)),
    );
    for (const [index, { x, z, turn }] of seatsAround(12, 5.6, MAST).entries())
      model.at({ x, y: 0.8, z, turn }, () => {
        rider(model, index, {}, index % 2 === 0);
        model.cushion([0.5, 0.4, 1.8], DARK, { x: 0.8, y: 1.1 }, 0.1);
        for (const foot of [-0.4, 0.4]) model.bar([0.7, 0.1, foot], [1.6, -1.3, foot], 0.22, WHITE, 5);
      });
    model.light(9, { y: 7, z: 9 }, '#ffb08a', 1.6);
    lightsAround(model, [24, 4.5, 4.5], MAST, RED_LIGHT, view);
  });
}
