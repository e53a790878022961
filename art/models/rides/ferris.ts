/*
 * Draws the whole wheel in one picture, from the ground and the platform to the rear legs, the
 * wheel and the front legs. A single turn, taken from the view, places the joints, and these
 * joints carry the spokes, the cross bars and the gondolas, so all of them move together. The
 * wheel is drawn in a group whose origin is the axle, so its parts use coordinates relative to the
 * hub.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  railing,
  rideGround,
  rider,
  rotationOf,
  roundBed,
  runningLights,
  stripedCone,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const BLUE_LIGHT = '#4aa8ff';
const RIM = material('#f6f3ea', { gloss: 0.4, glow: BLUE_LIGHT, strength: 1.3 });
const SPOKE = material('#8fc7ea', { gloss: 0.4, glow: BLUE_LIGHT, strength: 0.4 });
const LEG = litPaint('#2f74c4', 0.35);
const CABINS = ['#ff8a3c', '#28b5a4'].map((color) => litPaint(color, 1.3));
/**
 * HALF is half the width of the wheel: its two sides stand at z -2.6 and 2.6, and the legs and the
 * axle are measured from there.
 */
const [RADIUS, AXLE, COUNT, HALF] = [20.5, 26.5, 12, 2.6];

/** Open gondolas with parasols on a white steel wheel, which stands along the street. */
export default function ferrisWheel(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [46.8, 46.8], material('#c9cfd6', { pattern: 'slab', size: 2 }), 12);
  floodlights(model, 13, '#7ab8ff', 8);
  drawStation(model);
  drawLegs(model, -HALF - 1.6);
  model.at({ y: AXLE }, () => {
    // The ring comes as a flat circle in x and z. Taking its third coordinate as the height sets
    // it upright.
    const joints = ringOf(COUNT, RADIUS, 0, { turn }).map(([x, , y]): Point => [x, y, 0]);
    for (const z of [-HALF, HALF]) drawSide(model, joints, z);
    for (const [index, [x, y]] of joints.entries()) {
      model.bar([x, y, -HALF], [x, y, HALF], 0.2, GILT, 6);
      drawGondola(model, index, [x, y, 0]);
    }
    // There are 48 bulbs for 12 cabins, four to each, and they use the same turn as the joints, so
    // they keep their place on the rim.
    const bulbs = ringOf(48, RADIUS + 0.7, 0, { turn }).map(([x, , y]): Point => [x, y, HALF]);
    runningLights(model, bulbs, BLUE_LIGHT, view, 0.42);
    // The tilt lays the cylinder along z. It starts at -4.6 and is 9.2 long, so it ends at 4.6,
    // just beyond the leg tops at 4.2.
    model.at({ z: -HALF - 2, tilt: Math.PI / 2 }, () => model.cylinder(1.4, 2 * HALF + 4, GILT, {}, 14));
  });
  drawLegs(model, HALF + 1.6);
  for (const [x, y] of [
    [0, AXLE],
    [-13, 14],
    [13, 14],
  ] as const)
    model.light(17, { x, y, z: 7 }, '#7ab8ff', 0.9);
}

function drawSide(model: Model, joints: readonly Point[], z: number): void {
  for (const [radius, thick] of [
    [RADIUS, 0.42],
    [RADIUS * 0.84, 0.24],
  ] as const)
    model.ring(radius, thick, RIM, { z });
  for (const [index, [x, y]] of joints.entries()) {
    model.bar([0, 0, z], [x, y, z], 0.2, SPOKE, 6);
    const [nextX, nextY] = cycle(joints, index + 1);
    // The middle of the chord between two joints is 0.966 of the radius from the hub. Twice 0.435
    // is 0.87, and 0.87 * 0.966 = 0.84, which puts the point on the inner ring. A change of COUNT
    // or of the 0.84 needs a new factor.
    const [midX, midY] = [(x + nextX) * 0.435, (y + nextY) * 0.435];
    for (const [endX, endY] of [
      [x, y],
      [nextX, nextY],
    ] as const)
      model.bar([midX, midY, z], [endX, endY, z], 0.14, RIM, 5);
  }
}

function drawGondola(model: Model, index: number, [x, y]: Point): void {
  const paint = cycle(CABINS, index);
  // Only the position follows the joint and no turn is passed on, so a gondola hangs upright at
  // each angle of the wheel. The pole is 4.6 * 1.22 = 5.6 long, the same as the drop, so its top
  // meets the joint.
  model.at({ x, y: y - 5.6, scale: 1.22 }, () => {
    model.cylinder([1.5, 2.2], 1.5, paint, {}, 12);
    model.cylinder(2.3, 0.3, WHITE, { y: 1.4 }, 12);
    for (const side of [-1, 1])
      rider(model, index % 2 ? 2 : 3 + side, { x: side * 0.9, y: 0.7, scale: 0.82 });
    model.cylinder(0.14, 4.6, GILT, {}, 6);
    stripedCone(model, [2.6, 1.3], [paint, WHITE], 8, { y: 4 }, 0.3);
  });
}

function drawLegs(model: Model, z: number): void {
  // The sign of z splays the feet away from the wheel on either side: legs at 4.2 stand on feet at
  // 7.6.
  const out = Math.sign(z);
  for (const x of [-11, 11]) {
    model.bar([x, 0.3, z + out * 3.4], [0, AXLE, z], [0.8, 0.55], LEG, 10);
    model.box([3, 0.9, 3], WHITE, { x, y: 0.3, z: z + out * 3.4 });
  }
  // At height 10 a leg has covered 37% of its way up, so it is about 7 from the middle and 2.1
  // out. The ends of the cross bar therefore lie on the legs.
  model.bar([-7, 10, z + out * 2.1], [7, 10, z + out * 2.1], 0.4, LEG);
}

function drawStation(model: Model): void {
  model.cylinder([14.6, 14], 0.5, material('#e9dcc0', { pattern: 'slab', size: 1.6 }), { y: 0.3 }, 36);
  model.box([15, 1.4, 9], material('#b8814e', { pattern: 'plank', size: 0.9 }), { y: 0.3 });
  // The two railings start 4 to each side of the middle, which leaves a gap 8 wide for the
  // entrance.
  for (const side of [-1, 1])
    railing(
      model,
      [4, 7.5, 11, 14.5].map((x) => [side * x, 18.6]),
      WHITE,
    );
  for (const [x, z] of [
    [-17.4, 17.4],
    [-17.4, -17.4],
    [17.4, -17.4],
  ] as const)
    roundBed(model, 3.8, ['#3f8fe8', '#ffffff', '#ff8fb5'], { x, y: 0.4, z });
  ticketBooth(model, '#2f86e0', { x: 18.4, z: 18.4 });
}
