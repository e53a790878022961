/*
 * Builds the mast with its stage and crown. The parts are stacked from the ground up, and `TOP`
 * ties the mast and the crown together, so a new height moves both. The lights on the mast have
 * levels of their own and do not follow it. `MAST` and the violet colour are exported because the
 * table's model must fit around the same mast and match its lights.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { ribbedMast } from './mast.ts';

export const MAST = 2;
export const VIOLET_LIGHT = '#a86bff';
const VIOLET = litPaint('#6b34ad', 1.1);
const LIT_GOLD = material('#f0b93a', { gloss: 0.8, glow: '#ffb52e', strength: 1.5 });
const TOP = 38;

/** A golden mast with a crown, on a velvet stage. The table has a picture of its own. */
export default function skyLounge(model: Model, view: View): void {
  rideGround(model, [30.6, 30.6], material('#d9cbd8', { pattern: 'slab', size: 2 }), 10);
  roundRailing(model, 14, GILT);
  floodlights(model, 11, '#c08aff');
  for (const [x, z] of [
    [13.4, 9],
    [9, 13.4],
  ] as const)
    ticketBooth(model, '#6b34ad', { x, z, scale: 0.8 });
  // Each step is 0.7 high but starts 0.6 above the last, so they overlap by 0.1 and leave no gap.
  // The tops are at 1.1, 1.7 and 2.3.
  for (const [step, radius] of [11.4, 10.4, 9.4].entries())
    model.cylinder(radius, 0.7, step % 2 ? LIT_GOLD : VIOLET, { y: 0.4 + step * 0.6 }, 40);
  runningLights(model, ringOf(28, 11.1, 1.3), VIOLET_LIGHT, view, 0.42);
  ribbedMast(model, MAST, 2, TOP - 1, LIT_GOLD);
  for (const level of [10, 17, 24, 31])
    runningLights(model, ringOf(8, MAST + 0.2, level, { turn: Math.PI / 4 }), VIOLET_LIGHT, view, 0.44);
  drawCrown(model, view);
  for (const [y, reach] of [
    [9, 5],
    [23, 5],
    [42, 8],
  ] as const)
    model.light(16, { x: reach, y, z: reach }, '#c99aff', 1);
}

function drawCrown(model: Model, view: View): void {
  const gems = [litPaint('#ff4f7a', 1.6), litPaint('#4fd0ff', 1.6), litPaint('#5de07a', 1.6)];
  const cap: FlatPoint[] = [
    [5.2, 1.4],
    [5.4, 4],
    [4.2, 6.4],
    [0.01, 7.4],
  ];
  model.at({ y: TOP + 0.4, scale: 1.15 }, () => {
    // With the scale, this collar starts at 38.4 - 1.8 * 1.15, about 36.3, so it reaches down past
    // the end of the mast at `TOP - 1`.
    model.cylinder([2, 5.4], 2, LIT_GOLD, { y: -1.8 }, 24);
    model.revolve(cap, VIOLET, {}, 24);
    model.cylinder([5.6, 5.8], 2, LIT_GOLD, {}, 32);
    // Twelve gems share three colours, so each colour comes back four times.
    for (const [index, [x, , z]] of ringOf(12, 5.85, 0, { turn: Math.PI / 4 }).entries())
      model.ball(0.62, cycle(gems, index), { x, y: 1, z }, 1);
    for (const [index, [x, , z]] of ringOf(8, 5.7, 0, { turn: Math.PI / 8 }).entries()) {
      const height = index % 2 ? 5 : 6.2;
      // `atan2(x, z)` turns each spike's z axis outwards. The tilt then leans it away from the
      // middle, and the scale of 0.4 makes it thin in that direction.
      model.at({ x, y: 1.8, z, turn: Math.atan2(x, z), tilt: 0.16 }, () => {
        model.cylinder([1.5, 0.3], height, LIT_GOLD, { scale: [1, 1, 0.4] }, 8);
        model.ball(0.72, LIT_GOLD, { y: height + 0.4 }, 1);
      });
    }
    runningLights(model, ringOf(24, 6, 2.1), VIOLET_LIGHT, view, 0.4);
  });
}
