/*
 * Builds one picture of the ride with the turning bench. The share of the view becomes one full
 * turn about the axle, and nested frames pass it on: the arms turn with the axle frame, and the
 * bench hangs in a further frame near their ends with a small swing of its own. The towers stand
 * outside that frame and stay upright. The three constants for spacing, axle height and arm length
 * tie the parts together, so a change to one moves the towers, arms and bench to match.
 */
import type { View } from '../../catalogue.ts';
import { star } from '../../kit/emblems.ts';
import {
  floodlights,
  GILT,
  litPaint,
  pointsBetween,
  progressOf,
  rideGround,
  rider,
  roundBed,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const PINK_LIGHT = '#ff4fd0';
const TOWER = litPaint('#c738a8', 1.1);
const PANEL = material('#4a1c66', { gloss: 0.4, glow: '#a03cff', strength: 0.6 });
const BENCH = litPaint('#ffc93a', 0.8);
const [APART, AXLE, ARM] = [13.6, 17.5, 9.5];

/** A bench with two rows of seats that turns over between two towers. */
export default function topSpin(model: Model, view: View): void {
  const turn = progressOf(view) * 2 * Math.PI;
  rideGround(model, [30.6, 30.6], material('#c9c4d6', { pattern: 'slab', size: 2 }), 6);
  floodlights(model, 11, '#ff8ae0');
  towardsTheViewer(model, 0, () => {
    for (const side of [-1, 1]) model.at({ x: side * APART }, () => drawTower(model, side, view));
    model.at({ y: AXLE, tilt: turn }, () => {
      for (const side of [-1, 1]) drawArm(model, side * (APART - 2.6));
      // The swing is added to the turn of the arms. It is 0 at the top and the bottom and 0.5 at
      // the quarter turns, so the motion closes after a full turn. At the bottom the bench's
      // origin is at 17.5 - 7.9 = 9.6, and the upper backrest, which ends at 6.6, hangs down to
      // about 3, clear of the steel base.
      model.at({ y: ARM - 1.6, tilt: -0.5 * Math.sin(turn) }, () => drawBench(model, view));
    });
    model.box([17, 0.5, 8], STEEL, { y: 0.3 });
    for (const x of [-6, 0, 6]) model.light(13, { x, y: 12, z: 10 }, '#ff8ae0', 1);
  });
  for (const [x, z] of [
    [-2, 13],
    [13, -2],
  ] as const)
    roundBed(model, 1.9, ['#ff6fd0', '#ffd23a'], { x, y: 0.4, z });
  ticketBooth(model, '#c738a8', { x: 12, z: 12 });
}

function drawTower(model: Model, side: number, view: View): void {
  const height = 25;
  model.box([5.4, 1.4, 9], WHITE, { y: 0.3 });
  model.slab(
    [
      [-4, 1.4],
      [4, 1.4],
      [2.2, height],
      [-2.2, height],
    ],
    3,
    TOWER,
    { turn: Math.PI / 2 },
    0.2,
  );
  // The tilt follows the tower's edge, which moves in by 1.8 over a height of 23.6, or about
  // 0.076.
  model.box([2.2, height - 5, 0.5], PANEL, { y: 3, z: 3.15, tilt: -0.075 });
  for (const edge of [-1.35, 1.35])
    runningLights(
      model,
      pointsBetween(12, [edge, 2.6, 4.1], [edge, height - 0.6, 2.4]),
      PINK_LIGHT,
      view,
      0.42,
    );
  model.box([3.8, 1, 5.2], GILT, { y: height });
  model.at({ y: height + 3, turn: side * 0.1 }, () =>
    star(model, 2.5, material('#ffd84a', { gloss: 0.6, glow: '#ffd04a', strength: 2.6 }), {}, 0.9),
  );
  // The roll lays the cylinder along x, and `y: -3` centres its length of 6 on the tower. Its
  // inner end is at 13.6 - 3 = 10.6, so it passes through the arm at 11.
  model.at({ y: AXLE, z: 0, roll: Math.PI / 2 }, () => model.cylinder(1.8, 6, GILT, { y: -3 }, 16));
}

/** With a counterweight at the other end. */
function drawArm(model: Model, x: number): void {
  model.bar([x, -5.4, 0], [x, ARM, 0], 0.75, STEEL, 10);
  model.cushion([1.9, 3.6, 4.4], PANEL, { x, y: -7.6 }, 0.5);
}

/** Two rows, one higher than the other. */
function drawBench(model: Model, view: View): void {
  // Half of this is 10.2, which leaves the seats just inside the arms, whose middles are at 11.
  const width = 2 * (APART - 3.4);
  for (const [row, y, z] of [
    [0, 1, 0.6],
    [1, 3.6, -2],
  ] as const) {
    // The seat box starts 1 below `y`, so its top is at the height where the riders are placed.
    model.box([width, 1, 2.6], BENCH, { y: y - 1, z });
    model.box([width, 3, 0.6], TOWER, { y, z: z - 1.3 });
    for (let seat = 0; seat < 7; seat++)
      rider(model, seat + row * 3, { x: (seat - 3) * 2.75, y, z, turn: -Math.PI / 2 }, seat % 2 === row);
  }
  model.box([width + 1, 1.7, 0.5], TOWER, { y: -1.9, z: 2 });
  runningLights(
    model,
    pointsBetween(16, [-width / 2, -1.1, 2.4], [width / 2, -1.1, 2.4]),
    PINK_LIGHT,
    view,
    0.42,
  );
}
