/*
 * Sets up a camp around a tent made of thin surfaces, with bars for poles and ropes. `drawTent`
 * builds both halves in one loop over -1 and 1 and closes the ends with single triangles, while
 * `drawSlope` supplies the curved cloth for the canvas and for the second layer above it. Corner
 * order matters throughout: it decides which way a surface faces, so mirrored parts have to swap
 * points.
 */
import { BARK, DARK, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bush, pine } from '../../kit/trees.ts';
import { campfire, firewood, stringLights } from '../../kit/yard.ts';

const CANVAS = material('#f28a2b', { glow: '#ff7a20', strength: 0.28 });
const FLY = material('#2f8f9e', { pattern: 'seam', size: 1.1 });
const WIDTH = 7.4;
const LENGTH = 7.6;
const HEIGHT = 4.7;

/** An orange tent with a lamp inside, and a campfire. */
export default function tent(model: Model): void {
  model.at({ x: -1.6, z: -2.2 }, () => drawTent(model));
  campfire(model, { x: 1.4, z: 5 });
  drawSeat(model, { x: 4.3, z: 5.4, turn: 1.4 });
  drawSeat(model, { x: -1.6, z: 5.9, turn: 0.2 });
  drawPack(model, { x: 3.4, z: 0.8 });
  firewood(model, 4, { x: -5.4, z: 4.4, turn: 0.5, scale: 0.8 });
  pine(model, { x: 5.6, z: -5.4, scale: 1.05 });
  pine(model, { x: 6, z: -1.4, scale: 0.62 });
  bush(model, { x: -6.4, z: 2, scale: 0.7 });
  // The string starts just above the front end of the ridge and ends beside the small pine, so
  // moving either one means changing these points.
  stringLights(model, [-1.6, HEIGHT + 0.3, 1.8], [5.8, 4.3, -1.2], 0.9);
}

function drawTent(model: Model): void {
  const [half, front, back] = [WIDTH / 2, LENGTH / 2, -LENGTH / 2];
  const top: Point = [0, HEIGHT, front];
  const inside = material('#ffcf86', { glow: '#ff9c3a', strength: 1.7 });
  for (const side of [-1, 1]) {
    drawSlope(model, side, half, HEIGHT, front, back, CANVAS);
    // The upper cloth hangs 0.35 above the canvas, is 0.5 longer at both ends and covers 72% of
    // the half width, so the canvas shows below it.
    model.at({ y: 0.35 }, () => drawSlope(model, side, half * 0.72, HEIGHT, front + 0.5, back - 0.5, FLY));
    const flap: Point[] = [[side * half, 0, front], [side * 1.5, 0, front + 0.7], top];
    // Mirroring a triangle reverses its corner order. Swapping the first two points on the right
    // side makes both flaps face the front.
    model.triangles((side > 0 ? [flap[1], flap[0], flap[2]] : flap).flat() as number[], shaded(CANVAS, 0.82));
    model.bar([side * half, 0, front], [side * (half + 1.1), 0, front + 1.2], 0.05, DARK, 4);
    model.bar(
      [side * half * 0.72, HEIGHT * 0.4, front],
      [side * (half + 0.8), 0, front + 0.9],
      0.04,
      shaded(WOOD, 1.5),
      4,
    );
  }
  // A glowing sheet 0.3 behind the opening stands in for a lit interior; no inner space is
  // modelled.
  model.triangles([-half, 0, front - 0.3, half, 0, front - 0.3, 0, HEIGHT, front - 0.3], inside);
  model.triangles([half, 0, back, -half, 0, back, 0, HEIGHT, back], shaded(CANVAS, 0.9));
  model.box([2.4, 0.1, 1.8], material('#3f6fae', { pattern: 'stripe', size: 0.4 }), { z: front + 1 });
  model.bar([0, HEIGHT + 0.4, front + 0.5], [0, HEIGHT + 0.4, back - 0.5], 0.12, shaded(FLY, 1.3), 6);
  model.ball(
    0.28,
    material('#fff0c0', { glow: '#ffc060', strength: 3 }),
    { y: HEIGHT - 1.3, z: front + 0.1 },
    1,
  );
  model.light(8, { y: 2, z: front + 1.6 }, '#ffab55', 1.4);
}

/** One side of the roof. The cloth sags between the ridge and the ground. */
function drawSlope(
  model: Model,
  side: number,
  half: number,
  height: number,
  front: number,
  back: number,
  cloth: typeof CANVAS,
): void {
  // Puts the lower edge on the straight line from ground to ridge. The full half width of 3.7
  // gives 0; 72% of it gives 4.7 * 0.28 = 1.32.
  const low = height * (1 - half / (WIDTH / 2));
  const rows = 5;
  const at = (row: number): [number, number] => {
    const part = row / rows;
    // The sine is 0 at both ends, so the edges stay put and the middle is drawn in by up to 9%.
    // For the canvas, row 2 has part 0.4: x 2.22 shrinks to about 2.03 at y 1.88.
    return [side * half * (1 - part) * (1 - 0.09 * Math.sin(part * Math.PI)), low + (height - low) * part];
  };
  for (let row = 0; row < rows; row++) {
    const [[x, y], [upX, upY]] = [at(row), at(row + 1)];
    // Swapping the ends for the left side keeps the quads facing outwards.
    const [near, far] = side > 0 ? [front, back] : [back, front];
    model.quad([x, y, near], [x, y, far], [upX, upY, far], [upX, upY, near], cloth);
  }
}

function drawSeat(model: Model, place: Placement): void {
  model.at(place, () => {
    model.bar([-1.2, 0.42, 0], [1.2, 0.42, 0], 0.42, BARK, 9);
    model.bar([1.2, 0.42, 0], [1.24, 0.42, 0], 0.36, material('#e2b077'), 9);
  });
}

function drawPack(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cushion([1.1, 1.6, 0.8], material('#c8402f'), {}, 0.3);
    model.cushion([0.8, 0.7, 0.4], material('#f2c14a'), { y: 0.2, z: 0.5 }, 0.15);
    model.bar([-0.7, 1.75, 0], [0.7, 1.75, 0], 0.26, material('#4f9a8a'), 8);
    model.cushion([1.5, 0.9, 1], material('#e9eef0'), { x: 1.6, z: 0.3 }, 0.1);
    model.box([1.55, 0.25, 1.05], material('#2f7fc0'), { x: 1.6, y: 0.85, z: 0.3 });
  });
}
