/*
 * Draws a chair facing +x, with each side's legs, knob and rail made in one pass and the seat and
 * back slats added across them.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, painted, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FRAME = painted(WOOD);
const STRAW = material('#e8c878', { pattern: 'plank', size: 0.04 });

/** A farmhouse chair with a straw seat. */
export default function woodenChair(model: Model): void {
  inRoom(model, () => {
    for (const z of [-0.18, 0.18]) {
      model.bar([0.18, 0, z], [0.17, 0.45, z], 0.026, FRAME);
      // The rear leg runs on past the seat to a height of 1 and leans back, so it also forms the
      // post of the backrest.
      model.bar([-0.2, 0, z], [-0.26, 1, z * 0.95], 0.028, FRAME);
      model.ball(0.038, FRAME, { x: -0.26, y: 1.01, z: z * 0.95 }, 1);
      model.bar([0.17, 0.18, z], [-0.2, 0.18, z], 0.016, FRAME, 6);
    }
    model.cushion([0.44, 0.05, 0.44], STRAW, { x: -0.02, y: 0.43 }, 0.02);
    for (const y of [0.6, 0.75, 0.9])
      model.cushion([0.03, 0.09, 0.36], FRAME, { x: -0.22 - (y - 0.45) * 0.07, y }, 0.01);
  });
}
