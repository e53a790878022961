/*
 * Builds a climbing mountain from seven uneven rings of corners. The rings are made once and then
 * shared: drawRock covers them with triangles, while drawHolds and the climbers find their places
 * on them through onRock. Making them again would give another shape, since the corners come from
 * model.random, and holds would then float or sink. That also means that adding, removing or
 * reordering random calls changes the mountain.
 */
import { litPaint, rideGround, rider, ticketBooth } from '../../kit/funfair.ts';
import { between } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';
import { pine } from '../../kit/trees.ts';

const ROCK = material('#b3a08c', { pattern: 'rough' });
const SNOW = material('#fbfcff', { glow: '#c8d8ff', strength: 0.5 });
const HOLDS = ['#ff4f6a', '#ffd23a', '#35d08a', '#3aa8ff', '#c06bff'].map((color) =>
  material(color, { glow: color, strength: 2.6 }),
);
const [SIDES, LEVELS] = [11, 7];
/** Radius and height of each level. */
const PROFILE = [
  [11.6, 0],
  [11, 5],
  [10.2, 10],
  [9.2, 15],
  [7, 20],
  [4.4, 25],
  [1.2, 29.4],
] as const;

/** A snow-capped mountain with colourful holds and three climbers. */
export default function climbingWall(model: Model): void {
  rideGround(model, [30.6, 30.6], material('#c98f5a', { pattern: 'rough' }), 8);
  model.at({ x: -1.6, y: 0.3, z: -1.6 }, () => {
    const rock = Array.from({ length: LEVELS }, (_, level) => ringAt(model, level));
    drawRock(model, rock);
    drawHolds(model, rock);
    for (const [climber, [face, level, part]] of (
      [
        [0.7, 2.3, 0],
        [1.7, 3.7, 1],
        [2.7, 1.5, 0],
      ] as const
    ).entries())
      drawClimber(model, climber, onRock(rock, face, level), part);
    flag(model, 5, '#e8402f', { y: 28.4, scale: 1.5 });
  });
  for (const [x, z] of [
    [-13, 9],
    [9, -13],
  ] as const)
    pine(model, { x, z, scale: 0.95 });
  for (const [x, z] of [
    [4, 12.6],
    [12.6, 4],
  ] as const)
    model.cushion([6, 1, 4], litPaint('#2f86e0', 0.5), { x, y: 0.4, z, turn: x > z ? Math.PI / 2 : 0 }, 0.4);
  ticketBooth(model, '#3f9a6a', { x: 12.8, z: 12.8, scale: 0.8 });
  for (const [x, y, z] of [
    [6, 4, 15],
    [15, 4, 6],
    [13, 20, 13],
  ] as const)
    model.light(19, { x, y, z }, '#ffd9b0', 1.5);
}

/** Starts at the left edge of the two front faces. */
function ringAt(model: Model, level: number): Point[] {
  const [radius, y] = PROFILE[level] ?? [0, 0];
  return Array.from({ length: SIDES }, (_, side): Point => {
    // Odd levels are twisted by 0.22, about two fifths of a side, so the edges do not line up in
    // straight columns.
    const angle = -0.5 + (side / SIDES) * 2 * Math.PI + (level % 2) * 0.22;
    const reach = radius * (0.86 + 0.28 * model.random());
    // Level 0 gets no random height, so the foot stays flat on the ground. Other levels shift by
    // at most 0.9 up or down, too little for rings to cross.
    return [reach * Math.sin(angle), y + (level ? 1.8 * (model.random() - 0.5) : 0), reach * Math.cos(angle)];
  });
}

function drawRock(model: Model, rock: readonly Point[][]): void {
  const summit: Point = [0.3, 31, 0.3];
  for (let level = 0; level < LEVELS; level++)
    for (let side = 0; side < SIDES; side++) {
      const below = rock[level] as Point[];
      const above = rock[level + 1];
      const [a, b] = [below[side], cycle(below, side + 1)] as [Point, Point];
      // Snow starts at level 4 on even sides and level 5 on odd ones, which gives a jagged edge.
      // Each triangle gets its own shade.
      const tone = () => shaded(level > 3 + (side % 2) ? SNOW : ROCK, 0.84 + 0.34 * model.random());
      // The top ring has nothing above it, so its sides close in single triangles at the summit.
      if (!above) {
        model.triangles([...a, ...b, ...summit], tone());
        continue;
      }
      const [c, d] = [cycle(above, side + 1), above[side]] as [Point, Point];
      // Four random corners rarely lie in one plane, so each face is split along the line from b
      // to d.
      model.triangles([...a, ...b, ...d], tone());
      model.triangles([...b, ...c, ...d], tone());
    }
}

/** Interpolates a point on the rock between sides and levels. */
function onRock(rock: readonly Point[][], side: number, level: number): Point {
  const corner = (up: number) => {
    const ring = rock[up] as Point[];
    return between(cycle(ring, Math.floor(side)), cycle(ring, Math.floor(side) + 1), side % 1);
  };
  // The level must stay below 6, because the ring above is read too; sides wrap round. For side
  // 0.7 and level 2.3, it goes 0.7 of the way from corner 0 to 1 on rings 2 and 3, then 0.3 of the
  // way up.
  return between(corner(Math.floor(level)), corner(Math.floor(level) + 1), level % 1);
}

function drawHolds(model: Model, rock: readonly Point[][]): void {
  for (let hold = 0; hold < 64; hold++) {
    const route = hold % 8;
    const [x, y, z] = onRock(
      rock,
      route * 0.5 + 0.1 + 0.25 * model.random(),
      0.3 + Math.floor(hold / 8) * 0.52,
    );
    model.ball(0.62, cycle(HOLDS, route), { x: x * 1.02, y, z: z * 1.02, scale: [1, 0.8, 1] }, 1);
  }
}

/** A climber who hangs on a rope and faces the rock. */
function drawClimber(model: Model, index: number, [x, y, z]: Point, lift: number): void {
  const angle = Math.atan2(x, z);
  const [out, front] = [Math.sin(angle), Math.cos(angle)];
  model.bar([x + out, y + 2, z + front], [out * 2.4, 29, front * 2.4], 0.1, WHITE, 4);
  // The extra quarter turn points the climber's +x side at the rock.
  model.at({ x: x + out * 0.9, y, z: z + front * 0.9, turn: angle + Math.PI / 2 }, () => {
    rider(model, index * 2, { scale: 1.1 }, true);
    model.ball(0.92, cycle(HOLDS, index + 1), { x: 0, y: 2.95, scale: [1, 0.8, 1] }, 1);
    for (const side of [-1, 1])
      model.bar(
        [0, 0.4, side * 0.5],
        [0.5, -1.2 - 0.6 * (side > 0 ? lift : 1 - lift), side * 1],
        0.32,
        DARK,
        6,
      );
  });
}
