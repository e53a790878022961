import { sunflower } from '../../kit/farm.ts';
import { fence, flowerBed } from '../../kit/garden.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { beams } from '../../kit/timber.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, steppingStones } from '../../kit/yard.ts';

const WIDTH = 7.4;
const DEPTH = 5.4;
const FIELDSTONE = material('#c9b79a', { pattern: 'stone', size: 0.5 });
const PLASTER = material('#fff4dc');
const TILES = material('#e0703a', { pattern: 'tile', size: 0.5 });
const BLUE = material('#3f7fb0');

/** Stone walls with a half-timbered gable, orange tiles, beehives and sunflowers. */
export default function villageCottage(model: Model): void {
  model.at({ x: -0.8, z: -1.4 }, () => {
    model.box([WIDTH, 3.6, DEPTH], FIELDSTONE);
    onWalls(model, [WIDTH, DEPTH], (_, side) => {
      const shutters = side < 2 ? BLUE : undefined;
      for (const x of side % 2 ? [0] : [-2.3, 2.3])
        wallWindow(model, [1.2, 1.3], { x, y: 1 }, { bars: 2, lit: 1, shutters, flowers: side < 2 });
      if (side) return;
      door(model, [1.3, 2.2], BLUE, {}, WOOD);
      wallLamp(model, { x: 1.05, y: 1.7 });
      model.box([2.2, 0.16, 1.2], TILES, { y: 2.8, z: 0.5, tilt: 0.4 });
    });
    gableRoof(model, [WIDTH, DEPTH], 3.6, TILES, PLASTER, { y: 3.6 }, { over: 0.4, trim: WOOD });
    for (const side of [-1, 1]) {
      model.at({ x: side * (WIDTH / 2), y: 3.6, turn: (side * Math.PI) / 2 }, () => {
        beams(model, [3, 1.6], 3);
        wallWindow(model, [0.8, 1], { y: 0.4, z: 0.06 }, { lit: 1, frame: WHITE });
      });
    }
    chimney(model, 7.6, FIELDSTONE, { x: 2.2, z: -2.9, scale: [1.3, 1, 1.2] });
    backDoor(model, BLUE, { x: -0.6, z: -DEPTH / 2, turn: Math.PI });
  });
  for (let flower = 0; flower < 7; flower++)
    sunflower(model, { x: 4.6 + (flower % 2), z: -4.6 + flower * 0.9 });
  for (const x of [-5.7, -4.3]) drawHive(model, { x, z: 4 });
  steppingStones(model, [-0.8, 2.2], [-0.8, 6.6]);
  flowerBed(model, [3.4, 0.9], { x: 3, z: 4.6 }, 24);
  fence(model, [-6.8, 6.8], [-1.8, 6.8], WOOD);
  fence(model, [0.2, 6.8], [6.8, 6.8], WOOD);
  fence(model, [6.8, 6.8], [6.8, -6.4], WOOD);
  roundTree(model, { x: -6, z: -3.4, scale: 0.62 });
  bush(model, { x: 5.4, z: 3.2, scale: 0.5 });
}

function drawHive(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1, 0.5, 1], WOOD);
    for (const [row, radius] of [0.58, 0.62, 0.55, 0.4, 0.2].entries())
      model.ring(radius - 0.14, 0.15, material('#e8b54a'), { y: 0.65 + row * 0.24, tilt: Math.PI / 2 });
    model.ball(0.45, material('#e8b54a'), { y: 1 }, 1);
    model.ball(0.12, material('#4a2f1a'), { y: 0.8, z: 0.56 }, 1);
  });
}
