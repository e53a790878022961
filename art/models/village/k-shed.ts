/*
 * Draws a plank shed with a sloping roof inside one shifted frame, then pots and bushes in the
 * coordinates of the whole model. The four sizes at the top drive walls, roof and trim together.
 * The front is furnished separately from the other three walls.
 */
import { DARK, material, STEEL, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';
import { door, flowerPot, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const BOARDS = material('#5fa3a8', { pattern: 'plank', size: 0.55 });
const ROOF = material('#8a5a3a', { pattern: 'plank', size: 0.6 });

/** A crooked blue shed, with tools leaning against it. */
export default function gardenShed(model: Model): void {
  const [width, depth, low, high] = [6.6, 5.2, 3.6, 5.6];
  model.at({ x: -0.8, z: -1.2 }, () => {
    model.box([width + 0.3, 0.3, depth + 0.3], STONE);
    model.box([width, low, depth], BOARDS);
    const half = width / 2;
    // Fills the wedge between the low wall top and the slope. The left edge keeps a height of
    // 0.02, so the outline still has four separate corners.
    const outline = [
      [-half, 0],
      [half, 0],
      [half, high - low],
      [-half, 0.02],
    ] as const;
    model.slab(outline, depth, BOARDS, { y: low });
    // The roof turns around its middle, so it sits at the mean of both heights, 4.6, plus 0.1.
    // Rising 2 over 6.6 gives a roll of about 0.29.
    model.at({ y: (low + high) / 2 + 0.1, roll: Math.atan2(high - low, width) }, () => {
      model.box([width + 1.5, 0.26, depth + 1.2], ROOF);
      for (const z of [-2.9, 2.9]) model.box([width + 1.6, 0.4, 0.14], WHITE, { y: -0.05, z });
    });
    onWalls(model, [width, depth], (length, side) => {
      for (const x of [-length / 2, length / 2]) model.box([0.32, low, 0.14], WHITE, { x });
      // Side 0 is the front, which gets its door and window below.
      if (side) wallWindow(model, [1.4, 1.4], { y: 1.4 }, { bars: 2, lit: 1, flowers: side === 1 });
    });
    model.at({ z: depth / 2 }, () => {
      door(model, [1.7, 2.9], material('#f2c14a', { pattern: 'plank', size: 0.4 }), { x: -1.2, y: 0.2 });
      wallWindow(model, [1.3, 1.3], { x: 1.7, y: 1.6 }, { bars: 2, lit: 1 });
      wallLamp(model, { x: 0.2, y: 2.7 });
    });
    // Moves the tools just outside the right wall; their upper ends lean back towards it.
    drawTools(model, { x: width / 2 + 0.3 });
  });
  for (const [x, z] of [
    [1.2, 2.8],
    [2.4, 3],
    [-4.4, 2.8],
  ] as const)
    flowerPot(model, { x, z, scale: 1.8 });
  bush(model, { x: 4.8, z: -4, scale: 0.8 });
  bush(model, { x: -5.4, z: 0.6, scale: 0.7 });
}

function drawTools(model: Model, place: Placement): void {
  model.at(place, () => {
    model.bar([0.8, 0, 1.9], [0, 3.7, 1.6], 0.1, WOOD, 6);
    model.box([0.3, 0.2, 1.2], DARK, { x: 0, y: 3.6, z: 1.6 });
    model.bar([0.9, 0.9, -1.5], [0.1, 3.8, -1.3], 0.1, WOOD, 6);
    model.box([0.16, 1.1, 0.8], STEEL, { x: 1, z: -1.5, roll: 0.25 });
  });
}
