/*
 * Builds a simulator ride from a fixed base, four legs and a tilted capsule. The legs and the
 * capsule are turned towards the viewer together. Their positions are set separately, so the heads
 * of the legs must be adjusted by hand when the capsule's height or tilt changes.
 */
import { GILT, litPaint, rideGround, rider } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const HULL = litPaint('#6a4be0', 1);
const CYAN = material('#5fe6ff', { gloss: 0.9, glow: '#22dcff', strength: 2.4 });
const RED = material('#ff4a4a', { gloss: 0.9, glow: '#ff2a34', strength: 2.4 });
const RIM = litPaint('#fbf8f0', 1);

/** A tilted capsule on four hydraulic legs, with 3D glasses. */
export default function motionSimulator(model: Model): void {
  rideGround(model, [15.2, 15.2], material('#8f97a8', { pattern: 'slab', size: 1.4 }), 4);
  model.cylinder([6.3, 5.7], 0.8, DARK, { y: 0.4 }, 8);
  model.ring(6, 0.22, CYAN, { y: 1.2, tilt: Math.PI / 2 });
  towardsTheViewer(model, 0, () => {
    for (const [index, [x, , z]] of ringOf(4, 4.6, 0, { turn: Math.PI / 4 }).entries())
      drawLeg(model, [x, 1.2, z], [x * 0.72, index % 3 ? 6.4 : 5, z * 0.6]);
    model.at({ y: 5.4, roll: -0.15, tilt: 0.1 }, () => drawCapsule(model));
  });
  for (const [x, z] of [
    [3, 8.6],
    [8.6, 3],
  ] as const)
    model.light(10, { x, y: 5, z }, '#7fd8ff', 1.3);
}

/** A thin rod that slides into a thick one. */
function drawLeg(model: Model, foot: Point, head: Point): void {
  const half: Point = [(foot[0] + head[0]) / 2, (foot[1] + head[1]) / 2, (foot[2] + head[2]) / 2];
  model.bar(foot, head, 0.36, GILT);
  // The thick part covers the rod up to the midpoint: for a leg from 1.2 to 6.4 it ends at 3.8.
  model.bar(foot, half, 0.66, STEEL, 10);
}

function drawCapsule(model: Model): void {
  model.cushion([12.4, 8, 8], HULL, {}, 2.4);
  model.cushion([12.8, 1.1, 8.4], RIM, { y: 0.9 }, 0.5);
  model.at({ y: 4.6, z: 4 }, () => {
    for (const side of [-1, 1]) {
      model.slab(lens(1.28), 0.8, RIM, { x: side * 2.75 }, 0.15);
      // The coloured lens is smaller than its rim but deeper, so it stands out in front with the
      // rim around it.
      model.slab(lens(1), 1, side < 0 ? RED : CYAN, { x: side * 2.75 }, 0.1);
      model.bar([side * 5.6, 0.9, 0], [side * 6.5, 0.9, -3.4], 0.42, RIM);
      // The glint lies at 0.56, just in front of the lens surface at 0.5.
      model.bar([side * 2.75 - 0.9, -0.6, 0.56], [side * 2.75 + 0.6, 1, 0.56], 0.18, WHITE, 6);
    }
    model.box([1.4, 0.8, 0.8], RIM, { y: 0.5 });
  });
  model.cushion([4.6, 0.7, 0.4], BLACK, { y: 1.9, z: 4.05 }, 0.2);
  // Figures face positive x by default, so a quarter turn back makes them look out of the front.
  for (const [seat, x] of [-3, 0, 3].entries()) rider(model, seat * 2, { x, y: 7, turn: -Math.PI / 2 }, true);
  model.cushion([10, 1.4, 1], HULL, { y: 7, z: 1.3 }, 0.4);
}

/** A lens with cut corners, as in paper glasses. */
function lens(scale: number): FlatPoint[] {
  const corners: FlatPoint[] = [
    [-1.9, -1.5],
    [1.9, -1.5],
    [2.2, -0.9],
    [2.2, 1.3],
    [1.9, 1.7],
    [-1.9, 1.7],
    [-2.2, 1.3],
    [-2.2, -0.9],
  ];
  // Scaling starts from the origin, which isn't the exact middle: at 1.28 the rim grows by 0.42
  // below, 0.48 above and 0.62 at the sides.
  return corners.map(([x, y]) => [x * scale, y * scale]);
}
