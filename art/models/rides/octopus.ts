/*
 * Draws a ride with eight arms around a fixed head, for the moment given by the view. The main
 * function works out an angle and a lift for each arm, then draws the arm in a frame turned to
 * that angle, so the arm code can work along z alone. The lift bends the arm and also carries the
 * car, which keeps the two attached. The head is drawn outside the turned frames and does not
 * spin.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rider,
  rotationOf,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const PURPLE_LIGHT = '#b25cff';
const SKIN = litPaint('#8d4fd8', 1.1);
const SPOT = litPaint('#c79bf5', 1.2);
const CARS = [litPaint('#ff8b2e', 1), litPaint('#2fc4b8', 1)];
const COUNT = 8;

/** An octopus that moves its arms up and down, with a car in each. */
export default function octopus(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [30.6, 30.6], material('#b9c6cf', { pattern: 'slab', size: 2 }), 13);
  roundRailing(model, 14.4, WHITE);
  ticketBooth(model, '#8d4fd8', { x: 12.5, z: 12.5, scale: 0.95 });
  model.cylinder([7, 6], 1.2, material('#3c7fb8', { pattern: 'water', gloss: 0.5 }), { y: 0.4 }, 32);
  runningLights(model, ringOf(24, 7, 1.4), PURPLE_LIGHT, view, 0.4);
  for (let arm = 0; arm < COUNT; arm++) {
    const angle = turn + (arm / COUNT) * 2 * Math.PI;
    // The lift swings between 2.8 and 10, and odd arms run half a wave out of step. With turn and
    // progress at 0, arms 0, 1 and 2 get 6.4, about 3.9 and 10. Progress adds one whole wave as it
    // goes from 0 to 1.
    const lift = 6.4 + 3.6 * Math.sin(angle + Math.PI * (arm % 2) + 2 * Math.PI * progressOf(view));
    model.at({ turn: angle }, () => drawArm(model, arm, lift, view));
  }
  drawHead(model);
  floodlights(model, 10.5, '#c080ff');
}

/** An arm along z with glowing suckers. */
function drawArm(model: Model, index: number, lift: number, view: View): void {
  // The first two points ignore the lift, so the root of the arm stays put in the body while the
  // outer points rise and fall.
  const way: Point[] = [
    [0, 6, 1],
    [0, 6.6, 4],
    [0, lift * 0.4 + 3.4, 7],
    [0, lift + 1.2, 10],
    [0, lift + 2, 12],
  ];
  tube(model, way, 0.85, SKIN);
  // Bulbs sit on the three middle points, raised by the tube's radius of 0.85 so that they rest on
  // the arm instead of inside it.
  runningLights(
    model,
    way.slice(1, 4).map(([, y, z]): Point => [0, y + 0.85, z]),
    PURPLE_LIGHT,
    view,
    0.42,
  );
  // The post in the car is 3.6 high and starts at lift - 1.6, so it ends at lift + 2, the height
  // of the arm's tip. Change these numbers together.
  model.at({ y: lift - 1.6, z: 12.2 }, () => {
    const paint = cycle(CARS, index);
    model.ball(2.1, paint, { y: 0.9, scale: [1, 0.62, 0.95] });
    model.cylinder([0.7, 0.5], 3.6, SKIN, { y: 0, z: -0.6 }, 8);
    for (const side of [-0.85, 0.85])
      rider(model, index % 2 ? 2 : 4, { x: side, y: 0.8, z: 0.5, turn: -Math.PI / 2, scale: 0.85 }, true);
    model.ring(1.95, 0.24, GILT, { y: 1.3, tilt: Math.PI / 2 });
  });
}

function drawHead(model: Model): void {
  model.cylinder([4, 3.2], 5, SKIN, { y: 1.4 }, 20);
  model.at({ y: 12.4, turn: Math.PI / 4 }, () => {
    model.ball(5.3, SKIN, { scale: [1, 1.16, 1] }, 3);
    model.ball(4, SKIN, { y: -4.4, scale: [1, 0.7, 1] });
    for (const side of [-1, 1]) {
      model.ball(1.5, material('#ffffff', { gloss: 0.6, glow: '#ffffff', strength: 1 }), {
        x: side * 1.9,
        y: -0.3,
        z: 4.4,
        scale: [1, 1.2, 0.6],
      });
      // The pupil reaches z 5.6 and the white of the eye 5.3, so the pupil shows in front.
      model.ball(0.8, BLACK, { x: side * 1.7, y: -0.5, z: 5.2, scale: [1, 1.2, 0.5] });
      model.ball(0.8, material('#ff8fb5'), { x: side * 3.4, y: -2.4, z: 3.5, scale: [1, 0.6, 0.5] }, 1);
    }
    const smile: Point[] = [
      [-1.6, -2.2, 4.75],
      [0, -3.3, 4.6],
      [1.6, -2.2, 4.75],
    ];
    tube(model, smile, 0.26, shaded(SKIN, 0.35));
    for (const [x, y, z, size] of [
      [2.6, 3.6, 3, 1],
      [-3, 3, 2.8, 0.8],
      [0.2, 4.8, 3, 0.7],
      [4.4, 1.6, 1.2, 0.7],
      [-4.6, 0.8, 0.6, 0.7],
    ] as const)
      model.ball(size, SPOT, { x, y, z, scale: [1, 0.8, 1] }, 1);
  });
}
