/*
 * Draws a cottage in a shifted frame, then its garden in the model's own coordinates. Walls come
 * first, then a thatched roof made of two profile roofs, the large one along the house and a small
 * one across it for the upper window. Path, door and fence gap all share x -0.6, so moving the
 * house means moving them too.
 */
import { fence, flowerBed } from '../../kit/garden.ts';
import { material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { chimney } from '../../kit/roofs.ts';
import { profileRoof } from '../../kit/timber.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, climber, steppingStones } from '../../kit/yard.ts';

const WIDTH = 8.4;
const DEPTH = 5.8;
const ROSE = material('#f7c3ae');
const STRAW = material('#d9b56c', { pattern: 'tile', size: 0.34 });
const LEAF = material('#4f8a5a');

/** A pink cottage with a thick thatched roof. */
export default function thatchedCottage(model: Model): void {
  model.at({ x: -0.6, z: -1.4 }, () => {
    model.box([WIDTH + 0.2, 0.5, DEPTH + 0.2], STONE);
    model.box([WIDTH, 3.2, DEPTH], ROSE);
    onWalls(model, [WIDTH, DEPTH], (_, side) => {
      // Odd sides get one window in the middle and even sides two, which leaves room for the
      // doors.
      for (const x of side % 2 ? [0] : [-2.7, 2.7])
        wallWindow(
          model,
          [1.2, 1.2],
          { x, y: 1 },
          { bars: 2, lit: 1, shutters: side < 2 ? LEAF : undefined, flowers: side < 2 },
        );
      // Only the front, side 0, goes on to door, lamp and climbing plant.
      if (side) return;
      door(model, [1.3, 2.2], LEAF, {});
      wallLamp(model, { x: 1.1, y: 1.7 });
      climber(model, [1, 2.8], { x: -1.2 });
    });
    drawThatch(model);
    backDoor(model, LEAF, { x: 0, z: -DEPTH / 2, turn: Math.PI });
    chimney(model, 2.6, ROSE, { x: 2.6, y: 6.4 });
  });
  steppingStones(model, [-0.6, 2.4], [-0.6, 6.4]);
  flowerBed(model, [3.6, 1], { x: 2.8, z: 3.2 }, 26);
  flowerBed(model, [3, 1], { x: -4, z: 3.2 }, 20);
  fence(model, [-6.6, 6.6], [-1.6, 6.6]);
  fence(model, [0.4, 6.6], [6.6, 6.6]);
  fence(model, [6.6, 6.6], [6.6, -6]);
  roundTree(model, { x: 5.2, z: -4.4, scale: 0.6 }, '#f08fb0');
  bush(model, { x: -5.6, z: 0, scale: 0.65 });
}

/**
 * Half a cross-section from eaves to top, as distance from the middle and height above the wall.
 * It starts at 3.9, outside the wall at 2.9, and 0.7 below its top.
 */
const RIDGE: readonly FlatPoint[] = [
  [3.9, -0.7],
  [3.3, 0.7],
  [2.5, 2.2],
  [1.6, 3.5],
  [0.8, 4.2],
];
const LID: readonly FlatPoint[] = [
  [1.9, -0.5],
  [1.5, 0.5],
  [0.8, 1.1],
];

/** The straw bends over the eaves, and around an upper window. */
function drawThatch(model: Model): void {
  // Mirrors the half and reverses it, so the points run on from one eave over the top to the
  // other. Without the reversal the line would jump back down to the far eave.
  const both = (half: readonly FlatPoint[]) => [
    ...half,
    ...half.map(([z, y]): FlatPoint => [-z, y]).reverse(),
  ];
  const roof = { tiles: STRAW, trim: shaded(STRAW, 0.65), wall: ROSE };
  profileRoof(model, { ...roof, profile: both(RIDGE), length: WIDTH, over: 0.55, thick: 0.5 }, { y: 3.2 });
  model.box([WIDTH + 1.4, 0.4, 2], shaded(STRAW, 0.8), { y: 7.65 });
  // Nine bindings from -4.4 to 4.4, slightly larger than the ridge cap so that they show on it.
  for (let knot = 0; knot < 9; knot++)
    model.box([0.14, 0.44, 2.1], shaded(STRAW, 0.55), { x: knot * 1.1 - 4.4, y: 7.64 });
  for (const side of [-1, 1])
    model.at({ x: side * (WIDTH / 2), turn: (side * Math.PI) / 2 }, () =>
      wallWindow(model, [1, 1.2], { y: 4.2 }, { bars: 2, lit: 1 }),
    );
  // Turned to run from back to front. A length of 3 around z 1.6 ends at 3.1, so the window at
  // 3.14 sits just before it.
  model.at({ y: 5, z: 1.6, turn: Math.PI / 2 }, () =>
    profileRoof(model, { ...roof, profile: both(LID), length: 3, over: 0.3, thick: 0.4 }),
  );
  wallWindow(model, [1.4, 1], { y: 4.55, z: 3.14 }, { bars: 2, lit: 1 });
}
