/*
 * Builds a wide desk with neon on its front and equipment along its top. The audience is at
 * positive x and the long side runs along z. The front is drawn flat in x and y and then turned
 * towards the audience, while the equipment stands in a frame at the height of the desk top. Each
 * device has its own fixed place along z, and the gaps between them are kept only by these
 * numbers.
 */
import { star } from '../../kit/emblems.ts';
import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, GOLD, material, STEEL } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const DESK = material('#2c2440', { gloss: 0.3 });
const PANEL = material('#171325');
const PINK = material('#ff4fd0');
const BLUE = material('#4fd8ff');
const VINYL = material('#1a1a20', { gloss: 0.7 });
const LABELS = ['#f2b634', '#e2503f'].map((color) => material(color));
const KNOBS = ['#ff4fd0', '#4fd8ff', '#ffe27a', '#7fe08a'].map((color) => material(color));
const WIDTH = 3.2;

/** Two turntables, a mixer and a laptop on an illuminated desk, and headphones. */
export default function djBooth(model: Model): void {
  inRoom(model, () => {
    model.box([0.62, 0.07, WIDTH + 0.12], BLACK, { x: -0.02 });
    model.box([0.56, 0.9, WIDTH], DESK, { x: -0.02, y: 0.06 });
    model.box([0.7, 0.06, WIDTH + 0.14], DARK, { y: 0.96 });
    model.box([0.02, 0.035, WIDTH + 0.14], PINK, { x: 0.355, y: 0.972 });
    model.at({ x: 0.265, turn: Math.PI / 2 }, () => drawFront(model));
    model.at({ y: 1.02 }, () => {
      // The turntables take up -1.24 to -0.66 and 0.33 to 0.91 along z. The mixer between them
      // reaches from -0.47 to 0.13, so a wider one soon touches them.
      for (const [index, z] of [-0.95, 0.62].entries()) drawTurntable(model, z, index);
      drawMixer(model);
      drawLaptop(model);
      drawHeadphones(model);
    });
  });
}

function drawFront(model: Model): void {
  model.box([WIDTH - 0.1, 0.78, 0.03], PANEL, { y: 0.12 });
  for (const [row, tube] of [PINK, BLUE].entries()) {
    // Thirteen points give a zigzag of twelve strokes from -1.45 to 1.45, switching between two
    // heights 0.28 apart. The second tube runs 0.2 higher.
    const points = Array.from(
      { length: 13 },
      (_, step): Point => [(step / 12 - 0.5) * (WIDTH - 0.3), 0.26 + row * 0.2 + (step % 2) * 0.28, 0.035],
    );
    for (const [index, to] of points.entries()) {
      const from = points[index - 1];
      // The first point has no predecessor and draws nothing. The sum of both x values is twice
      // the stroke's middle, so strokes centred within 0.3 of the desk's middle are left out.
      // These are the two next to the centre, with sums of -0.24 and 0.24, and their gap makes
      // room for the ring and star.
      if (from && Math.abs(from[0] + to[0]) > 0.6) model.bar(from, to, 0.017, tube, 6);
    }
  }
  model.at({ y: 0.5, z: 0.04 }, () => {
    model.ring(0.31, 0.02, BLUE);
    star(model, 0.26, GOLD, {}, 0.05);
  });
}

function drawTurntable(model: Model, z: number, index: number): void {
  model.cushion([0.5, 0.07, 0.58], STEEL, { z }, 0.02);
  model.cylinder(0.21, 0.02, VINYL, { x: -0.01, y: 0.07, z: z - 0.03 }, 36);
  // A ring stands upright by default, so it needs the quarter tilt to lie on the record, whose top
  // is at 0.07 + 0.02 = 0.09.
  for (const radius of [0.12, 0.17])
    model.at({ x: -0.01, y: 0.09, z: z - 0.03, tilt: Math.PI / 2 }, () =>
      model.ring(radius, 0.003, material('#55555f')),
    );
  model.cylinder(0.07, 0.024, cycle(LABELS, index), { x: -0.01, y: 0.07, z: z - 0.03 }, 20);
  // The arm runs from its post to a point about 0.14 from the record's centre, inside the radius
  // of 0.21, and ends 0.02 above the surface.
  model.bar([-0.18, 0.13, z + 0.23], [0.02, 0.11, z + 0.11], 0.012, GOLD);
  model.cylinder(0.035, 0.06, DARK, { x: -0.18, y: 0.07, z: z + 0.23 }, 12);
}

function drawMixer(model: Model): void {
  model.at({ z: -0.17 }, () => {
    model.cushion([0.5, 0.1, 0.6], BLACK, {}, 0.02);
    for (let column = 0; column < 4; column++)
      for (let row = 0; row < 3; row++)
        model.cylinder(
          0.024,
          0.035,
          cycle(KNOBS, column + row),
          { x: -0.17 + row * 0.085, y: 0.1, z: (column - 1.5) * 0.13 },
          10,
        );
    for (let fader = 0; fader < 4; fader++) {
      const z = (fader - 1.5) * 0.13;
      model.box([0.16, 0.006, 0.014], STEEL, { x: 0.14, y: 0.1, z });
      // The handles stand at 0.1, 0.13, 0.16 and 0.1, which stays within the slot from 0.06 to
      // 0.22.
      model.box([0.03, 0.03, 0.05], material('#f4efe4'), { x: 0.1 + 0.03 * (fader % 3), y: 0.1, z });
    }
  });
}

function drawLaptop(model: Model): void {
  model.at({ z: 1.22 }, () => {
    model.box([0.26, 0.02, 0.4], STEEL, { x: 0.02 });
    model.box([0.02, 0.27, 0.4], STEEL, { x: 0.16, y: 0.01, roll: -0.2 });
    // The emblem is on the outside of the lid, towards the audience. Its x allows for the lean of
    // the lid, whose outer face is at about 0.198 at this height.
    model.ball(0.035, GOLD, { x: 0.2, y: 0.15, scale: [0.3, 1, 1] }, 2);
  });
}

function drawHeadphones(model: Model): void {
  model.at({ x: 0.02, z: -1.42 }, () => {
    model.cylinder([0.08, 0.02], 0.03, STEEL, {}, 16);
    model.cylinder(0.012, 0.26, STEEL, {}, 8);
    // The turn makes the upright ring face the audience. Its top is at 0.28, just above the end of
    // the rod at 0.26, so the band seems to hang on it.
    model.at({ y: 0.18, turn: Math.PI / 2 }, () => {
      model.ring(0.1, 0.018, PINK);
      for (const x of [-0.1, 0.1]) model.ball(0.06, BLACK, { x, y: -0.03, scale: [0.6, 1, 1] }, 2);
    });
  });
}
