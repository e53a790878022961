/*
 * Models one log boat lying along the x axis, with its lamp at the positive end.
 */
import { litPaint, rider } from '../../kit/funfair.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const BARK = litPaint('#8a4f24', 0.5);
const WOOD = material('#e6b87c', { glow: '#ffc070', strength: 0.7 });

/** A hollow log with three people. */
export default function floatingLog(model: Model): void {
  model.lot = 0;
  model.at({ y: 1 }, () => {
    model.bar([-4, 0, 0], [4.2, 0.2, 0], 1.65, BARK, 14);
    // The pale end discs are narrower than the log, 1.4 against 1.65, so a rim of bark stays
    // visible around the cut wood.
    for (const x of [-4.05, 4.25]) model.bar([x, 0.1, 0], [x + 0.12, 0.1, 0], 1.4, WOOD, 14);
    // A radius of 1.74 lifts these dark bands slightly above the bark.
    for (const x of [-3, -1, 1, 3]) model.bar([x, 0.1, 0], [x + 0.5, 0.1, 0], 1.74, shaded(BARK, 0.75), 14);
    model.cushion([6.4, 0.7, 2.2], shaded(WOOD, 0.7), { x: -0.2, y: 0.95 }, 0.3);
    for (const [seat, x] of [-2.4, -0.1, 2.2].entries())
      rider(model, seat * 2 + 1, { x, y: 1.1, scale: 0.98 }, seat < 2);
    model.ball(0.42, material('#fff2d2', { glow: '#ffd28a', strength: 3.2 }), { x: 4.4, y: 1.3 }, 1);
  });
  model.light(6, { x: 2, y: 5 }, '#ffd09a', 1);
}
