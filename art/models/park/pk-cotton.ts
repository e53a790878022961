/*
 * Grows two candyfloss clouds out of paper cones on a round kiosk. Both come from drawCloud and
 * differ in colour, place and scale; their x and z add up to zero, which sets them side by side
 * across the diagonal.
 */
import { ringOf } from '../../kit/glass.ts';
import { roundKiosk } from '../../kit/kiosk.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

/** Pink and blue candyfloss on paper cones. */
export default function cottonCandyStall(model: Model): void {
  roundKiosk(model, material('#9fd8f4'), '#ff8fc0', () => {
    drawCloud(model, '#ff9fce', { x: 0.9, z: -0.9, scale: 1.12 });
    drawCloud(model, '#8fd4ff', { x: -1.3, z: 1.3, scale: 0.74 });
  });
}

function drawCloud(model: Model, color: string, place: Placement): void {
  const sugar = material(color, { glow: color, strength: 0.16 });
  model.at(place, () => {
    model.cylinder([0.12, 1], 3, WHITE, {}, 16);
    // Rows hold ring radius, height, ball size and count, bulging in the middle and closing at the
    // top.
    for (const [radius, y, size, count] of [
      [1.2, 3.1, 1.05, 6],
      [1.75, 4.4, 1.25, 7],
      [1.3, 5.9, 1.15, 6],
      [0.3, 6.9, 1, 3],
    ] as const) {
      // Using the height as the turn keeps the balls of successive rings from lining up.
      for (const [x, , z] of ringOf(count, radius, 0, { turn: y }))
        model.ball(size * (0.85 + 0.3 * model.random()), sugar, { x, y, z }, 2);
    }
  });
}
