/*
 * Builds a giant arcade cabinet by extruding one side outline and dressing its faces. The default
 * function lays down the dark body, the side panels and their neon edges, then passes the model to
 * helpers for the side art, the tilted screen and the controls, and ends with sign, doors and
 * lights. The positions and tilts of screen, buttons and sign are separate numbers that match
 * edges of PROFILE, so they must change together with it.
 */
import { litPaint } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const WIDTH = 8;
const PURPLE = litPaint('#7a3fd8', 0.35);
const PINK = litPaint('#ff3fa0', 1.3);
const CYAN = litPaint('#3fe8ff', 1.3);
/** Outline from the back to the front, over the buttons, the screen and the sign. */
const PROFILE: FlatPoint[] = [
  [-3.4, 0],
  [2.6, 0],
  [2.6, 3.6],
  [4, 4.2],
  [4, 4.8],
  [2, 5.5],
  [0.9, 9.6],
  [2.8, 10],
  [2.8, 12],
  [-3.4, 12],
];
const INVADER = [
  '..#....#..',
  '...#..#...',
  '..######..',
  '.##.##.##.',
  '##########',
  '#.######.#',
  '#.#....#.#',
  '...##.##..',
];

/** A huge arcade machine. */
export default function arcade(model: Model): void {
  // The outline's pairs are [z, y]: the quarter turn makes the slab's flat x axis run along the
  // depth.
  model.slab(PROFILE, WIDTH, DARK, { turn: -Math.PI / 2 });
  for (const side of [-1, 1]) {
    model.slab(PROFILE, 0.5, PURPLE, { x: side * (WIDTH / 2 + 0.25), turn: -Math.PI / 2 });
    for (const [index, [z, y]] of PROFILE.entries()) {
      // Wraps from the last point to the first, which closes the outline.
      const [toZ, toY] = cycle(PROFILE, index + 1);
      const x = side * (WIDTH / 2 + 0.5);
      // Skips the one edge with both ends on the ground, where a neon tube would be out of place.
      if (y || toY) model.bar([x, y, z], [x, toY, toZ], 0.16, CYAN, 6);
    }
  }
  drawSideArt(model);
  drawScreen(model);
  drawButtons(model);
  model.box([WIDTH - 0.4, 1.5, 0.2], PINK, { y: 10.25, z: 2.85 });
  for (let star = 0; star < 5; star++)
    model.ball(0.42, litPaint('#ffe23f', 2), { x: (star - 2) * 1.5, y: 11, z: 3, scale: [1, 1, 0.4] }, 1);
  for (const x of [-1.6, 1.6]) model.box([1.6, 2, 0.1], shaded(DARK, 1.7), { x, y: 0.8, z: 2.62 });
  for (const x of [-1.6, 1.6]) model.box([0.2, 0.8, 0.1], litPaint('#ffb52e', 2), { x, y: 1.5, z: 2.7 });
  model.light(10, { y: 4, z: 6.4 }, '#ff6fd0', 1.5);
  model.light(9, { x: 7, y: 4 }, '#5fd8ff', 1.3);
}

function drawSideArt(model: Model): void {
  const bolt: FlatPoint[] = [
    [-0.6, 3],
    [1.4, 6.2],
    [0.2, 6.2],
    [1, 9.6],
    [-2, 5.4],
    [-0.6, 5.4],
  ];
  // Lies just outside the panel face at x 4.5, on the positive x side alone.
  model.slab(bolt, 0.1, litPaint('#ffd21f', 1), { x: WIDTH / 2 + 0.55, z: -0.8, turn: -Math.PI / 2 });
}

/** Tilted like this part of the outline. */
function drawScreen(model: Model): void {
  // The screen edge of the outline goes from [2, 5.5] to [0.9, 9.6]: 1.1 back over 4.1 up, about
  // 15 degrees.
  const lean = -Math.atan2(1.1, 4.1);
  // Ten columns centred by 4.5 put x between -2.25 and 2.25, and the eighth row ends at y 3.5 - 7
  // * 0.41 = 0.63.
  const size = 0.5;
  model.at({ y: 5.5, z: 2.05, tilt: lean }, () => {
    model.box([WIDTH - 0.9, 4.1, 0.12], material('#101a4a', { glow: '#2238b0', strength: 0.5 }), { y: 0.05 });
    for (const [row, line] of INVADER.entries())
      for (const [column, mark] of [...line].entries())
        if (mark === '#')
          model.box([size, size * 0.82, 0.12], litPaint('#6fff5a', 1.6), {
            x: (column - 4.5) * size,
            y: 3.5 - row * size * 0.82,
            z: 0.06,
          });
  });
}

function drawButtons(model: Model): void {
  // The panel edge rises 0.7 over a depth of 2, hence a tilt of about 0.33.
  model.at({ y: 5, z: 3.1, tilt: 0.33 }, () => {
    for (const x of [-2.6, 0.6]) {
      model.cylinder(0.12, 1.1, BLACK, { x }, 6);
      model.ball(0.42, litPaint('#ff3f3f', 0.6), { x, y: 1.2 }, 2);
      for (const [index, color] of ['#ffd21f', '#3fe8ff', '#6fff5a'].entries())
        model.cylinder(0.26, 0.3, litPaint(color, 1.2), { x: x + 0.9 + index * 0.62, y: 0.1 }, 10);
    }
  });
}
