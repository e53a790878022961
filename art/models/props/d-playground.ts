/*
 * Lays out a play area on a rubber floor, with the castle and the swings drawn by helpers in their
 * own frames. The sandpit gets a nested frame too, so its toys are placed relative to its centre.
 * Fences close two edges that meet at one corner.
 */
import { fence } from '../../kit/garden.ts';
import { material, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bench, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';

const RED = material('#e2402f', { gloss: 0.3 });
const YELLOW = material('#ffc932', { gloss: 0.3 });
const BLUE = material('#2f86d0', { gloss: 0.3 });
const RUBBER = material('#e8a05a', { pattern: 'rough' });
const SAND = material('#f2dca8', { pattern: 'rough' });

/** A climbing castle, a slide, two swings and a sandpit. */
export default function playground(model: Model): void {
  model.box([15.6, 0.14, 15.6], RUBBER);
  model.cylinder(3, 0.1, material('#5fb0c8', { pattern: 'rough' }), { x: 3.8, y: 0.1, z: 3.6 }, 32);
  drawCastle(model);
  drawSwings(model);
  model.at({ x: 4, z: 4 }, () => {
    model.box([4.4, 0.5, 4.4], RED);
    model.box([3.8, 0.1, 3.8], SAND, { y: 0.48 });
    for (const [x, z] of [
      [0.6, 0.4],
      [-0.9, -0.6],
    ] as const)
      model.cylinder([0.6, 0.4], 0.7, SAND, { x, y: 0.5, z }, 10);
    model.cylinder([0.25, 0.34], 0.5, BLUE, { x: -0.8, y: 0.55, z: 1 }, 10);
  });
  fence(model, [-7.3, -7.3], [7.3, -7.3], BLUE, 1.3);
  fence(model, [-7.3, -7.3], [-7.3, 7.3], YELLOW, 1.3);
  roundTree(model, { x: 6, z: -5.6, scale: 0.75 });
  bench(model, { x: -4.6, z: 6.8 });
  streetLamp(model, { x: 0.4, z: 7 });
}

function drawCastle(model: Model): void {
  model.at({ x: -3.4, z: -3.2 }, () => {
    for (const x of [-1.6, 1.6]) {
      for (const z of [-1.6, 1.6]) model.cylinder(0.2, 6.4, YELLOW, { x, z }, 8);
    }
    model.box([3.6, 0.25, 3.6], WOOD, { y: 3 });
    // Three turns leave one side of the platform without a panel.
    for (const turn of [0, Math.PI, -Math.PI / 2])
      model.at({ turn }, () => model.box([3.2, 1, 0.15], BLUE, { y: 3.3, z: 1.6 }));
    // Four segments make a pyramid; the eighth turn lines its edges up with the square platform.
    // It starts at 6.3, just below the post tops at 6.4.
    model.cylinder([3.1, 0.05], 2.4, RED, { y: 6.3, turn: Math.PI / 4 }, 4);
    const slide: Point[] = [
      [1.7, 3.1, 0],
      [3.4, 2, 0],
      [5.2, 0.8, 0],
      [6.6, 0.5, 0],
    ];
    // Dropping the first point makes slide[index] the start of the piece that ends at "to": the
    // first runs from (1.7, 3.1) to (3.4, 2).
    for (const [index, to] of slide.slice(1).entries()) {
      const [x, y] = slide[index] as Point;
      model.quad([x, y, 0.75], [to[0], to[1], 0.75], [to[0], to[1], -0.75], [x, y, -0.75], YELLOW);
      for (const z of [-0.75, 0.75]) model.bar([x, y + 0.15, z], [to[0], to[1] + 0.15, z], 0.17, RED, 6);
    }
    // Rungs climb from y 0.4 to 2.9 while z shrinks from 2.5 to 1.9, so the ladder leans towards
    // the platform.
    for (let rung = 0; rung < 6; rung++)
      model.box([1.4, 0.12, 0.14], RED, { y: 0.4 + rung * 0.5, z: 1.9 + (5 - rung) * 0.12 });
  });
}

function drawSwings(model: Model): void {
  model.at({ x: -3.4, z: 3.9 }, () => {
    // Legs start 1.3 either side and meet at z 0, at the crossbar's height.
    for (const x of [-2.6, 2.6])
      for (const z of [-1.3, 1.3]) model.bar([x, 0, z], [x, 4.6, 0], 0.16, BLUE, 8);
    model.bar([-2.8, 4.6, 0], [2.8, 4.6, 0], 0.18, BLUE, 8);
    // The second number is the seat's z offset. Ropes and seat must share it to stay joined.
    for (const [x, swing] of [
      [-1.2, 0.9],
      [1.2, -0.7],
    ] as const) {
      for (const side of [-0.4, 0.4]) model.bar([x + side, 4.6, 0], [x + side, 1.2, swing], 0.05, YELLOW, 5);
      model.box([1, 0.14, 0.5], RED, { x, y: 1.1, z: swing });
    }
  });
}
