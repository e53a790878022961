/*
 * Builds a narrow brick house and a front garden around it. The house is drawn in a frame moved by
 * -1.2 and -1.8, and onWalls passes each wall to drawWall, which treats wall 0 as the front and
 * hands its bay window to drawBay. Roof, dormers and chimneys are all measured from HEIGHT.
 * drawGarden works in ground coordinates, so its path and fence gap repeat the position of the
 * door by hand.
 */
import { fence, flowerBed } from '../../kit/garden.ts';
import { DARK, material, PAVING, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { chimney, dormer } from '../../kit/roofs.ts';
import { profileRoof } from '../../kit/timber.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, climber } from '../../kit/yard.ts';

const WIDTH = 5.8;
const DEPTH = 7;
const HEIGHT = 9.6;
const BRICK = material('#b9573f', { pattern: 'brick', size: 0.34 });
const SLATE = material('#4a5a72', { pattern: 'tile', size: 0.55 });

/** Four narrow floors with a white bay window, front steps, and ivy up to the roof. */
export default function townHouse(model: Model): void {
  model.at({ x: -1.2, z: -1.8 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], BRICK);
    model.box([WIDTH + 0.2, 1.2, DEPTH + 0.2], STONE);
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    // This slab ends at HEIGHT + 0.4, while the roof starts at HEIGHT + 0.3, so the roof sits
    // slightly inside it and no gap can show.
    model.box([WIDTH + 0.7, 0.4, DEPTH + 0.7], WHITE, { y: HEIGHT });
    backDoor(model, material('#2f5f9e'), { x: 0, z: -DEPTH / 2, turn: Math.PI });
    // Half the profile is steep, 0.9 inwards over 2.5 upwards, and then it flattens to the ridge
    // at 3.2. The ends at 3.7 reach 0.2 past the walls, since half of DEPTH is 3.5.
    const profile = [
      [3.7, 0],
      [2.8, 2.5],
      [0, 3.2],
      [-2.8, 2.5],
      [-3.7, 0],
    ] as const;
    const roof = { profile, length: WIDTH, tiles: SLATE, trim: WHITE, wall: BRICK, over: 0.15, thick: 0.2 };
    profileRoof(model, roof, { y: HEIGHT + 0.3 });
    for (const x of [-1.4, 1.4])
      dormer(model, [1.3, 1.5], SLATE, WHITE, { x, y: HEIGHT + 0.6, z: 3.5 }, { lit: 1 });
    for (const z of [-1.6, 1.4]) chimney(model, 2, BRICK, { x: 2.3, y: HEIGHT + 2.6, z, scale: 0.9 });
  });
  drawGarden(model);
}

function drawWall(model: Model, side: number): void {
  const floors = [1.7, 4.4, 7.1];
  if (side === 0) {
    // The lowest window is left out because the door takes its place at x = -1.7.
    for (const y of floors.slice(1))
      wallWindow(model, [1.1, 1.8], { x: -1.7, y }, { bars: 2, lintel: STONE, lit: 0.9 });
    // The sill at 1.2 matches the top of the stone base, and the six steps climb to it. These
    // three belong together when one of them changes.
    door(model, [1.3, 2.4], material('#2f5f9e'), { x: -1.7, y: 1.2 });
    steps(model, [1.7, 0.6], 6, { x: -1.7, z: 0.5 });
    wallLamp(model, { x: -0.7, y: 2.9 });
    drawBay(model, floors);
    return;
  }
  for (const y of floors) {
    // Wall 1 moves its windows to the left, so the last one ends at 0.75 and the climber, 2.3 wide
    // around x = 2.3, has the right end to itself. The other walls keep them symmetric, which
    // leaves room for the back door in the middle.
    for (const x of side === 1 ? [-1.9, 0.2] : [-1.4, 1.4])
      wallWindow(model, [1.1, 1.6], { x, y }, { bars: 2, lintel: STONE, lit: 0.75 });
  }
  if (side === 1) climber(model, [2.3, 8.6], { x: 2.3 }, []);
}

function drawBay(model: Model, floors: readonly number[]): void {
  model.at({ x: 1.2, z: 0.55 }, () => {
    // The box runs from -0.65 to 0.55 in this frame. Its back therefore lies 0.1 inside the brick
    // wall, and its front is the plane on which the windows are placed.
    model.box([2.6, 8.8, 1.2], WHITE, { z: -0.05 });
    for (const y of floors) {
      model.box([2.8, 0.25, 1.4], WHITE, { y: y - 0.5 });
      for (const x of [-0.65, 0.65])
        wallWindow(model, [1, 1.7], { x, y, z: 0.55 }, { lit: 1, frameWidth: 0.1 });
      // Only the right flank gets a window: x = 1.3 is half the width of the box, and the quarter
      // turn makes the window face sideways.
      model.at({ x: 1.3, turn: Math.PI / 2 }, () =>
        wallWindow(model, [0.7, 1.7], { y }, { lit: 1, bars: 0, frameWidth: 0.1 }),
      );
    }
    model.box([3, 0.3, 1.6], SLATE, { y: 8.8 });
  });
}

function drawGarden(model: Model): void {
  // The door lies at -1.2 - 1.7 = -2.9 on the ground, which is the middle of this path. Its width
  // of 2.2 covers -4 to -1.8, exactly the gap between the first two fences.
  model.box([2.2, 0.08, 2], PAVING, { x: -2.9, z: 5.2 });
  for (const [from, to] of [
    [
      [-6.2, 6.2],
      [-4, 6.2],
    ],
    [
      [-1.8, 6.2],
      [6.2, 6.2],
    ],
    [
      [6.2, 6.2],
      [6.2, -5.4],
    ],
  ] as const)
    fence(model, from, to, DARK);
  roundTree(model, { x: 4.4, z: 3.6, scale: 0.62 }, '#6db33a');
  roundTree(model, { x: 4.6, z: -3.6, scale: 0.5 }, '#e8832e');
  flowerBed(model, [3.2, 1.2], { x: 0.4, z: 5.2 }, 22);
  bush(model, { x: 4.8, z: 0.4, scale: 0.6 });
  bush(model, { x: -5.3, z: 3, scale: 0.6 });
}
