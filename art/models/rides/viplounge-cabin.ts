/*
 * Builds the dining table that goes around the mast. Floor, underside, tablecloth and canopy are
 * profiles of radius and height given to `aroundMast`, and guests and poles get their places from
 * `seatsAround`. All of them use the `MAST` radius from the mast's own model, so the opening fits
 * if that radius changes.
 */
import type { View } from '../../catalogue.ts';
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { aroundMast, lightsAround, seatsAround } from './mast.ts';
import { MAST, VIOLET_LIGHT } from './viplounge.ts';

const CANOPY = [litPaint('#7a3fc0', 1.2), litPaint('#f4d58a', 1.1)];
const CLOTH = litPaint('#fffaf0', 1.1);

/** A round dining table for twelve with a canopy, around the mast. */
export default function skyLoungeCabin(model: Model, view: View): void {
  model.lot = 0;
  towardsTheViewer(model, 3, () => {
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.2, 0.8],
        [9.2, 0.8],
      ],
      material('#b98050', { pattern: 'plank', size: 0.9 }),
    );
    aroundMast(
      model,
      MAST,
      [
        [9.2, 0.8],
        [9, -0.3],
        [4, -1.8],
      ],
      litPaint('#5d2c98', 0.9),
    );
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.2, 3],
        [5.3, 3],
        [5.4, 1.6],
      ],
      CLOTH,
    );
    drawGuests(model);
    drawCanopy(model);
    lightsAround(model, [32, 9.2, 0.4], MAST, VIOLET_LIGHT, view);
    model.light(12, { y: 6, z: 5 }, '#ffc878', 1.6);
  });
}

function drawGuests(model: Model): void {
  const flame = material('#ffe2a0', { glow: '#ffb54a', strength: 3.4 });
  // After the half turn, +x points to the table. The chair at -1 is behind the guest, and the
  // plate at 2.3 lies 4.6 from the middle, on a cloth that reaches 5.3. Its height of 1.2 + 1.85
  // is just above the cloth at 3.
  for (const [index, { x, z, turn }] of seatsAround(12, 6.9, MAST).entries())
    model.at({ x, y: 1.2, z, turn: turn + Math.PI }, () => {
      model.cushion([0.5, 2.8, 1.8], GILT, { x: -1 }, 0.2);
      rider(model, index + 1, { scale: 0.95 });
      model.cylinder(0.62, 0.12, WHITE, { x: 2.3, y: 1.85 }, 10);
      // Every second guest has a flame, so there are six.
      if (index % 2) model.cylinder(0.16, 0.9, flame, { x: 3.2, y: 1.85 }, 6);
    });
}

function drawCanopy(model: Model): void {
  model.at({ y: 9.6 }, () => {
    aroundMast(
      model,
      MAST,
      [
        [MAST + 0.1, 3],
        [4, 1.4],
        [6.4, 0],
        [6.4, -0.7],
      ],
      (step) => cycle(CANOPY, Math.floor(step / 4)),
    );
  });
  // The poles start on the floor at 0.8 and end at 9.6, the height of the canopy's frame.
  for (const { x, z } of seatsAround(8, 6.1, MAST)) model.cylinder(0.15, 8.8, GILT, { x, y: 0.8, z }, 6);
}
