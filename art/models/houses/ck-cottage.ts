/*
 * Adds a cottage and its garden to the model it is given, as boxes, roofs, openings and plants.
 * The house is drawn inside a frame shifted by model.at, where onWalls hands wall numbers to
 * drawWall. The garden is drawn after that frame ends, so its coordinates belong to the plot and
 * not to the house.
 */
import { fence, flowerBed } from '../../kit/garden.ts';
import { material, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, climber, steppingStones } from '../../kit/yard.ts';

const WIDTH = 7.6;
const DEPTH = 5.4;
const PLASTER = material('#fff3dc');
const SLATE = material('#7a6fb0', { pattern: 'tile', size: 0.55 });
const LEAF = material('#3f8f86');

/** A small white house with a high roof, and roses around the door and the gate. */
export default function cottage(model: Model): void {
  model.at({ x: -0.5, z: -1.6 }, () => {
    model.box([WIDTH + 0.3, 0.5, DEPTH + 0.3], STONE);
    model.box([WIDTH, 3.1, DEPTH], PLASTER);
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    gableRoof(model, [WIDTH, DEPTH], 3.9, SLATE, PLASTER, { y: 3.1 }, { over: 0.5 });
    // The two passes give x -3.8 and 3.8 with opposite quarter turns, so both windows face
    // outwards. At y 3.7 they are above the wall top at 3.1, in the end triangles of the roof.
    for (const side of [-1, 1])
      model.at({ x: side * (WIDTH / 2), turn: (side * Math.PI) / 2 }, () =>
        wallWindow(model, [1, 1.2], { y: 3.7 }, { bars: 2, lit: 1, shutters: LEAF }),
      );
    drawFrontGable(model);
    backDoor(model, LEAF, { x: 0, z: -DEPTH / 2, turn: Math.PI });
    chimney(model, 3.4, material('#c97a5c', { pattern: 'brick', size: 0.3 }), { x: -2.5, y: 5, z: -1 });
  });
  drawGarden(model);
}

function drawWall(model: Model, side: number): void {
  const shutters = side < 2 ? LEAF : undefined;
  // Side 0 gets one window, at x -2.6, which leaves free the span from x -0.6 to 3.0 that
  // drawFrontGable covers.
  for (const x of side === 0 ? [-2.6] : [-1.4, 1.4])
    wallWindow(model, [1.15, 1.3], { x, y: 1.1 }, { bars: 2, lit: 1, shutters, flowers: side < 2 });
  if (side === 1) climber(model, [1.1, 3.6], { x: 0 });
}

function drawFrontGable(model: Model): void {
  const width = 3.6;
  model.at({ x: 1.2, z: DEPTH / 2 }, () => {
    model.box([width, 3.8, 1.6], PLASTER);
    // The turned roof is 3.6 long, so z -1 puts it from -2.8 to 0.8. It ends flush with the box in
    // front and runs into the main roof behind.
    gableRoof(model, [3.6, width], 2.5, SLATE, PLASTER, { y: 3.8, z: -1, turn: Math.PI / 2 }, { over: 0.35 });
    model.at({ z: 0.8 }, () => {
      door(model, [1.3, 2.3], LEAF, { y: 0.3 });
      wallWindow(model, [1, 1], { y: 3.6 }, { bars: 2, lit: 1 });
      climber(model, [0.9, 3.6], { x: -1.4 });
      climber(model, [0.9, 3.2], { x: 1.4 });
      wallLamp(model, { x: 0, y: 2.65 });
    });
  });
}

function drawGarden(model: Model): void {
  steppingStones(model, [0.7, 3], [0.7, 5.8]);
  // The front fence stops at x -0.4 and starts again at 1.8. The posts of the rose arch stand at
  // 0.7 - 1.1 and 0.7 + 1.1, so they fill this gap exactly.
  fence(model, [-6.2, 6.2], [-0.4, 6.2]);
  fence(model, [1.8, 6.2], [6.2, 6.2]);
  fence(model, [6.2, 6.2], [6.2, -5.6]);
  drawRoseArch(model);
  flowerBed(model, [3.8, 1], { x: -3.2, z: 5.2 }, 26);
  flowerBed(model, [3.4, 1], { x: 3.8, z: 5.2 }, 24);
  flowerBed(model, [0.9, 3.4], { x: 5.3, z: 1.8 }, 22);
  roundTree(model, { x: 4.9, z: -3.6, scale: 0.58 }, '#f08fb0');
  bush(model, { x: -5.4, z: 1.6, scale: 0.7 });
  bush(model, { x: -5.4, z: -3, scale: 0.65 });
}

function drawRoseArch(model: Model): void {
  model.at({ x: 0.7, z: 6.2 }, () => {
    for (let part = 0; part < 12; part++) {
      // A step may be a fraction: whole steps are the ends of bars, and part + 0.5 is the middle
      // of one, for its roses. Step 6 gives the top, at y 1.6 + 1.1 = 2.7.
      const at = (step: number): [number, number, number] => {
        const angle = (step / 12) * Math.PI;
        return [1.1 * Math.cos(angle), 1.6 + 1.1 * Math.sin(angle), 0];
      };
      model.bar(at(part), at(part + 1), 0.07, WHITE, 5);
      const [x, y] = at(part + 0.5);
      climber(model, [0.7, 0.5], { x, y: y - 0.2 });
    }
    for (const x of [-1.1, 1.1]) {
      model.box([0.14, 1.7, 0.14], WHITE, { x });
      climber(model, [0.5, 1.6], { x });
    }
  });
}
