import { flowerBed } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bench, streetLamp } from '../../kit/street.ts';
import { bush, pine, roundTree } from '../../kit/trees.ts';
import { steppingStones, swing } from '../../kit/yard.ts';

const LAWN = material('#6fbb46', { pattern: 'lawn', size: 1.6 });
const SAND = material('#f2dca8', { pattern: 'rough' });
const RED = material('#e2402f', { gloss: 0.3 });
const YELLOW = material('#ffc932', { gloss: 0.3 });
const MOSS = material('#3f8f52', { pattern: 'tile', size: 0.7 });

/** A gazebo with a green roof, a slide and swings. */
export default function greenPark(model: Model): void {
  model.box([15.7, 0.16, 15.7], LAWN);
  drawGazebo(model, { x: -3.4, z: 2.6 });
  model.cylinder(4.3, 0.2, SAND, { x: 3.6, z: -2.6 }, 32);
  drawSlide(model, { x: 1.2, y: 0.18, z: -4.4 });
  model.at({ x: 4.8, y: 0.18, z: -1.2, scale: 1.25 }, () => swing(model, '#2f86d0', {}));
  steppingStones(model, [0.8, 2.6], [7.6, 2.6]);
  steppingStones(model, [0.8, 2.6], [0.8, 7.6]);
  pine(model, { x: -6, z: -6, scale: 0.85 });
  roundTree(model, { x: -3, z: -5.6, scale: 0.7 });
  for (const [x, z] of [
    [-6.8, -2.6],
    [6.8, -6.6],
  ] as const)
    bush(model, { x, z, scale: 0.9 });
  bench(model, { x: 4.2, z: 5.4, turn: 0.8, scale: 1.4 });
  streetLamp(model, { x: 2.2, z: 6.9 });
  streetLamp(model, { x: 6.9, z: 1.2 });
  flowerBed(model, [1, 3], { x: 7, z: 5 }, 20);
}

function drawGazebo(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([4.1, 3.9], 0.8, WHITE, {}, 8);
    model.cylinder(3.7, 0.1, WOOD, { y: 0.8 }, 8);
    const lamp = material('#ffe9c0', { glow: '#ffc878', strength: 2.8 });
    const posts = ringOf(8, 3.4, 0);
    for (const [index, [x, , z]] of posts.entries()) {
      model.cylinder(0.22, 3.6, WHITE, { x, y: 0.8, z }, 8);
      model.ball(0.3, lamp, { x: x * 1.3, y: 4.4, z: z * 1.3 }, 1);
      const [nextX, , nextZ] = posts[(index + 1) % 8] as Point;
      if (index !== 0 && index !== 2) model.bar([x, 1.7, z], [nextX, 1.7, nextZ], 0.12, WHITE, 5);
    }
    model.cylinder([4.3, 4.4], 0.4, WHITE, { y: 4.3 }, 8);
    model.cylinder([4.7, 0.5], 2.9, MOSS, { y: 4.7 }, 8);
    model.ball(0.42, GOLD, { y: 7.9 });
    model.ball(0.5, lamp, { y: 3.7 });
    for (const turn of [0, Math.PI / 2])
      model.at({ turn }, () => model.light(9, { y: 3.4, z: 4.2 }, '#ffc070', 1.6));
  });
}

function drawSlide(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-0.8, 0.8]) for (const z of [-0.8, 0.8]) model.cylinder(0.14, 4.6, YELLOW, { x, z }, 6);
    model.box([1.9, 0.2, 1.9], WOOD, { y: 2.3 });
    model.cylinder([1.8, 0.05], 1.5, RED, { y: 4.5, turn: Math.PI / 4 }, 4);
    const line: Point[] = [
      [0.9, 2.4, 0],
      [2.2, 1.4, 0],
      [3.4, 0.5, 0],
      [4.2, 0.35, 0],
    ];
    for (const [index, [x, y]] of line.slice(1).entries()) {
      const [left, up] = line[index] as Point;
      model.quad([left, up, 0.55], [x, y, 0.55], [x, y, -0.55], [left, up, -0.55], YELLOW);
      for (const z of [-0.55, 0.55]) model.bar([left, up + 0.12, z], [x, y + 0.12, z], 0.13, RED, 5);
    }
  });
}
