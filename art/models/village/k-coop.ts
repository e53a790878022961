/*
 * Builds a hen house on posts, with nests, a ladder, four hens and a fence on two sides. The house
 * and its nests are drawn in a callback raised to the floor, but the ladder is drawn outside it
 * and so needs the floor height as an argument.
 */
import { hen } from '../../kit/farm.ts';
import { fence } from '../../kit/garden.ts';
import { DARK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { bush } from '../../kit/trees.ts';
import { onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const BOARDS = material('#f2b23f', { pattern: 'plank', size: 0.5 });
const ROOF = material('#b8452f', { pattern: 'tile', size: 0.45 });

/** A yellow house on legs, with a ladder and hens. */
export default function henHouse(model: Model): void {
  const [width, depth, floor] = [6.6, 5, 1.8];
  model.at({ x: -1, z: -1.8 }, () => {
    for (const x of [-2.9, 2.9]) {
      // The extra 0.1 pushes the posts into the house, so no gap shows under it.
      for (const z of [-2.1, 2.1]) model.box([0.4, floor + 0.1, 0.4], WOOD, { x, z });
    }
    model.at({ y: floor }, () => {
      model.box([width, 3.2, depth], BOARDS);
      onWalls(model, [width, depth], (length, side) => {
        for (const x of [-length / 2, length / 2]) model.box([0.36, 3.2, 0.16], WHITE, { x });
        // Side 0 gets no window, because the nests, the hatch and the lamp are there.
        if (side) wallWindow(model, [1.5, 1.1], { y: 1.3 }, { bars: 2, lit: 1 });
      });
      gableRoof(model, [width, depth], 2.8, ROOF, BOARDS, { y: 3.2 }, { over: 0.6 });
      drawNests(model, depth / 2);
    });
    drawLadder(model, floor, depth / 2);
  });
  for (const [x, z, turn, color] of [
    [2, 4.4, 0.6, '#fff6e8'],
    [-3.4, 5, -2, '#c9763a'],
    [0, 5.6, 2.4, '#fff6e8'],
    [4.4, 1.8, -0.7, '#8a4a2b'],
  ] as const)
    hen(model, { x, z, turn, scale: 2 }, color);
  fence(model, [-6.4, 6.8], [6.8, 6.8], WOOD, 1.3);
  fence(model, [6.8, 6.8], [6.8, -5.6], WOOD, 1.3);
  bush(model, { x: 4.8, z: -3.6, scale: 0.7 });
}

/**
 * Here z is the front wall, and heights count from the raised floor. The nest box reaches out to z
 * + 1.05, so the eggs at z + 1.06 stick half out of it.
 */
function drawNests(model: Model, z: number): void {
  model.box([2.8, 1.3, 1.1], BOARDS, { x: 1.3, y: 0.5, z: z + 0.5 });
  model.box([3.1, 0.14, 1.4], ROOF, { x: 1.3, y: 1.85, z: z + 0.5, tilt: 0.25 });
  for (const x of [0.4, 1.3, 2.2])
    model.ball(0.24, WHITE, { x, y: 1.1, z: z + 1.06, scale: [0.9, 1.2, 0.4] }, 2);
  // The hatch shares x = -1.9 with the ladder's rungs; move both together.
  model.box([1.3, 1.7, 0.1], DARK, { x: -1.9, y: 0.1, z: z + 0.02 });
  wallLamp(model, { x: -0.6, y: 2.2, z });
}

function drawLadder(model: Model, height: number, z: number): void {
  const foot = z + 2.6;
  for (const x of [-2.5, -1.3]) model.bar([x, 0.1, foot], [x, height + 0.1, z], 0.09, WOOD, 5);
  for (let rung = 0; rung < 7; rung++) {
    // Dividing by 6 puts the first of the seven rungs at the foot and the last at the wall, level
    // with the ends of the side bars.
    const part = rung / 6;
    const at = { x: -1.9, y: 0.1 + part * height, z: foot + (z - foot) * part };
    model.box([1.2, 0.1, 0.3], WOOD, at);
  }
}
