/*
 * Stacks the house on a stone base, then adds the porch, and sets firewood, stepping stones and
 * trees around it. The chimney and porch share the house's shift but not its raised floor, so
 * their heights count from the ground. Wall 0 is the front.
 */
import { material, STONE, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { logWalls } from '../../kit/timber.ts';
import { bush, pine } from '../../kit/trees.ts';
import { door, flowerPot, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { firewood, steppingStones } from '../../kit/yard.ts';

const WIDTH = 7.2;
const DEPTH = 5.4;
const LOG = material('#b57a43');
const MOSS = material('#3f8a5c', { pattern: 'tile', size: 0.6 });

/** A log cabin with a mossy roof, a stone chimney, a porch and firewood. */
export default function cabin(model: Model): void {
  model.at({ x: -0.5, z: -1 }, () => {
    model.box([WIDTH + 1.2, 0.4, DEPTH + 1], STONE);
    model.at({ y: 0.4 }, () => {
      logWalls(model, [WIDTH, DEPTH], 3.7, LOG);
      onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
      gableRoof(model, [WIDTH, DEPTH], 3.3, MOSS, LOG, { y: 3.75 }, { over: 0.45, trim: shaded(WOOD, 0.8) });
      // This window sits in the gable, above the log walls, so drawWall does not cover it. The
      // turn makes local z point along +x, out of the wall.
      model.at({ x: WIDTH / 2, turn: Math.PI / 2 }, () =>
        wallWindow(model, [1.1, 1], { y: 4.4, z: 0.1 }, { lit: 1 }),
      );
    });
    chimney(model, 8.2, material('#a39a8c', { pattern: 'stone', size: 0.5 }), {
      x: 2.4,
      z: -2.9,
      scale: [1.3, 1, 1.2],
    });
    drawPorch(model);
  });
  firewood(model, 6, { x: 5.3, z: 0.4, turn: Math.PI / 2 });
  // The x matches the -0.5 shift of the house, so the path leads to the door.
  steppingStones(model, [-0.5, 5], [-0.5, 6.4]);
  pine(model, { x: -5.4, z: -4.4, scale: 0.95 });
  pine(model, { x: 5.2, z: -4.7, scale: 0.8 });
  pine(model, { x: -5.6, z: 0.4, scale: 0.55 });
  bush(model, { x: -4.7, z: 5, scale: 0.6 });
  drawChoppingBlock(model);
}

function drawWall(model: Model, side: number): void {
  const frame = material('#f3dfb5');
  const shutters = side < 2 ? material('#b5402e') : undefined;
  // The front leaves its middle to the door; each other wall has one window there.
  const columns = side ? [0] : [-2.2, 2.2];
  for (const x of columns)
    wallWindow(
      model,
      [1.35, 1.4],
      { x, y: 0.9, z: 0.26 },
      { bars: 2, lit: 1, strength: 1.2, frame, shutters },
    );
  if (side) return;
  door(model, [1.3, 2.3], material('#b5402e'), { z: 0.26 }, frame);
  wallLamp(model, { x: 1.05, y: 1.8, z: 0.26 });
}

function drawPorch(model: Model): void {
  // The top is at 0.42, just over the base's 0.4, because the two overlap between z 2.8 and 3.2.
  model.box([WIDTH + 1, 0.42, 2.2], WOOD, { z: 3.9 });
  for (const side of [-1, 1]) {
    model.bar([side * 3.8, 0.4, 4.8], [side * 3.8, 1.4, 4.8], 0.15, LOG, 6);
    model.bar([side * 1.2, 0.4, 4.8], [side * 1.2, 1.4, 4.8], 0.13, LOG, 6);
    // The rails stop at 1.2 on either side, which leaves an opening of 2.4 in front of the door.
    for (const y of [0.85, 1.3]) model.bar([side * 1.2, y, 4.8], [side * 3.8, y, 4.8], 0.08, LOG, 5);
    flowerPot(model, { x: side * 1.6, y: 0.42, z: 4.2, scale: 1.2 });
  }
  model.light(6, { y: 2.4, z: 4.4 }, '#ffab55', 1.3);
}

function drawChoppingBlock(model: Model): void {
  model.at({ x: 4.7, z: 4.6 }, () => {
    model.cylinder(0.55, 0.8, LOG, {}, 10);
    model.bar([0, 0.8, 0], [0.9, 1.7, 0.2], 0.07, WOOD, 5);
    // Starts just below the block's top at 0.8, so the axe looks driven into the wood.
    model.box([0.5, 0.14, 0.3], material('#aeb6bf'), { y: 0.78, roll: 0.7 });
  });
}
