/*
 * Builds a bouncy castle from overlapping cushions around one floor. High walls and towers close
 * the two back sides, low bolsters edge the two front sides, and steps lead in at the front
 * corner. HALF and FLOOR tie these parts together, and the walls, towers and children are drawn by
 * helpers in local coordinates.
 */
import { litPaint, rideGround, rider, ticketBooth } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';

/**
 * The cast tells the type checker that there are exactly four paints, so the list of colours and
 * the names must keep the same length and order.
 */
const [RED, YELLOW, BLUE, GREEN] = ['#f0473c', '#ffcb3a', '#3a8df0', '#3fc070'].map((color) =>
  litPaint(color, 1.15),
) as [Bright, Bright, Bright, Bright];
type Bright = ReturnType<typeof litPaint>;
const [HALF, FLOOR] = [10.2, 2.6];

/** An inflatable castle that glows at night, with jumping people. */
export default function bouncyCastle(model: Model): void {
  rideGround(model, [30.6, 30.6], material('#62b03e', { pattern: 'lawn', size: 2 }), 6);
  model.at({ x: -1, y: 0.4, z: -1 }, () => {
    model.cushion([22, FLOOR, 22], BLUE, {}, 1.1);
    // Subtracting 2.5 centres the six strips, from x -7 to 7. They are 2.6 wide and 2.8 apart,
    // which leaves a narrow gap.
    for (let strip = 0; strip < 6; strip++)
      model.cushion(
        [2.6, 0.7, 17],
        cycle([YELLOW, shaded(YELLOW, 0.86)], strip),
        { x: (strip - 2.5) * 2.8, y: FLOOR - 0.4 },
        0.34,
      );
    // Each step is 1 smaller and 0.9 higher than the last; at 1.1 thick they overlap by 0.2.
    for (const step of [0, 1, 2])
      model.cushion(
        [5.4 - step, 1.1, 5.4 - step],
        cycle([GREEN, YELLOW], step),
        { x: HALF, y: 0.4 + step * 0.9, z: HALF },
        0.5,
      );
    drawWall(model, { z: -HALF });
    drawWall(model, { x: -HALF, turn: Math.PI / 2 });
    // The fourth corner has no tower because the steps are there.
    for (const [index, [x, z]] of (
      [
        [-HALF, -HALF],
        [HALF, -HALF],
        [-HALF, HALF],
      ] as const
    ).entries())
      drawTower(model, index, { x, z });
    for (const [x, z, turn] of [
      [0, HALF + 0.4, 0],
      [HALF + 0.4, 0, Math.PI / 2],
    ] as const)
      model.cushion([15, 2.2, 1.9], RED, { x, y: FLOOR - 0.8, z, turn }, 0.9);
    for (const [child, [x, y, z]] of (
      [
        [-4, 5.6, -3],
        [3.6, 3, -4.6],
        [0.6, 7, 1.4],
        [-4.6, 3, 4],
        [5, 5, 3.4],
      ] as const
    ).entries())
      drawChild(model, child, { x, y, z, turn: child * 1.7, roll: 0.25 * (child % 3) - 0.25 });
    for (const [x, z] of [
      [-4, -4],
      [5, 5],
    ] as const)
      model.light(15, { x, y: 11, z }, '#ffd08a', 1.2);
  });
  ticketBooth(model, '#3a8df0', { x: 12.6, z: 12.6, scale: 0.75 });
}

/** Vertical tubes side by side, higher in the middle. */
function drawWall(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let roll = 0; roll < 7; roll++) {
      // Half a sine wave over the seven tubes: the outer ones are about 6.9 high and the middle
      // one 8.6.
      const height = 6.4 + 2.2 * Math.sin(((roll + 0.5) / 7) * Math.PI);
      model.cushion(
        [2.6, height, 2.4],
        cycle([RED, YELLOW, GREEN], roll),
        { x: (roll - 3) * 2.4, y: FLOOR - 0.6 },
        1.15,
      );
    }
  });
}

function drawTower(model: Model, index: number, place: Placement): void {
  const [shaft, roof] = index % 2 ? [GREEN, RED] : [RED, BLUE];
  model.at(place, () => {
    // The balls are flattened to 0.62 but sit just 2.3 apart, so they merge into one ribbed shaft.
    for (let ring = 0; ring < 5; ring++)
      model.ball(2.7, ring % 2 ? YELLOW : shaft, { y: 1.9 + ring * 2.3, scale: [1, 0.62, 1] });
    model.cylinder([3.3, 0.3], 5.2, roof, { y: 12 }, 16);
    model.ball(3.25, roof, { y: 12, scale: [1, 0.28, 1] });
    flag(model, 3.6, '#ffcb3a', { y: 16.6, scale: 1.1 });
  });
}

function drawChild(model: Model, index: number, place: Placement): void {
  // Spreading place last lets a caller override the scale of 0.92.
  model.at({ scale: 0.92, ...place }, () => {
    rider(model, index, {}, true);
    for (const side of [-1, 1])
      model.bar([0, 0.3, side * 0.4], [-0.7, -1.4, side * 0.8], 0.3, material('#3a4a7a'), 6);
  });
}
