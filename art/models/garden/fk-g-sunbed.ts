/*
 * Draws the lounger in two parts: a flat seat on a wooden frame, then a backrest in its own
 * sloping placement that starts where the seat ends. The hat comes last, just above the seat
 * cushions.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const CORAL = material('#ee4f45');
const STRAW = material('#e3bf73', { pattern: 'rough', size: 0.1 });

/** A lounger with a striped cushion and a straw hat. */
export default function sunbed(model: Model): void {
  inGarden(model, 1.1, () => {
    for (const z of [-0.33, 0.33]) {
      model.box([1.5, 0.05, 0.06], WOOD, { y: 0.27, z });
      for (const x of [-0.6, 0.64]) model.box([0.06, 0.28, 0.05], WOOD, { x, z });
    }
    // Pads are 0.15 wide on a pitch of 0.145, so neighbours overlap by 0.005 and show no gap. The
    // seventh pad is coral, so the backrest starts with white to continue the stripes.
    for (let part = 0; part < 7; part++)
      model.cushion([0.15, 0.08, 0.62], part % 2 ? WHITE : CORAL, { x: 0.67 - part * 0.145, y: 0.32 }, 0.03);
    model.at({ x: -0.26, y: 0.32, roll: -0.72 }, () => {
      model.box([0.72, 0.03, 0.68], WOOD, { x: -0.33, y: -0.02 });
      for (let part = 0; part < 5; part++)
        model.cushion(
          [0.15, 0.08, 0.62],
          part % 2 ? CORAL : WHITE,
          { x: -0.06 - part * 0.145, y: 0.01 },
          0.03,
        );
      model.cushion([0.2, 0.1, 0.44], WHITE, { x: -0.56, y: 0.07 }, 0.045);
    });
    model.at({ x: 0.4, y: 0.405, z: 0.08 }, () => {
      model.cylinder(0.2, 0.015, STRAW, {}, 24);
      model.cylinder([0.11, 0.09], 0.1, STRAW, {}, 20);
      model.cylinder(0.113, 0.03, material('#2f7f8c'), { y: 0.012 }, 20);
    });
  });
}
