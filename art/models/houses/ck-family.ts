/*
 * Builds a family house, its garage and its garden out of simple solids. The house and its front
 * bay share one shifted frame, while the garage, slide and sandpit take a place as an argument and
 * draw around their own origin, so they can be moved as a whole. GABLE gives the three house and
 * garage roofs the same overhang.
 */
import { fence, flowerBed, hedge } from '../../kit/garden.ts';
import { CONCRETE, material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, steppingStones, swing } from '../../kit/yard.ts';

const BLUE = material('#6fb0dc', { pattern: 'siding', size: 0.42 });
const SHINGLE = material('#8a5a40', { pattern: 'tile', size: 0.6 });
const GABLE = { over: 0.45 };

/** A blue house with a garage, and toys in the garden. */
export default function familyHome(model: Model): void {
  model.at({ x: -1.7, z: -2.4 }, () => {
    model.box([7.6, 0.5, 6.2], STONE);
    model.box([7.4, 6, 6], BLUE);
    onWalls(model, [7.4, 6], (_, side) => drawWall(model, side));
    gableRoof(model, [7.4, 6], 2.4, SHINGLE, BLUE, { y: 6 }, GABLE);
    drawBay(model);
    backDoor(model, material('#f2b233'), { x: 0, z: -6 / 2, turn: Math.PI });
    chimney(model, 2.4, material('#b0603a', { pattern: 'brick', size: 0.3 }), { x: -2.4, y: 6.6, z: -1 });
  });
  // The garage reaches from x 1.9 to 6.1 and the house wall ends at -1.7 + 3.7 = 2.0. The overlap
  // of 0.1 keeps a gap from showing between them.
  drawGarage(model, { x: 4, z: -3 });
  swing(model, '#f0455f', { x: 4.3, z: 4.2, turn: 0.5, scale: 0.95 });
  drawSlide(model, { x: -4.6, z: 4.6, turn: -0.4 });
  drawSandpit(model, { x: -1.7, z: 5.4 });
  steppingStones(model, [0, 2.4], [0.6, 6]);
  fence(model, [-6.3, 6.4], [-0.2, 6.4]);
  fence(model, [1.6, 6.4], [6.3, 6.4]);
  hedge(model, [-6.2, -5.6], [-6.2, 6], 0.8, 0.6);
  roundTree(model, { x: 5.8, z: 1.4, scale: 0.5 }, '#f0a030');
  bush(model, { x: -5, z: 1.4, scale: 0.5 });
  flowerBed(model, [2.2, 0.6], { x: -2.7, z: 1.3 }, 12);
}

function drawWall(model: Model, side: number): void {
  // White corner boards go on the even walls, which are 7.4 long: 3.65 is just inside the corner
  // at 3.7. The odd walls are 6 long, so there the boards would hang in the air beyond the ends.
  for (const x of [-3.65, 3.65]) if (!(side % 2)) model.box([0.32, 6, 0.2], WHITE, { x });
  for (const x of side ? [-1.5, 1.5] : [-2.1]) {
    wallWindow(model, [1.4, 1.5], { x, y: 1.1 }, { bars: 2, lit: 1, flowers: side === 0 });
    wallWindow(model, [1.2, 1.4], { x, y: 3.9 }, { bars: 2, lit: 0.8 });
  }
  if (side) return;
  // This roof slab spans x -3.4 to -0.2 and so ends where the bay begins, at 1.7 - 1.9. Its height
  // of 3 is between the two rows of windows.
  model.box([3.2, 0.16, 1.3], WHITE, { x: -1.8, y: 3, z: 0.6 });
}

/** The front part of the house, with the door. */
function drawBay(model: Model): void {
  const width = 3.8;
  model.at({ x: 1.7, z: 3 }, () => {
    model.box([width, 6, 1.8], BLUE);
    // The roof is 4 long and turned, so it runs from z -3.1 to 0.9: flush with the bay in front,
    // and deep into the main roof behind.
    gableRoof(model, [4, width], 2.2, SHINGLE, WHITE, { y: 6, z: -1.1, turn: Math.PI / 2 }, GABLE);
    model.at({ z: 0.9 }, () => {
      door(model, [1.3, 2.3], material('#f2b233'), { y: 0.3 });
      wallLamp(model, { x: 1.1, y: 2 });
      wallWindow(model, [2, 1.5], { y: 3.8 }, { bars: 2, lit: 1, flowers: true });
      wallWindow(model, [0.8, 0.8], { y: 6.4 }, { lit: 1 });
    });
  });
}

function drawGarage(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([4.2, 3, 5], BLUE);
    gableRoof(model, [5, 4.2], 1.6, SHINGLE, BLUE, { y: 3, turn: Math.PI / 2 }, GABLE);
    model.box([3, 2.4, 0.12], material('#f4efe4', { pattern: 'siding', size: 0.6 }), { z: 2.55 });
    // With a depth of 4 around z 4.5, the drive starts at z 2.5, exactly at the front wall of the
    // garage.
    model.box([3, 0.06, 4], CONCRETE, { z: 4.5 });
    wallLamp(model, { y: 2.6, z: 2.5 });
    model.at({ x: 2.1, turn: Math.PI / 2 }, () => wallWindow(model, [1.4, 1], { y: 1.3 }, { lit: 1 }));
  });
}

function drawSlide(model: Model, place: Placement): void {
  const yellow = material('#ffcf3f', { gloss: 0.4 });
  model.at(place, () => {
    for (const x of [-0.5, 0.5]) {
      for (const z of [-1.4, -0.6]) model.box([0.14, 3, 0.14], WOOD, { x, z });
    }
    model.box([1.3, 0.14, 1.1], WOOD, { y: 1.6, z: -1 });
    gableRoof(model, [1.2, 1.3], 0.8, material('#f0455f'), WOOD, { y: 3, z: -1 }, { over: 0.2 });
    // The corners go round so that, by the right-hand rule, the surface faces up and forwards. The
    // rails below use the same slope, raised by 0.15.
    model.quad([-0.45, 0.2, 1.8], [0.45, 0.2, 1.8], [0.45, 1.7, -0.5], [-0.45, 1.7, -0.5], yellow);
    for (const x of [-0.48, 0.48]) model.bar([x, 0.35, 1.8], [x, 1.85, -0.5], 0.1, yellow, 5);
  });
}

function drawSandpit(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([2, 0.24, 1.5], WOOD);
    model.box([1.7, 0.04, 1.2], material('#f2d592'), { y: 0.24 });
    // The sand ends at y 0.28, so toys placed at 0.26 are sunk a little and do not float.
    model.cylinder([0.2, 0.28], 0.4, material('#2f8fd0'), { x: -0.4, y: 0.26 }, 8);
    model.cylinder([0.3, 0.05], 0.4, material('#e8c47c'), { x: 0.4, y: 0.26, z: 0.2 }, 8);
  });
}
