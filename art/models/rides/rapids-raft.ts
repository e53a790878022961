/*
 * Draws one raft around its own centre: a ring of tubes, a floor, a wheel, riders and lanterns.
 * Ring points supply x and z, and each part sets its own height. The even number of tubes lets the
 * two colours alternate all the way round.
 */
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const RUBBER = [litPaint('#ff7a2a', 0.7), litPaint('#fff3dc', 0.6)];

/** A round raft with five people around a wheel. */
export default function raft(model: Model): void {
  model.lot = 0;
  for (const [index, [x, , z]] of ringOf(12, 3.5, 0).entries())
    model.ball(1.15, cycle(RUBBER, index), { x, y: 0.6, z, scale: [1, 0.8, 1] });
  model.cylinder(3.4, 0.5, material('#6b4a34'), { y: 0.3 }, 20);
  model.cylinder(0.2, 2, GILT, { y: 0.8 }, 8);
  model.ring(0.9, 0.18, GILT, { y: 2.7, tilt: Math.PI / 2 });
  // The angle from `atan2` points outwards, and the added quarter turn makes the riders face the
  // wheel.
  for (const [index, [x, , z]] of ringOf(5, 2.3, 0, { turn: 0.4 }).entries())
    rider(model, index, { x, y: 0.7, z, turn: Math.atan2(x, z) + Math.PI / 2, scale: 0.95 }, index === 2);
  const lantern = material('#fff2d2', { glow: '#ffc878', strength: 3 });
  for (const [x, , z] of ringOf(4, 4.2, 0)) model.ball(0.3, lantern, { x, y: 1.5, z }, 1);
  model.light(7, { y: 4.6 }, '#ffc878', 1.2);
}
