/*
 * Draws a pendulum ride whose movement comes from the view alone. The rear legs come first, then
 * the swinging arm with the disc, then the axle and the front legs with their lights. The disc is
 * nested in the group of the arm, so it swings with it and also spins about its own middle.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  pointsBetween,
  progressOf,
  rideGround,
  rider,
  rotationOf,
  roundBed,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const GREEN_LIGHT = '#2aff6e';
const LEG = litPaint('#22a55a', 1);
const ARM = litPaint('#f3efe2', 0.8);
const DISC = [litPaint('#2fcf74', 1.3), litPaint('#ffd23a', 1.2)];
/**
 * The disc hangs REACH below the AXLE, so its middle is at 37 - 25 = 12 at rest. SWING is the
 * largest roll in radians, about 66 degrees.
 */
const [AXLE, REACH, SWING, SEATS] = [37, 25, 1.15, 16];

/** A disc with seats on a pendulum. */
export default function frisbee(model: Model, view: View): void {
  rideGround(model, [46.8, 46.8], material('#b9cdbb', { pattern: 'slab', size: 2.2 }), 12);
  floodlights(model, 17, '#6fffa0', 10);
  towardsTheViewer(model, 0, () => {
    drawLegs(model, -7);
    // The sine starts and ends a round at 0, so the swing repeats without a jump. At progress 0.25
    // the roll is 1.15, which carries the disc about 22.8 sideways and up to a height of 26.8.
    model.at({ y: AXLE, roll: SWING * Math.sin(2 * Math.PI * progressOf(view)) }, () => {
      model.bar([0, 3.6, 0], [0, -REACH, 0], [1.5, 1], ARM, 12);
      model.cushion([4.4, 4, 4.4], DISC[0] ?? LEG, { y: 2 }, 0.8);
      runningLights(model, pointsBetween(16, [0, -2.6, 1.7], [0, -REACH + 2, 1.4]), GREEN_LIGHT, view, 0.5);
      model.at({ y: -REACH, turn: rotationOf(view, SEATS) }, () => drawDisc(model, view));
    });
    model.at({ y: AXLE, z: -8, tilt: Math.PI / 2 }, () => model.cylinder(2.1, 16, GILT, {}, 16));
    drawLegs(model, 7, view);
    model.cylinder([11, 10.4], 1.2, STEEL, { y: 0.4 }, 32);
    for (const x of [-14, 14]) model.light(17, { x, y: 18, z: 12 }, '#7affa8', 0.9);
    model.light(18, { y: 12, z: 15 }, '#7affa8', 0.9);
  });
  for (const [x, z] of [
    [-18, 18],
    [18, -18],
    [-18, -18],
  ] as const)
    roundBed(model, 3.6, ['#ffd23a', '#ffffff'], { x, y: 0.4, z });
  ticketBooth(model, '#22a55a', { x: 18.6, z: 18.6, scale: 1.05 });
}

/** All seats face inwards. */
function drawDisc(model: Model, view: View): void {
  model.cylinder([7.4, 8.4], 1.6, WHITE, { y: -1.8 }, 32);
  // Each wedge is one triangle from two neighbouring rim points to a middle raised by 0.6, which
  // makes a shallow cone. The last wedge wraps to the first point, and as SEATS is even, its two
  // colours also alternate there.
  for (const [wedge, from] of ringOf(SEATS, 8.4, 0).entries()) {
    const to = cycle(ringOf(SEATS, 8.4, 0), wedge + 1);
    model.triangles([...from, ...to, 0, 0.6, 0], cycle(DISC, wedge));
  }
  model.cylinder([2.4, 1.6], 3, GILT, {}, 16);
  // Half a step of turn puts each seat in the middle of a wedge instead of on a seam.
  for (const [seat, [x, , z]] of ringOf(SEATS, 7.4, 0, { turn: Math.PI / SEATS }).entries()) {
    // The arctangent gives the outward direction, and the added quarter turn makes the local +x
    // axis point to the middle. The cushion at x -1.1 is therefore a backrest on the outer side.
    const turn = Math.atan2(x, z) + Math.PI / 2;
    model.at({ x, y: -0.1, z, turn }, () => {
      model.cushion([0.8, 3.4, 2.4], cycle(DISC, seat), { x: -1.1 }, 0.3);
      rider(model, seat % 2 ? 2 : 4, { y: 0.3, scale: 0.92 }, seat % 2 === 0);
    });
  }
  runningLights(model, ringOf(32, 8.6, -0.6), GREEN_LIGHT, view, 0.46);
}

function drawLegs(model: Model, z: number, view?: View): void {
  const out = Math.sign(z) * 4;
  for (const side of [-1, 1]) {
    const foot: Point = [side * 15, 0.8, z + out];
    model.bar(foot, [0, AXLE, z], [1.5, 1], LEG, 10);
    model.cylinder([2.6, 2.1], 1.5, WHITE, { x: foot[0], y: 0.3, z: foot[2] }, 12);
    // The rear legs get no view and so no bulbs. The row is moved towards +z, which is the outer
    // face only for the front legs.
    if (view)
      runningLights(
        model,
        pointsBetween(20, [side * 14, 4, z + out * 0.9 + 1.4], [side * 0.6, AXLE - 2, z + 1.2]),
        GREEN_LIGHT,
        view,
        0.5,
      );
  }
}
