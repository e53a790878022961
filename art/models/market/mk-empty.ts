/*
 * Draws a plain stall in the default wood: with no goods the crate loop of marketStall does
 * nothing, and without drawSign no sign posts are raised. The ground callback adds the rest,
 * placing some of it on the counter through COUNTER and COUNTER_TOP.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { barrel, COUNTER, COUNTER_TOP, marketStall } from './stall.ts';

/** A stall without a seller. */
export default function emptyStall(model: Model, view: View): void {
  marketStall(model, view, {
    goods: [],
    drawGround: () => {
      drawBox(model, { x: -4.6, y: 0.35, z: 5.2, turn: 0.2 });
      drawBox(model, { x: -4.3, y: 1.7, z: 5.1, turn: -0.25 });
      drawBox(model, { x: -3.4, y: COUNTER_TOP, z: COUNTER, turn: 0.1 });
      barrel(model, { x: 5, y: 0.3, z: 5 });
      model.cushion([4, 0.7, 1.8], material('#e8d8b0'), { x: 2.6, y: COUNTER_TOP, z: COUNTER }, 0.3);
    },
  });
}

function drawBox(model: Model, place: Placement): void {
  const slat = shaded(WOOD, 1.35);
  model.at(place, () => {
    model.box([3, 0.2, 2.4], shaded(WOOD, 0.7));
    for (const side of [-1, 1]) {
      // The slats span 0.05 to 0.55 and 0.75 to 1.25, which leaves a gap of 0.2 between the rows.
      for (const y of [0.05, 0.75]) {
        model.box([3, 0.5, 0.15], slat, { y, z: side * 1.2 });
        model.box([0.15, 0.5, 2.4], slat, { x: side * 1.5, y });
      }
    }
  });
}
