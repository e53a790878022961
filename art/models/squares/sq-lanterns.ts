import { flowerBed } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, STONE, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bench, paving } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { stringLights } from '../../kit/yard.ts';

const COBBLES = material('#bfae98', { pattern: 'stone', size: 0.7 });
const FLAME = material('#fff0c8', { glow: '#ffc060', strength: 3.2 });

/** Five lanterns on an old post, with benches and strings of lights. */
export default function oldSquare(model: Model): void {
  paving(model, [15.7, 15.7], COBBLES);
  model.cylinder(5.2, 0.22, shaded(STONE, 0.95), {}, 40);
  drawPost(model);
  for (let seat = 0; seat < 4; seat++)
    model.at({ turn: (seat / 4) * 2 * Math.PI }, () => bench(model, { y: 0.2, z: 3.5, scale: 1.45 }));
  model.cylinder(1.7, 0.5, STONE, { x: -5.4, z: -5.4 }, 16);
  roundTree(model, { x: -5.4, y: 0.2, z: -5.4, scale: 1.05 }, '#86b83a');
  const corners: Point[] = [
    [6.4, 4.6, -6.4],
    [-6.4, 4.6, 6.4],
  ];
  for (const [x, , z] of corners) {
    model.at({ x, z }, () => {
      model.cylinder([0.5, 0.4], 0.7, STONE, {}, 8);
      model.cylinder(0.14, 4.4, DARK, { y: 0.6 }, 8);
      lantern(model, [0, 5, 0], 1);
    });
  }
  for (const corner of corners) stringLights(model, corner, [0, 6.6, 0], 0.7);
  stringLights(model, [-5.4, 4.6, -5.4], [0, 6.6, 0], 0.7);
  flowerBed(model, [3.6, 1], { x: 1, z: 7.1 }, 24);
  flowerBed(model, [1, 3.6], { x: 7.1, z: 1 }, 24);
}

function drawPost(model: Model): void {
  for (const [radius, y] of [
    [1.7, 0.2],
    [1.2, 0.7],
  ] as const)
    model.cylinder(radius, 0.55, STONE, { y }, 8);
  model.revolve(
    [
      [0.6, 1.2],
      [0.32, 1.9],
      [0.26, 6.4],
      [0.4, 6.8],
      [0.16, 7.3],
    ],
    DARK,
    {},
    14,
  );
  for (const [x, , z] of ringOf(4, 2.1, 0, { turn: Math.PI / 4 })) {
    tube(
      model,
      [
        [0, 5.2, 0],
        [x * 0.5, 4.9, z * 0.5],
        [x, 5.5, z],
        [x, 6, z],
      ],
      0.12,
      DARK,
    );
    lantern(model, [x, 6, z], 0.9);
  }
  lantern(model, [0, 7.3, 0], 1.25);
  for (const turn of [0, Math.PI / 2])
    model.at({ turn }, () => model.light(10, { y: 5.4, z: 3.4 }, '#ffbd68', 1.5));
}

function lantern(model: Model, [x, y, z]: Point, scale: number): void {
  model.at({ x, y, z, scale }, () => {
    model.cylinder(0.34, 0.12, DARK, {}, 6);
    model.cylinder([0.34, 0.52], 1, FLAME, { y: 0.1 }, 6);
    model.cylinder([0.7, 0.08], 0.6, DARK, { y: 1.1 }, 6);
    model.light(6, { y: 0.5 }, '#ffbd68', 1);
  });
}
