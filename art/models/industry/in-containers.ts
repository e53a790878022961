/*
 * Piles containers into two blocks of four rows under a gantry crane, with a lorry and a hut in
 * front. `drawContainer` is the shared piece: the stacks, the crane's load and the lorry all use
 * it with their own paint and placement, and `LENGTH`, `HEIGHT` and `WIDTH` set its size. The
 * stack spacing and the crane are written as plain numbers, so a new container size means changing
 * those as well.
 */
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, type Material, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { lorryCab } from '../../kit/van.ts';
import { axle } from '../../kit/vehicle.ts';
import { wallWindow } from '../../kit/walls.ts';

const [LENGTH, HEIGHT, WIDTH] = [5.6, 2.4, 2.3];
const COLORS = ['#d8483b', '#2f7fb8', '#e8962e', '#3f9a6a', '#7a5ab0', '#e8d8b8', '#2fa3a8'];
const YELLOW = material('#f5b92b', { gloss: 0.3 });
const LAMP = material('#fff2d2', { glow: '#ffd890', strength: 3.2 });

/** Colourful stacks below a yellow crane that carries another container. */
export default function containerYard(model: Model): void {
  paving(model, [15.6, 15.6], material('#8d9096', { pattern: 'rough' }));
  const stacks = [
    [4, 3, 3, 2],
    [3, 4, 2, 1],
  ];
  stacks.forEach((rows, side) => {
    rows.forEach((floors, row) => {
      for (let floor = 0; floor < floors; floor++) {
        // Steps of 2, 3 and 4 are not multiples of the seven colours, so direct neighbours differ.
        // Side 1, row 1, floor 3 gives 3 + 6 + 4 = 13, which wraps round to the last colour.
        const color = cycle(COLORS, row * 3 + floor * 2 + side * 4);
        // Shifts a container by up to 0.1 either way, given random numbers from 0 to 1. The two
        // blocks are 6 apart, so even the worst case leaves about 0.06 between their end bars.
        const sway = 0.2 * (model.random() - 0.5);
        const at = { x: -3.9 + side * 6 + sway, y: 0.16 + floor * HEIGHT, z: -5.6 + row * 2.55 };
        drawContainer(model, material(color, { glow: color, strength: 0.06 }), at);
      }
    });
  });
  drawCrane(model);
  drawLorry(model, { x: -0.4, y: 0.16, z: 6 });
  for (let stripe = 0; stripe < 6; stripe++)
    model.box([1.5, 0.03, 0.18], YELLOW, { x: -6.4 + stripe * 2.6, y: 0.17, z: 7.4 });
  drawHut(model, { x: 5.6, y: 0.16, z: 5.6 });
}

function drawContainer(model: Model, paint: Material, place: Placement): void {
  const dark = shaded(paint, 0.72);
  model.at(place, () => {
    // The box is 0.06 lower than the stacking step, which leaves a thin dark line between
    // containers.
    model.box([LENGTH, HEIGHT - 0.06, WIDTH], paint);
    // Each rib is one box through the full width, sticking out 0.04 on both long sides. The 13
    // ribs spread evenly from x -2.5 to 2.5.
    for (let rib = 0; rib < 13; rib++)
      model.box([0.16, HEIGHT - 0.5, WIDTH + 0.08], dark, { x: (rib / 12 - 0.5) * (LENGTH - 0.6), y: 0.22 });
    for (const x of [-1, 1])
      for (const z of [-0.9, -0.3, 0.3, 0.9])
        model.box([0.1, HEIGHT - 0.4, 0.09], shaded(STEEL, 1.1), { x: x * (LENGTH / 2 + 0.02), y: 0.2, z });
    for (const y of [0, HEIGHT - 0.2]) model.box([LENGTH + 0.1, 0.14, WIDTH + 0.1], dark, { y });
  });
}

function drawCrane(model: Model): void {
  const [height, half] = [14, 6.9];
  for (const x of [-half, half]) {
    for (const z of [-4.6, 1.8]) {
      model.box([0.6, height, 0.6], YELLOW, { x, z });
      model.box([1, 0.8, 1.4], DARK, { x, z });
    }
    model.box([0.5, 0.5, 7], YELLOW, { x, y: 3.4, z: -1.4 });
    model.bar([x, 3.8, -4.6], [x, height, 1.8], 0.16, YELLOW, 5);
  }
  for (const z of [-2.4, -0.4]) {
    model.box([2 * half + 2.4, 0.9, 0.5], YELLOW, { y: height, z });
    for (let bar = 0; bar < 10; bar++)
      model.box([0.2, 0.2, 2], YELLOW, { x: -half + bar * 1.5, y: height + 0.5, z: -1.4 });
  }
  for (const x of [-half, half]) model.box([0.7, 0.9, 7.4], YELLOW, { x, y: height - 0.2, z: -1.4 });
  // The trolley, cables and load share this placement, so a new x moves them together along the
  // beams.
  model.at({ x: 2.6, y: height - 1, z: -1.4 }, () => {
    model.box([2, 1.2, 2.4], WHITE, { y: 0.6 });
    for (const x of [-1.6, 1.6]) model.bar([x * 0.4, 0.6, 0], [x, -1.1, 0], 0.07, BLACK, 4);
    model.box([4.2, 0.3, 1.8], YELLOW, { y: -1.2 });
    drawContainer(model, material('#e2452f', { glow: '#ff5a40', strength: 0.12 }), { y: -3.7 });
  });
  for (const x of [-5.4, 0, 5.4]) {
    model.box([0.8, 0.3, 0.5], LAMP, { x, y: height - 0.3, z: -0.2 });
    // The lights hang lower and further forward than the lamp boxes, where they reach the front of
    // the stacks.
    model.light(9, { x, y: 9, z: 4.4 }, '#ffd090', 2);
  }
  for (const x of [-5, 1, 6]) model.light(8, { x, y: 3, z: 6 }, '#ffc27a', 2);
  // These stand behind the yard, whose edge is at 7.8, and light the stacks from the back.
  for (const y of [3, 8]) for (const x of [-5, 4]) model.light(9, { x, y, z: -9 }, '#ffc27a', 2);
  model.light(9, { x: -9, y: 6, z: -3 }, '#ffc27a', 2);
  model.ball(
    0.25,
    material('#ff5a40', { glow: '#ff4030', strength: 3 }),
    { x: half, y: height + 1.1, z: 1.8 },
    1,
  );
}

function drawLorry(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([6.8, 0.4, 1.9], DARK, { x: -0.2, y: 0.7 });
    // The container sits on the chassis, whose top is at 0.7 + 0.4 = 1.1. Shrunk to 92% and moved
    // back, it ends near x 1.7 and leaves the front to the cab.
    drawContainer(model, material('#2fa3a8'), { x: -0.9, y: 1.1, scale: [0.92, 0.9, 0.92] });
    lorryCab(model, WHITE, 3.7, 2.4);
    for (const x of [-2.9, -1.7, 2.8]) axle(model, x, 2.3, 0.52);
  });
}

function drawHut(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([2.4, 2.8, 2.2], WHITE);
    model.box([2.8, 0.3, 2.6], YELLOW, { y: 2.8 });
    for (const side of [0, 1, 2, 3])
      model.at({ turn: (side * Math.PI) / 2 }, () =>
        wallWindow(model, [1.5, 1.1], { y: 1.2, z: side % 2 ? 1.2 : 1.1 }, { lit: 1, frame: YELLOW }),
      );
  });
}
