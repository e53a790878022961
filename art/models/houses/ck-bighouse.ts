/*
 * Builds a wide house whose front is shared between helpers: drawWall leaves out the upper windows
 * there, drawGable supplies them in three gables, and drawPorch adds the deck in front of the
 * door. Positions that have to fit together are plain numbers in each helper, so moving a gable,
 * window or post means checking the others. The garden is set around the house, outside its
 * placement.
 */
import { fence, flowerBed } from '../../kit/garden.ts';
import { BLACK, material, STONE, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bench } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, steppingStones } from '../../kit/yard.ts';

const WIDTH = 12.4;
const DEPTH = 7;
const WALL = material('#f7c95c', { pattern: 'siding', size: 0.42 });
const TILES = material('#2f8a80', { pattern: 'tile', size: 0.62 });
const SHUTTER = material('#c8503a');

/** Three gables, a porch, a clothes line and a dog. */
export default function bigFamilyHouse(model: Model): void {
  model.at({ x: -0.4, z: -2.8 }, () => {
    model.box([WIDTH + 0.3, 0.6, DEPTH + 0.3], STONE);
    model.box([WIDTH, 6.6, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    gableRoof(model, [WIDTH, DEPTH], 3, TILES, WALL, { y: 6.6 }, { over: 0.5 });
    for (const x of [-4.2, 0, 4.2]) drawGable(model, x);
    const brick = material('#a95c41', { pattern: 'brick', size: 0.3 });
    // The chimneys rise between the gables: the middle one ends at 1.9, and the outer ones begin
    // at 2.6.
    for (const x of [-2.1, 2.1]) chimney(model, 2.6, brick, { x, y: 8.6, z: -1 });
    drawPorch(model);
    backDoor(model, SHUTTER, { x: 0, z: -DEPTH / 2, turn: Math.PI });
  });
  steppingStones(model, [-0.4, 4.4], [-0.4, 7]);
  drawDog(model, { x: 3.4, z: 5.8 });
  drawWashing(model, { x: -4.8, z: 5 });
  // The two front fences leave x -1.6 to 0.8 open; the path at -0.4 runs through the middle of the
  // gap.
  fence(model, [-7.5, 7.4], [-1.6, 7.4]);
  fence(model, [0.8, 7.4], [7.5, 7.4]);
  fence(model, [7.5, 7.4], [7.5, -6.8]);
  roundTree(model, { x: 6.4, z: 2, scale: 0.6 });
  bush(model, { x: 6.6, z: -2, scale: 0.55 });
  bench(model, { x: 1.5, z: 3.6, turn: 0.1 });
  flowerBed(model, [2.4, 0.7], { x: -3, z: 2.8 }, 14);
}

function drawWall(model: Model, side: number): void {
  // Odd walls are the short gable ends and hold two columns of windows, the long ones four.
  for (const x of side % 2 ? [-1.9, 1.9] : [-4.2, -1.4, 1.4, 4.2]) {
    // On the front, windows at -1.4 and 1.4 would reach in to 0.7 and cut into the door, which
    // ends at 0.9.
    if (side || Math.abs(x) > 2) wallWindow(model, [1.4, 1.6], { x, y: 1.2 }, { bars: 2, lit: 1 });
    if (side)
      wallWindow(
        model,
        [1.2, 1.5],
        { x, y: 4.2 },
        { bars: 2, lit: 0.8, shutters: side === 1 ? SHUTTER : undefined },
      );
  }
  if (side % 2) wallWindow(model, [1.1, 1.2], { y: 7.1 }, { bars: 2, lit: 1 });
  if (side) return;
  door(model, [1.8, 2.4], SHUTTER, { y: 0.6 });
  for (const x of [-1.4, 1.4]) wallLamp(model, { x, y: 2.2 });
}

function drawGable(model: Model, x: number): void {
  // Only the middle gable has x 0, which counts as false, so it is the wider one.
  const width = x ? 3.2 : 3.8;
  model.at({ x, z: DEPTH / 2 + 0.2 }, () => {
    model.box([width, 3, 0.5], WALL, { y: 3.6 });
    // Turned so that its gable faces forwards. At 3.4 long around z -1.4 it ends at 0.3, the plane
    // of the small window below, and its rear runs back into the main roof.
    gableRoof(model, [3.4, width], 2.2, TILES, WHITE, { y: 6.6, z: -1.4, turn: Math.PI / 2 }, { over: 0.3 });
    model.at({ z: 0.25 }, () => {
      wallWindow(model, [1.3, 1.6], { y: 4.2 }, { bars: 2, lit: 0.95, shutters: SHUTTER, flowers: true });
      wallWindow(model, [0.8, 0.9], { y: 6.8, z: 0.05 }, { lit: 1 });
    });
  });
}

function drawPorch(model: Model): void {
  model.at({ z: DEPTH / 2 + 1 }, () => {
    model.box([WIDTH, 0.6, 2], WOOD);
    for (const x of [-5.9, -3.6, -1.3, 1.3, 3.6, 5.9]) {
      model.box([0.2, 2.3, 0.2], WHITE, { x, y: 0.6, z: 0.85 });
      // Outer posts get a rail that runs inwards: from 5.9 its centre is 4.75, from 3.6 it is
      // 2.45. The posts at 1.3 get none, which keeps the way to the door open.
      if (Math.abs(x) > 2)
        model.box([2.2, 0.12, 0.1], WHITE, {
          x: x - Math.sign(x) * (x > 5 || x < -5 ? 1.15 : 1.15),
          y: 1.4,
          z: 0.85,
        });
    }
    model.box([WIDTH + 0.5, 0.2, 1.7], TILES, { y: 2.95, z: 0.3, tilt: 0.2 });
    steps(model, [2, 0.4], 3, { z: 1.2 }, WHITE);
    for (const x of [-3.6, 3.6]) model.light(6, { x, y: 2.2, z: 1 }, '#ffb25a', 1);
  });
}

function drawDog(model: Model, place: Placement): void {
  const fur = material('#c98a4a');
  model.at(place, () => {
    model.box([1.7, 1.2, 1.6], SHUTTER, { x: 2 });
    gableRoof(model, [1.6, 1.7], 0.8, TILES, SHUTTER, { x: 2, y: 1.2, turn: Math.PI / 2 }, { over: 0.15 });
    model.box([0.8, 0.9, 0.04], BLACK, { x: 2, z: 0.82 });
    model.ball(1, fur, { y: 0.75, scale: [0.75, 0.42, 0.36] }, 2);
    model.ball(0.4, fur, { x: 0.75, y: 1.25 }, 2);
    model.ball(0.2, shaded(fur, 1.5), { x: 1.1, y: 1.15 }, 1);
    for (const z of [-0.32, 0.32])
      model.ball(0.2, shaded(fur, 0.5), { x: 0.65, y: 1.35, z, scale: [0.7, 1.4, 0.6] }, 1);
    for (const x of [-0.5, 0.5]) {
      // The legs end at 0.6, well inside the body, whose underside is at 0.33.
      for (const z of [-0.22, 0.22]) model.cylinder(0.1, 0.6, fur, { x, z }, 6);
    }
    model.bar([-0.7, 0.9, 0], [-1.1, 1.5, 0], 0.08, fur, 5);
  });
}

function drawWashing(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-1.9, 1.9]) model.box([0.14, 2.5, 0.14], WOOD, { x });
    model.bar([-1.9, 2.4, 0], [1.9, 2.4, 0], 0.04, WHITE, 4);
    ['#ffffff', '#f0455f', '#2f8fd0', '#ffcf3f', '#ffffff'].forEach((color, index) => {
      const height = index % 2 ? 0.9 : 1.3;
      // Subtracting the height hangs each piece by its top edge from the line at 2.4: one of 1.3
      // starts at 1.1, one of 0.9 at 1.5.
      model.box([0.6, height, 0.05], material(color), { x: -1.4 + index * 0.7, y: 2.4 - height });
    });
  });
}
