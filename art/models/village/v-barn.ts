import { hayBale, hen } from '../../kit/farm.ts';
import { fence } from '../../kit/garden.ts';
import { GOLD, material, STONE, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { profileRoof } from '../../kit/timber.ts';
import { roundTree } from '../../kit/trees.ts';
import { onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const WIDTH = 9;
const DEPTH = 11;
const RED = material('#cf3f30', { pattern: 'plank', size: 0.5 });
const ROOF = material('#6f7f8a', { pattern: 'seam', size: 0.6 });

/** A red barn with a bent roof and white crosses on its doors. */
export default function barn(model: Model): void {
  model.at({ x: -1.6, z: -1.8 }, () => {
    model.box([WIDTH + 0.3, 0.5, DEPTH + 0.3], STONE);
    model.box([WIDTH, 4.4, DEPTH], RED);
    const profile: FlatPoint[] = [
      [5, -0.2],
      [3.6, 2.7],
      [0, 4.5],
      [-3.6, 2.7],
      [-5, -0.2],
    ];
    profileRoof(
      model,
      { profile, length: DEPTH, tiles: ROOF, trim: WHITE, wall: RED, over: 0.4 },
      { y: 4.4, turn: -Math.PI / 2 },
    );
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      for (const x of [-length / 2, length / 2]) model.box([0.4, 4.4, 0.2], WHITE, { x });
      if (side % 2)
        for (const x of [-3.6, 0, 3.6]) wallWindow(model, [1.4, 1.3], { x, y: 1.7 }, { bars: 2, lit: 0.9 });
      else drawDoors(model);
    });
    drawVane(model, { y: 9, z: 3 });
  });
  hayBale(model, { x: 5.4, z: 3.4, turn: 0.6 }, 1.2);
  hayBale(model, { x: 5.9, z: 0.4, turn: 0.2 }, 1.2);
  hayBale(model, { x: 5.7, y: 2.1, z: 1.8, turn: 0.3 }, 1.1);
  hen(model, { x: 1, z: 6.2, turn: 1, scale: 1.7 });
  hen(model, { x: 2.8, z: 6.8, turn: -0.6, scale: 1.6 }, '#c9763a');
  fence(model, [4.4, 7.4], [7.4, 7.4], WOOD, 1.2);
  fence(model, [7.4, 7.4], [7.4, -7], WOOD, 1.2);
  roundTree(model, { x: 5.8, z: -5.4, scale: 0.75 });
}

function drawDoors(model: Model): void {
  for (const x of [-1.25, 1.25]) drawCross(model, [2.4, 3.4], RED, { x, y: 0.2 });
  drawCross(model, [2, 1.9], material('#f0bf52', { glow: '#ff9c3a', strength: 1.3 }), { y: 5.2 });
  model.bar([0, 8.2, -0.4], [0, 8.2, 1.4], 0.12, WOOD, 6);
  model.bar([0, 8.2, 1.2], [0, 6.6, 1.2], 0.04, WOOD, 4);
  for (const x of [-3.1, 3.1]) wallLamp(model, { x, y: 3 });
}

function drawCross(model: Model, [width, height]: FlatPoint, fill: typeof RED, place: Placement): void {
  const [half, top] = [width / 2 - 0.1, height - 0.1];
  model.at(place, () => {
    model.box([width, height, 0.14], fill, { z: 0.06 });
    for (const side of [-1, 1]) {
      model.box([0.24, height, 0.1], WHITE, { x: side * half, z: 0.14 });
      model.box([width, 0.24, 0.1], WHITE, { y: side > 0 ? 0 : height - 0.24, z: 0.14 });
      model.bar([side * half, 0.1, 0.16], [-side * half, top, 0.16], 0.1, WHITE, 4);
    }
  });
}

function drawVane(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1.3, 1.2, 1.3], WHITE, { y: -0.4 });
    model.cylinder([1.15, 0.1], 1.1, shaded(ROOF, 1.1), { y: 0.8, turn: Math.PI / 4 }, 4);
    model.bar([0, 1.8, 0], [0, 3, 0], 0.06, GOLD, 5);
    model.slab(
      [
        [-0.8, 0.3],
        [-0.2, 0],
        [0.4, 0.1],
        [0.7, 0.7],
        [0.4, 0.8],
        [0.1, 0.4],
        [-0.5, 0.9],
      ],
      0.14,
      GOLD,
      { y: 2.9 },
    );
  });
}
