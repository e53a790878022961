/*
 * Builds a Ferris wheel whose rotation comes from the view, so that its pictures can form an
 * animation. The turn is worked out once and passed to the wheel, where it fixes a circle of
 * joints. The star, the bars between the two rims and the cabins are placed from these joints,
 * while the rims share only their radius. The legs and the coin stay still, with one pair of legs
 * behind the wheel and one in front.
 */
import type { View } from '../../catalogue.ts';
import { coin } from '../../kit/emblems.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  rotationOf,
  roundBed,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const RED_LIGHT = '#ff4438';
const STEEL = material('#f7f1e4', { gloss: 0.5, glow: '#ff6a3a', strength: 1.5 });
const STAR = material('#f2b632', { gloss: 0.7, glow: '#ffb52e', strength: 2.2 });
const LEG = litPaint('#c62f2b', 0.9);
const CABINS = [litPaint('#e23a34', 1.5), litPaint('#ffc53a', 1.5)];
const PANE = material('#7fc4e4', { gloss: 0.9, glow: '#ffd9a0', strength: 1.5 });
/**
 * HALF is half the gap between the two rims, so legs at HALF + 2 clear them. COUNT must stay even,
 * because star tips and cabin colours alternate and have to match where the circle closes.
 */
const [RADIUS, AXLE, COUNT, HALF] = [26, 36, 16, 2.4];
/** Compensates for the camera's angle, which makes upright objects look lower. */
const TALLER = 1.15;

/** The largest wheel: a golden star in a white rim, with closed cabins and a coin as its hub. */
export default function giantWheel(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [46.8, 46.8], material('#cfae94', { pattern: 'slab', size: 2.2 }), 15);
  floodlights(model, 18, '#ff9458', 10);
  model.cylinder([15, 13.6], 1.6, WHITE, { y: 0.4 }, 8);
  model.cylinder(13.2, 0.2, material('#b5443c', { pattern: 'slab', size: 1.6 }), { y: 2 }, 8);
  towardsTheViewer(model, 0, () => {
    drawLegs(model, -HALF - 2);
    model.at({ y: AXLE }, () => drawWheel(model, turn, view));
    drawLegs(model, HALF + 2);
    model.at({ y: AXLE - 5.6, z: HALF + 3.2, scale: [1, TALLER, 1] }, () => coin(model, 4.9, {}));
  });
  for (const [x, z] of [
    [-17, 17],
    [17, -17],
  ] as const)
    roundBed(model, 3.6, ['#e8403a', '#ffcf3f'], { x, y: 0.4, z });
  for (const [x, z] of [
    [19, 8],
    [8, 19],
  ] as const)
    ticketBooth(model, '#d8342f', { x, z });
  for (const [x, y, z] of [
    [4, AXLE, 4],
    [17, 22, -9],
    [-9, 22, 17],
    [7, 8, 7],
  ] as const)
    model.light(19, { x: x + 4, y, z: z + 4 }, '#ff9458', 0.9);
}

function drawWheel(model: Model, turn: number, view: View): void {
  // The ring's third coordinate becomes the height here. These points are already stretched by
  // TALLER, so drawing them inside the scaled block below would stretch them twice.
  const around = (count: number, radius: number, z: number) =>
    ringOf(count, radius, 0, { turn }).map(([x, , y]): Point => [x, y * TALLER, z]);
  const joints = around(COUNT, RADIUS, 0);
  for (const z of [-HALF, HALF]) {
    model.at({ z, scale: [1, TALLER, 1] }, () => {
      model.ring(RADIUS, 0.55, STEEL);
      model.ring(RADIUS * 0.88, 0.26, STEEL);
    });
    drawStar(model, joints, z);
  }
  runningLights(model, around(64, RADIUS + 0.9, HALF), RED_LIGHT, view, 0.5);
  for (const [index, [x, y]] of joints.entries()) {
    model.bar([x, y, -HALF], [x, y, HALF], 0.3, GILT, 6);
    drawCabin(model, index, [x * 1.09, y * 1.09, 0]);
  }
}

/** Every second joint is a tip of the star, so that the animation repeats after two cabins. */
function drawStar(model: Model, joints: readonly Point[], z: number): void {
  for (const [index, [x, y]] of joints.entries()) {
    // Sixteen joints give eight tips. A tip at 0.88 × 26 = 22.88 lands on the inner rim, and a
    // notch at 0.42 lies at 10.92. Joint 15 connects back to joint 0.
    const isTip = index % 2 === 0;
    const reach = isTip ? 0.88 : 0.42;
    const [nextX, nextY] = cycle(joints, index + 1);
    const nextReach = isTip ? 0.42 : 0.88;
    model.bar([x * reach, y * reach, z], [nextX * nextReach, nextY * nextReach, z], 0.5, STAR, 6);
    model.bar([x * 0.12, y * 0.12, z], [x * reach, y * reach, z], 0.2, isTip ? STAR : STEEL, 5);
    if (!isTip) model.bar([x * reach, y * reach, z], [x, y, z], 0.16, STEEL, 5);
  }
}

/** Cabins always hang upright. */
function drawCabin(model: Model, index: number, [x, y]: Point): void {
  const paint = cycle(CABINS, index);
  // Only the position follows the wheel, not its turn, which keeps the cabin level.
  model.at({ x, y: y - 2.6 }, () => {
    model.ball(2.3, paint, { y: 1.6, scale: [1, 0.8, 1] });
    model.cylinder(2.36, 1.7, PANE, { y: 1.7 }, 14);
    for (const [barX, , barZ] of ringOf(8, 2.3, 0))
      model.cylinder(0.16, 1.7, paint, { x: barX, y: 1.7, z: barZ }, 5);
    model.ball(2.42, paint, { y: 3.4, scale: [1, 0.45, 1] });
    model.ball(0.4, GILT, { y: 4.6 }, 1);
  });
}

function drawLegs(model: Model, z: number): void {
  const out = Math.sign(z) * 5;
  for (const x of [-13, 13]) {
    model.bar([x, 1, z + out], [0, AXLE, z], [1.2, 0.8], LEG, 10);
    model.cylinder([2, 1.7], 1.6, WHITE, { x, y: 1, z: z + out }, 10);
  }
  // At height 13 a leg has climbed 12 of its 35 units, so about 0.66 of its spread remains: 13 ×
  // 0.66 ≈ 8.6. Moving the beam means recalculating both values.
  model.bar([-8.6, 13, z + out * 0.66], [8.6, 13, z + out * 0.66], 0.5, GILT);
}
