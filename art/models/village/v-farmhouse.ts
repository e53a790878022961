import { milkChurn, sunflower } from '../../kit/farm.ts';
import { fence, flowerBed } from '../../kit/garden.ts';
import { material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, dormer, gableRoof } from '../../kit/roofs.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, firewood, steppingStones } from '../../kit/yard.ts';

const WIDTH = 8.4;
const DEPTH = 6.4;
const BOARDS = material('#fffaf0', { pattern: 'siding', size: 0.4 });
const TIN = material('#3f8a5a', { pattern: 'seam', size: 0.6 });
const YELLOW = material('#f2b233');

/** White boards and a green tin roof, with a kitchen wing, a porch and a vegetable bed. */
export default function farmhouse(model: Model): void {
  model.at({ x: -1.4, z: -2 }, () => {
    model.box([WIDTH + 0.2, 0.6, DEPTH + 0.2], STONE);
    model.box([WIDTH, 5.8, DEPTH], BOARDS);
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    gableRoof(model, [WIDTH, DEPTH], 3, TIN, BOARDS, { y: 5.8 }, { over: 0.5 });
    for (const x of [-2.2, 2.2]) dormer(model, [1.5, 1.3], TIN, BOARDS, { x, y: 6.4, z: 2.4 }, { lit: 1 });
    chimney(model, 3, material('#b0603a', { pattern: 'brick', size: 0.3 }), { y: 7.2, z: -1.2 });
    drawPorch(model);
    backDoor(model, YELLOW, { x: 1.4, z: -DEPTH / 2, turn: Math.PI });
    drawKitchen(model, { x: WIDTH / 2 + 1.7, z: -0.8 });
  });
  steppingStones(model, [-1.4, 4.6], [-1.4, 7]);
  drawVegetables(model, { x: 4.4, z: 4.2 });
  for (const x of [-6.2, -5.5]) milkChurn(model, { x, z: 3.6, scale: 1.3 });
  for (let flower = 0; flower < 4; flower++) sunflower(model, { x: -6.6, z: -4 + flower * 1.2 });
  firewood(model, 5, { x: 6.6, z: 0.8, turn: Math.PI / 2, scale: 0.9 });
  fence(model, [-7.2, 7.2], [-2.6, 7.2]);
  fence(model, [-0.2, 7.2], [7.2, 7.2]);
  fence(model, [7.2, 7.2], [7.2, -7]);
  roundTree(model, { x: 5.8, z: -5.6, scale: 0.6 });
  flowerBed(model, [2.4, 0.7], { x: -5, z: 6.2 }, 14);
}

function drawWall(model: Model, side: number): void {
  for (const x of side % 2 ? [-1.7, 1.7] : [-2.8, 0, 2.8]) {
    if (side || x)
      wallWindow(model, [1.2, 1.6], { x, y: 1.1 }, { bars: 2, lit: 1, shutters: side ? undefined : TIN });
    wallWindow(model, [1.1, 1.4], { x, y: 3.9 }, { bars: 2, lit: 0.8, shutters: side < 2 ? TIN : undefined });
  }
  if (side % 2) wallWindow(model, [0.9, 1], { y: 6.4 }, { lit: 1 });
  if (side) return;
  door(model, [1.3, 2.3], YELLOW, { y: 0.6 });
  wallLamp(model, { x: 1.1, y: 2.2 });
}

function drawPorch(model: Model): void {
  model.at({ z: DEPTH / 2 + 0.9 }, () => {
    model.box([WIDTH, 0.5, 1.8], WOOD);
    for (const x of [-4, -1.4, 1.4, 4]) model.box([0.2, 2.4, 0.2], WHITE, { x, y: 0.5, z: 0.7 });
    model.box([WIDTH + 0.4, 0.16, 1.5], TIN, { y: 3.05, z: 0.3, tilt: 0.24 });
    steps(model, [1.6, 0.4], 3, { z: 1.1 }, WOOD);
    model.light(6, { y: 2.2, z: 0.8 }, '#ffb25a', 1.2);
  });
}

function drawKitchen(model: Model, place: Placement): void {
  const [width, depth] = [3.4, 4.4];
  model.at(place, () => {
    model.box([width, 3, depth], BOARDS);
    onWalls(model, [width, depth], () =>
      wallWindow(model, [1.2, 1.3], { y: 1 }, { bars: 2, lit: 1, flowers: true }),
    );
    gableRoof(model, [depth, width], 1.5, TIN, BOARDS, { y: 3, turn: Math.PI / 2 }, { over: 0.35 });
    model.cylinder(0.22, 2.4, material('#4a4f58'), { x: 0.7, y: 3.4, z: -0.8 }, 8);
  });
}

function drawVegetables(model: Model, place: Placement): void {
  const soil = material('#6d4a2f');
  model.at(place, () => {
    for (let row = 0; row < 3; row++) {
      model.box([4.2, 0.3, 0.7], soil, { z: row * 1.1 - 1.1 });
      for (let plant = 0; plant < 7; plant++) {
        const green = material(row === 1 ? '#8fcf4a' : '#4f9a34', { pattern: 'leaf' });
        const at = { x: plant * 0.62 - 1.85, z: row * 1.1 - 1.1 };
        model.ball(0.3, green, { ...at, y: 0.42, scale: [1, 0.8, 1] }, 1);
        if (row === 2) model.ball(0.15, material('#f0452f'), { ...at, y: 0.62, z: at.z + 0.15 }, 1);
      }
    }
  });
}
