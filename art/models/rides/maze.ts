/*
 * Builds a hedge maze from a text plan. The walls, topiaries, lanterns and guests share one grid,
 * whose coordinates are converted by a single helper, so changing the cell size moves them
 * together. The pavilion stands at the origin, which is grid point 4,4, and the ticket booth has
 * its own fixed position.
 */
import { GILT, litPaint, rideGround, rider, ticketBooth } from '../../kit/funfair.ts';
import { hedge } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { crown } from '../../kit/trees.ts';

const GRAVEL = material('#e2cd9e', { pattern: 'rough' });
const LANTERN = material('#fff2c8', { glow: '#ffd65a', strength: 3.2 });
const [CELL, HEIGHT, WIDTH] = [5.4, 3.5, 1.5];
/** Walls between 8 × 8 cells, as start and end points, counted from the back left corner. */
const WALLS = `0,0-8,0 0,0-0,8 8,0-8,8 0,8-7,8
  1,1-4,1 5,1-7,1 7,1-7,4 1,1-1,3 1,4-1,7 1,7-3,7 4,7-7,7 7,5-7,7
  2,2-6,2 2,2-2,5 6,2-6,3 6,4-6,6 2,6-5,6
  4,1-4,2 0,4-1,4 3,7-3,8 7,4-8,4`;

/** Hedges taller than people, with a pavilion in the middle. */
export default function hedgeMaze(model: Model): void {
  rideGround(model, [46.8, 46.8], GRAVEL, 4);
  // Grid point 0,0 becomes -21.6,-21.6 and 8,8 becomes 21.6,21.6. Whole numbers are wall corners,
  // and halves such as 0.5,2.5 are the middle of a cell.
  const at = (text: string): FlatPoint => {
    const [x = 0, z = 0] = text.split(',').map(Number);
    return [(x - 4) * CELL, (z - 4) * CELL];
  };
  model.at({ y: 0.4 }, () => {
    // A hyphen separates the two ends of a wall, so the plan can't contain negative coordinates.
    for (const wall of WALLS.trim().split(/\s+/)) {
      const [from = '', to = ''] = wall.split('-');
      hedge(model, at(from), at(to), HEIGHT, WIDTH);
    }
    // The last two mark the wall ends beside the open corner at the front right, where the booth
    // stands.
    for (const corner of ['0,0', '8,0', '0,8', '7,8', '8,7']) drawTopiary(model, at(corner));
    for (const lamp of [
      '1.5,0.5',
      '4.5,0.5',
      '7.5,2.5',
      '0.5,2.5',
      '0.5,5.5',
      '2.5,7.5',
      '5.5,7.5',
      '7.5,5.5',
      '1.5,5.5',
      '6.5,3.5',
      '4.5,6.5',
      '3,1.5',
    ])
      drawLantern(model, at(lamp));
    drawSummerHouse(model);
    for (const [index, guest] of ['0.5,7.4', '5,7.5', '7.5,6.4', '2.6,3.4'].entries()) {
      const [x, z] = at(guest);
      // The legs reach 1.8 and the figure starts at 1.6, so no gap shows between them.
      model.cylinder(0.6, 1.8, material('#3a4664'), { x, z }, 8);
      rider(model, index * 2 + 1, { x, y: 1.6, z, turn: index * 1.3 - 0.8 }, index % 2 === 0);
    }
  });
  ticketBooth(model, '#3f9a4a', { x: 21, z: 21, scale: 0.85 });
}

function drawTopiary(model: Model, [x, z]: FlatPoint): void {
  const green = material('#4c9436', { pattern: 'leaf' });
  crown(
    model,
    [
      [x, HEIGHT + 0.9, z, 1.6],
      [x, HEIGHT + 3, z, 1.05],
    ],
    green,
    { leaf: 0.36, leaves: 34 },
  );
}

function drawLantern(model: Model, [x, z]: FlatPoint): void {
  // At 4.6 the post rises above the hedges, which keeps its lamp visible from outside.
  model.cylinder(0.16, 4.6, GILT, { x, z }, 6);
  model.ball(0.62, LANTERN, { x, y: 5, z }, 1);
  model.light(9, { x, y: 4.6, z }, '#ffcf6a', 1.5);
}

function drawSummerHouse(model: Model): void {
  const roof = litPaint('#3fae8a', 1);
  model.cylinder([5, 4.7], 0.7, WHITE, {}, 8);
  // The columns end at 7.1, just inside the golden ring that starts at 7.
  for (const [x, , z] of ringOf(8, 4, 0.7)) model.cylinder(0.34, 6.4, WHITE, { x, y: 0.7, z }, 10);
  model.cylinder(4.8, 0.8, GILT, { y: 7 }, 24);
  model.ball(4.4, roof, { y: 7.6, scale: [1, 0.85, 1] }, 3);
  for (const [x, , z] of ringOf(12, 4.9, 0)) model.ball(0.36, LANTERN, { x, y: 7.5, z }, 1);
  model.cylinder([0.5, 0.2], 2.6, GILT, { y: 11 }, 8);
  model.ball(0.9, LANTERN, { y: 14.2 });
  model.light(14, { x: 2, y: 5, z: 2 }, '#ffd27a', 1.6);
}
