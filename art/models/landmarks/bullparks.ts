import { star } from '../../kit/emblems.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { tube } from '../../kit/tube.ts';
import { awning, door, onWalls, wallWindow } from '../../kit/walls.ts';

const RED = material('#d23a34', { pattern: 'siding', size: 0.7 });
const CREAM = material('#fff0d0');
const RAIL = material('#2fa7c4', { gloss: 0.5 });
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });
const BOARD = material('#4a1422', { glow: '#ff3a5c', strength: 0.35 });
const [SIDE, HEIGHT] = [10.8, 8.2];

/** An indoor funfair with a coaster around it. The game draws a wheel and a sign on its roof. */
export default function funPalace(model: Model): void {
  paving(model, [15.6, 15.6], material('#dcc6a2', { pattern: 'slab', size: 1.1 }));
  model.at({ y: 0.16 }, () => {
    model.box([SIDE, HEIGHT, SIDE], RED);
    onWalls(model, [SIDE, SIDE], (_, side) => drawWall(model, side));
    for (const y of [4, HEIGHT - 0.2]) model.box([SIDE + 0.7, 0.5, SIDE + 0.7], CREAM, { y });
    flatRoof(model, [SIDE + 0.5, SIDE + 0.5], HEIGHT + 0.3, CREAM, { cap: GOLD });
    drawCoaster(model);
  });
  for (const [x, z] of [
    [6.9, 6.9],
    [-6.9, 6.9],
    [6.9, -6.9],
  ] as const)
    planter(model, { x, z, scale: 0.8 });
  streetLamp(model, { x: 2.6, z: 7.2 });
  streetLamp(model, { x: 7.2, z: 2.6 });
}

function drawWall(model: Model, side: number): void {
  for (const x of [-3.7, 3.7]) wallWindow(model, [2, 2.7], { x, y: 0.5 }, { lit: 1, frame: GOLD });
  door(model, [2.6, 2.9], material('#8a5530'), {}, GOLD);
  awning(model, [SIDE - 0.6, 1.7], '#d8342f', { y: 4 }, { drop: 0.7, stripe: 1 });
  model.light(8, { y: 2.4, z: 3 }, '#ffb85a', 1.4);
  if (side > 1) {
    for (const x of [-3.4, 0, 3.4]) wallWindow(model, [1.7, 2], { x, y: 5.2 }, { lit: 0.9, frame: CREAM });
    return;
  }
  model.box([8.8, 2.5, 0.3], GOLD, { y: 4.95 });
  model.box([8.2, 1.9, 0.36], BOARD, { y: 5.25 });
  for (let bulb = 0; bulb < 12; bulb++)
    for (const y of [5.1, 7.3]) model.ball(0.15, BULB, { x: (bulb - 5.5) * 0.74, y, z: 0.22 }, 0);
  for (const x of [-2.5, 0, 2.5]) star(model, 0.72, BULB, { x, y: 6.2, z: 0.24 }, 0.12);
}

/** Two rails that climb around the corners, with a train near the top. */
function drawCoaster(model: Model): void {
  const reach = SIDE / 2 + 0.9;
  const path: Point[] = [
    [-reach, 3.2, reach * 0.2],
    [-reach, 6.4, -reach * 0.6],
    [-reach * 0.6, 9.6, -reach],
    [reach * 0.3, 12.6, -reach],
    [reach, 11, -reach * 0.6],
    [reach, 7.4, reach * 0.1],
    [reach * 0.9, 9.4, reach * 0.8],
    [reach * 0.2, 11.2, reach * 0.9],
    [-reach * 0.7, 9.6, reach],
    [-reach, 5.4, reach * 0.8],
  ];
  for (const [up, radius] of [
    [0, 0.26],
    [0.6, 0.14],
  ] as const)
    tube(
      model,
      path.map(([x, y, z]): Point => [x, y + up, z]),
      radius,
      up ? CREAM : RAIL,
      true,
    );
  for (const [x, y, z] of path) model.bar([x, 0, z], [x, y, z], 0.14, WHITE, 6);
  for (const [car, x] of [1.6, 0.1, -1.4].entries())
    model.at({ x, y: 11.6 - 0.35 * car, z: reach * 0.92, roll: 0.12 * car }, () => {
      model.cushion([1.3, 0.8, 1.2], car ? GOLD : material('#e8503c', { gloss: 0.5 }), {}, 0.2);
      model.ball(0.32, material('#f0c090'), { y: 1 }, 1);
      model.box([0.7, 0.2, 0.8], DARK, { y: 0.72 });
    });
}
