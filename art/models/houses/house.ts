/*
 * Builds a small house with a gabled roof and the garden around it. drawWalls raises the body to
 * 6.4, the height at which the main roof starts, and drawPorch adds the entrance in the same
 * frame, moved by -0.4 and -1.2. drawGarden uses ground coordinates, so its stones and the gap in
 * the fence are lined up with the door by hand.
 */
import { fence, flowerBed, hedge } from '../../kit/garden.ts';
import { material, PAVING, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { chimney, dormer, gableRoof } from '../../kit/roofs.ts';
import { bush, cypress, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const WIDTH = 8.2;
const DEPTH = 6.8;
const WALL = material('#ffe2a3', { pattern: 'siding', size: 0.42 });
const TILES = material('#c4492f', { pattern: 'tile', size: 0.62 });
const SHUTTER = material('#3f7f86', { pattern: 'siding', size: 0.25 });

/** Two floors under a red gable, with a porch, a picket fence and a garden. */
export default function house(model: Model): void {
  model.at({ x: -0.4, z: -1.2 }, () => {
    drawWalls(model);
    gableRoof(model, [WIDTH, DEPTH], 2.9, TILES, WALL, { y: 6.4 }, { over: 0.55 });
    // The ridge runs along x, so the gables are at the left and right ends. The sign of side
    // places each window on its end and also turns it to face outwards.
    for (const side of [-1, 1]) {
      const place = { x: side * (WIDTH / 2), turn: (side * Math.PI) / 2 };
      model.at(place, () => wallWindow(model, [0.8, 0.9], { y: 6.9 }, { lit: 1 }));
    }
    const brick = material('#a95c41', { pattern: 'brick', size: 0.3 });
    chimney(model, 2.8, brick, { x: 2.3, y: 7.4, z: -1.4 });
    dormer(model, [1.7, 1.25], TILES, WALL, { x: -1.9, y: 6.95, z: 2.65 }, { lit: 1 });
    drawPorch(model);
  });
  drawGarden(model);
}

function drawWalls(model: Model): void {
  model.box([WIDTH + 0.2, 0.5, DEPTH + 0.2], STONE);
  model.box([WIDTH, 5.9, DEPTH], WALL, { y: 0.5 });
  model.box([WIDTH + 0.1, 0.22, DEPTH + 0.1], WHITE, { y: 3.3 });
  // The corner boards reach 4.225 and 3.525, which is 0.125 beyond the walls. The white band
  // stands out by only 0.05, so it ends behind them.
  for (const x of [-4.05, 4.05]) {
    for (const z of [-3.35, 3.35]) model.box([0.35, 5.9, 0.35], WHITE, { x, y: 0.5, z });
  }
  onWalls(model, [WIDTH, DEPTH], (_, side) => {
    const shutters = side < 2 ? SHUTTER : undefined;
    // The front spreads its windows to 2.65 because the door and the window above it take the
    // middle. The other walls have nothing there and use 1.75.
    for (const x of side ? [-1.75, 1.75] : [-2.65, 2.65]) {
      wallWindow(model, [1.3, 1.5], { x, y: 1.25 }, { bars: 2, lit: 0.95, shutters, flowers: side === 0 });
      wallWindow(model, [1.2, 1.4], { x, y: 3.95 }, { bars: 2, lit: 0.7, shutters });
    }
    if (side) return;
    door(model, [1.3, 2.3], material('#b8452f'), { y: 0.5 });
    wallLamp(model, { x: 1.2, y: 2.15 });
    wallWindow(model, [1.2, 1.4], { y: 3.95 }, { bars: 2, lit: 1 });
  });
}

function drawPorch(model: Model): void {
  // The platform starts at z = 3.3, which is 0.1 inside the front wall at 3.4, so no gap opens
  // between them.
  model.box([3.2, 0.5, 1.8], STONE, { z: 4.2 });
  for (const x of [-1.4, 1.4]) model.box([0.22, 2.5, 0.22], WHITE, { x, y: 0.5, z: 4.7 });
  model.box([3.3, 0.18, 1.6], WHITE, { y: 3, z: 4.1 });
  // A gable runs along the first size, so the quarter turn points this one away from the house,
  // 1.6 deep and 3.1 wide. Its ridge is at 3.15 + 0.75 = 3.9, just under the middle window at
  // 3.95.
  gableRoof(model, [1.6, 3.1], 0.75, TILES, WALL, { y: 3.15, z: 4.1, turn: Math.PI / 2 }, { over: 0.2 });
  model.light(5.5, { y: 2.4, z: 4.4 }, '#ffb25a', 1.2);
}

function drawGarden(model: Model): void {
  // The stones lie at z = 4.55, 5.37 and 6.19, in line with the door at x = -0.4. The last one
  // passes through the gap that the fences leave between -1.4 and 0.7.
  for (let stone = 0; stone < 3; stone++)
    model.box([1.3, 0.08, 0.7], PAVING, { x: -0.4, z: 4.55 + stone * 0.82 });
  fence(model, [-6.3, 6.3], [-1.4, 6.3]);
  fence(model, [0.7, 6.3], [6.3, 6.3]);
  fence(model, [6.3, 6.3], [6.3, -6.3]);
  hedge(model, [-6.2, -5.9], [-6.2, 5.5]);
  roundTree(model, { x: 5.2, z: -1.6, scale: 0.55 });
  bush(model, { x: -4.9, z: 4.7, scale: 0.7 });
  bush(model, { x: 5.2, z: 5.2, scale: 0.6 });
  cypress(model, { x: 5, z: -5.2, scale: 0.8 });
  flowerBed(model, [3, 0.7], { x: 2.5, z: 3 }, 16);
  flowerBed(model, [2.4, 0.7], { x: -3.1, z: 3 }, 12);
}
