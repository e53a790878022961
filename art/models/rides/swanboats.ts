/*
 * Draws a garden with a heart-shaped pond, ringed by lanterns and stones. One outline function
 * supplies both the surfaces and the decorations, each at its own scale, so they follow any change
 * of shape. The pier, lilies and trees have fixed coordinates and must be moved by hand.
 */
import { heart } from '../../kit/emblems.ts';
import { GILT, litPaint, rideGround, ticketBooth } from '../../kit/funfair.ts';
import { flowerBed } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { bush, crown } from '../../kit/trees.ts';

const GRASS = material('#5fb03c', { pattern: 'lawn', size: 2.4 });
const SAND = material('#ead7a4', { pattern: 'rough' });
const WATER = material('#36b3d8', { pattern: 'water', gloss: 0.6, glow: '#3aa0e8', strength: 0.75 });
const PINK = material('#ff9cc4', { glow: '#ff5fa8', strength: 3 });

/** A heart-shaped pond with pink lanterns. Its tip points to the viewer. */
export default function swanPond(model: Model): void {
  rideGround(model, [46.8, 46.8], GRASS, 14);
  model.at({ y: 0.45 }, () => {
    // The sand is 12 percent larger and the water lies 0.1 higher, so a rim of sand shows around
    // the pond.
    drawHeart(model, 1.12, 0, SAND);
    drawHeart(model, 1, 0.1, WATER);
  });
  for (const [index, [x, z]] of outline(36).entries()) {
    const [outX, outZ] = [x * 1.13, z * 1.13];
    // Even points get a lantern and odd ones a stone. Halving the index makes the stones
    // alternate: 1, 3 and 5 become 0, 1 and 2. The plain index would be odd for every stone and
    // give one colour.
    if (index % 2 === 0) {
      model.cylinder(0.14, 2, GILT, { x: outX, y: 0.4, z: outZ }, 6);
      model.ball(0.6, PINK, { x: outX, y: 2.7, z: outZ }, 1);
    } else
      model.ball(0.8, cycle([WHITE, SAND], index >> 1), { x: outX, y: 0.5, z: outZ, scale: [1, 0.6, 1] }, 1);
    // Multiples of 6 are even, so these six lights belong to lanterns.
    if (index % 6 === 0) model.light(10, { x, y: 3.5, z }, '#ff8ac0', 1.1);
  }
  drawLilies(model);
  drawPier(model);
  cherryTree(model, -20, -20, 1.5);
  cherryTree(model, 20.6, -16, 0.95);
  cherryTree(model, -16, 20.6, 0.95);
  for (const [x, z] of [
    [-8, -20.6],
    [-20.6, -8],
    [20, 4],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.2 });
  flowerBed(model, [8, 2.6], { x: 6, y: 0.4, z: 20.8 }, 30);
  ticketBooth(model, '#f06fa4', { x: 20, z: 20, scale: 0.95 });
}

/** The outline of the heart. It is as wide as high, and aligned with the diagonal. */
function outline(points: number): FlatPoint[] {
  return heart(points).map(([x, y]) => {
    // Flips y so that the heart's tip points forwards, and moves the shape back by 2. The next
    // line turns it by an eighth: a heart point (0, -10) gives across 0 and towards 10.2, and ends
    // at about (7.2, 7.2).
    const [across, towards] = [x * 1.22, -y * 1.22 - 2];
    return [(towards + across) * Math.SQRT1_2, (towards - across) * Math.SQRT1_2];
  });
}

function drawHeart(model: Model, scale: number, y: number, paint: typeof SAND): void {
  const edge = outline(72).map(([x, z]): FlatPoint => [x * scale, z * scale]);
  const middle = [-1, y, -1];
  // Fills the shape with a fan of triangles around one inner point, which must be able to see the
  // whole edge. `cycle` wraps the last point to the first and closes the fan. The middle is not
  // scaled with the edge.
  for (const [index, [x, z]] of edge.entries()) {
    const [toX, toZ] = cycle(edge, index + 1);
    model.triangles([toX, y, toZ, x, y, z, ...middle], paint);
  }
}

function drawLilies(model: Model): void {
  const pad = material('#4fa84a');
  for (const [x, z] of [
    [-13, -3],
    [-14.4, 0.4],
    [-2, -13.6],
    [1, -15],
    [5, 5],
    [3, 6.6],
    [16, 8],
  ] as const) {
    // The water lies at 0.45 + 0.1 = 0.55, so pads at 0.56 rest just on top. Raising the pond
    // means raising these too.
    model.cylinder(1.1, 0.12, pad, { x, y: 0.56, z }, 12);
    model.ball(0.42, litPaint('#ff9cc4', 1), { x: x + 0.3, y: 0.9, z }, 1);
  }
}

function drawPier(model: Model): void {
  const deck = material('#b8814e', { pattern: 'plank', size: 0.8 });
  // The eighth of a turn points the pier's length along the diagonal, from the back corner in over
  // the pond.
  model.at({ x: -13.6, y: 0.5, z: -13.6, turn: Math.PI / 4 }, () => {
    model.box([4, 0.8, 11], deck, { z: 2 });
    for (const x of [-1.8, 1.8]) for (const z of [-2, 2.4, 7]) model.cylinder(0.26, 2.2, WOOD, { x, z }, 7);
  });
}

function cherryTree(model: Model, x: number, z: number, scale: number): void {
  model.at({ x, z, scale }, () => {
    model.cylinder([0.6, 0.36], 3.4, material('#6a4436'), {}, 8);
    // Each row is a position and a size. The trunk ends at 3.4, inside the main tuft, which
    // reaches down to about 3.1.
    crown(
      model,
      [
        [0, 5.4, 0, 2.3],
        [1.9, 4.6, 0.4, 1.7],
        [-1.8, 4.7, 0.8, 1.7],
        [0.3, 4.5, -1.8, 1.6],
        [0, 6.8, 0.2, 1.4],
        [0.3, 4.2, 1.8, 1.5],
      ],
      material('#ff9fc2', { pattern: 'leaf', glow: '#ff5f9a', strength: 0.3 }),
    );
  });
}
