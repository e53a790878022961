/*
 * Builds a chair swing: a fixed mast, and above it a leaning frame that holds the roof and the
 * chairs. The lean is applied outside the turn, so its direction stays put while the roof stripes
 * and the chairs go round below it. Roof and chairs must get the same turn, or the chairs would
 * drift against the stripes.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  rider,
  rotationOf,
  roundRailing,
  runningLights,
  stripedCone,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const YELLOW_LIGHT = '#ffc81e';
const YELLOW = litPaint('#ffcc2f', 1.4);
const RED = litPaint('#e5432f', 1.1);
const SEATS = [litPaint('#e5432f', 0.4), litPaint('#2f86e0', 0.4)];
const [COUNT, TOP, RIM] = [12, 25, 9];

/** Chairs on long chains below a tilted yellow roof. */
export default function chairSwing(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [30.6, 30.6], material('#d8c3a0', { pattern: 'slab', size: 2 }), 15);
  roundRailing(model, 14, WHITE);
  ticketBooth(model, '#ffb92f', { x: 12.2, z: 12.2, scale: 0.95 });
  model.cylinder([5, 4.4], 1, RED, { y: 0.4 }, 24);
  drawMast(model, view);
  model.at({ y: TOP, tilt: 0.1, roll: -0.1 }, () => {
    drawTent(model, turn, view);
    // A ring of radius 1 gives each seat a plain direction, which drawSeat multiplies by its own
    // distances.
    for (const [seat, [x, , z]] of ringOf(COUNT, 1, 0, { turn }).entries()) drawSeat(model, seat, x, z);
  });
  floodlights(model, 10.5, '#ffc04a');
}

function drawMast(model: Model, view: View): void {
  model.cylinder([2.6, 1.9], TOP - 1, YELLOW, { y: 1.2 }, 12);
  // The bands shrink by 0.1 each to follow the taper of the mast. The rows of lights sit about
  // midway between them, for example 5.4 between the bands at 3 and 7.2.
  for (let band = 0; band < 5; band++) model.cylinder(2.75 - band * 0.1, 0.7, RED, { y: 3 + band * 4.2 }, 12);
  for (const level of [5.4, 9.6, 13.8, 18])
    runningLights(model, ringOf(8, 2.7, level, { turn: 0.39 }), YELLOW_LIGHT, view, 0.4);
}

function drawTent(model: Model, turn: number, view: View): void {
  model.cylinder([3, RIM], 3, RED, { y: -3 }, 24);
  model.cylinder(RIM + 0.2, 1.3, GILT, {}, 24);
  model.at({ turn }, () => stripedCone(model, [RIM + 0.9, 4.4], [YELLOW, RED], COUNT * 2, { y: 1.5 }));
  runningLights(model, ringOf(24, RIM + 0.6, 0.7), YELLOW_LIGHT, view, 0.46);
  model.ball(1.1, material('#fff0b0', { glow: '#ffd75a', strength: 3.4 }), { y: 6.4 });
}

/** Two chains from the rim of the roof to a chair that faces forwards. */
function drawSeat(model: Model, index: number, x: number, z: number): void {
  const [out, down] = [13.4, -12.4];
  const heading = Math.atan2(x, z);
  // Both chains start at one point, 8.6 from the axis, and end 1.6 apart along the direction of
  // travel, which is (z, -x) for the outward direction (x, z). From 8.6 to 13.4 they lean
  // outwards, as if the ride were at speed.
  for (const side of [-0.8, 0.8])
    model.bar(
      [x * (RIM - 0.4), 0, z * (RIM - 0.4)],
      [x * out + z * side, down + 3.6, z * out - x * side],
      0.09,
      DARK,
      4,
    );
  // The chair leans with its chains, and heading turns its +x side, where the feet are, along the
  // circle.
  model.at({ x: x * out, y: down, z: z * out, turn: heading, tilt: -0.36 }, () => {
    model.cushion([2, 0.5, 2.1], cycle(SEATS, index), {}, 0.2);
    model.cushion([0.5, 2, 2.1], cycle(SEATS, index), { x: -0.9 }, 0.2);
    rider(model, index % 2 ? 3 : 1, { y: 0.4 }, index % 2 === 0);
    for (const foot of [-0.45, 0.45]) model.bar([0.6, 0.5, foot], [1.9, -0.7, foot], 0.24, DARK, 6);
  });
}
