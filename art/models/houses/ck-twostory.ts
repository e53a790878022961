/*
 * Builds a house with a porch on its front and a round tower on its front right corner. House,
 * porch and tower share one frame moved by -1 and -2, with the porch and tower placed from WIDTH
 * and DEPTH so that they follow the walls. drawWall uses the wall number to choose windows: 0 is
 * the front, and odd numbers are the gable ends. drawTower passes the height of its cone tip to
 * drawMoon, and drawGarden works in ground coordinates.
 */
import { flowerBed, hedge } from '../../kit/garden.ts';
import { GOLD, material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bush, cypress, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, steppingStones } from '../../kit/yard.ts';

const WIDTH = 7.4;
const DEPTH = 6;
const MINT = material('#9ad0b4', { pattern: 'siding', size: 0.42 });
const PINK = material('#f2a0a8', { pattern: 'tile', size: 0.4 });
const ROOF = material('#3f6f8f', { pattern: 'tile', size: 0.58 });

/** A house with a porch, and a tower room with a moon on its roof. */
export default function twoStoryHome(model: Model): void {
  model.at({ x: -1, z: -2 }, () => {
    model.box([WIDTH + 0.3, 0.6, DEPTH + 0.3], STONE);
    model.box([WIDTH, 6.2, DEPTH], MINT);
    model.box([WIDTH + 0.12, 0.24, DEPTH + 0.12], WHITE, { y: 3.3 });
    onWalls(model, [WIDTH, DEPTH], (_, side) => drawWall(model, side));
    gableRoof(model, [WIDTH, DEPTH], 3, ROOF, PINK, { y: 6.2 }, { over: 0.5 });
    chimney(model, 2.8, material('#b0603a', { pattern: 'brick', size: 0.3 }), { x: -1, y: 7.4, z: -1.4 });
    drawPorch(model);
    // Wall coordinates run the other way on the back, so its windows at -2.5 and 0.4 lie at 2.5
    // and -0.4 here. The door at 1.05 is halfway between them.
    backDoor(model, material('#d8505a'), { x: 1.05, z: -DEPTH / 2, turn: Math.PI });
    drawTower(model);
  });
  drawGarden(model);
}

function drawWall(model: Model, side: number): void {
  for (const x of side % 2 ? [-1.4, 1.4] : [-2.5, 0.4]) {
    // On the front, the lower window at 0.4 is dropped because the door stands at 0.3. The upper
    // one stays.
    if (side || x < 0) wallWindow(model, [1.2, 1.6], { x, y: 1.2 }, { bars: 2, lit: 1 });
    wallWindow(
      model,
      [1.1, 1.5],
      { x, y: 4 },
      { bars: 2, lit: 0.8, shutters: side === 0 ? shaded(ROOF, 1.2) : undefined },
    );
  }
  // Height 6.9 is above the eaves at 6.2, so this window belongs to the gable, which only the odd
  // walls have.
  if (side % 2) wallWindow(model, [0.9, 1.1], { y: 6.9 }, { lit: 1 });
  if (side) return;
  door(model, [1.3, 2.3], material('#d8505a'), { x: 0.3, y: 0.6 });
  wallLamp(model, { x: -0.7, y: 2.2 });
}

function drawPorch(model: Model): void {
  const width = 5.4;
  model.at({ x: -1, z: DEPTH / 2 + 0.9 }, () => {
    model.box([width, 0.6, 1.8], WHITE);
    for (const x of [-2.5, -0.9, 0.7, 2.3]) {
      model.box([0.2, 2.2, 0.2], WHITE, { x, y: 0.6, z: 0.7 });
      // Posts from 0.7 onwards get no rail, so the way in stays open where the steps arrive at x =
      // 1.4.
      if (x < 0.5 && x > -3)
        model.box([1.4, 0.1, 0.1], WHITE, { x: x + 0.8 * (x < -1 ? 1 : 0), y: 1.4, z: 0.7 });
    }
    model.box([width + 0.4, 0.2, 2], ROOF, { y: 2.75, tilt: 0.2 });
    steps(model, [1.5, 0.4], 3, { x: 1.4, z: 1.1 }, WHITE);
    model.light(6, { y: 2.2, z: 1 }, '#ffb25a', 1.2);
  });
}

function drawTower(model: Model): void {
  const [radius, height] = [2, 8.2];
  const cone: FlatPoint[] = [
    [radius + 0.5, 0],
    [radius + 0.1, 0.7],
    [1.1, 2.7],
    [0.4, 4.2],
    [0.01, 5],
  ];
  model.at({ x: WIDTH / 2 - 0.1, z: DEPTH / 2 - 0.1 }, () => {
    model.cylinder(radius, height, MINT, {}, 20);
    for (const y of [0, 3.3, 6.1, height - 0.2]) model.cylinder(radius + 0.14, 0.26, WHITE, { y }, 20);
    // Six columns of windows, 0.72 radians apart, turn from about -64 to 142 degrees. The
    // remaining part of the circle faces into the house and needs none.
    for (let window = -1; window < 5; window++) {
      model.at({ turn: window * 0.72 - 0.4 }, () => {
        wallWindow(model, [0.95, 1.7], { y: 1.1, z: radius - 0.02 }, { lit: 1, frameWidth: 0.1 });
        wallWindow(model, [0.95, 1.6], { y: 4, z: radius - 0.02 }, { lit: 0.8, frameWidth: 0.1 });
        wallWindow(
          model,
          [0.95, 1.2],
          { y: 6.6, z: radius - 0.02 },
          { lit: 1, strength: 1.3, frameWidth: 0.1 },
        );
      });
    }
    // The cone is described from its own base, so each point is lifted by the tower height of 8.2
    // before the list is reversed to run from tip to rim. The tip ends up at 13.2, the value given
    // to drawMoon.
    model.revolve(cone.map(([x, y]): FlatPoint => [x, y + height]).reverse(), ROOF, {}, 20);
    drawMoon(model, height + 5);
  });
}

function drawMoon(model: Model, y: number): void {
  const gilt = material('#f2c14a', { gloss: 0.8, glow: '#ffcf5a', strength: 1.6 });
  const arc = (radius: number, shift: number, from: number, to: number) =>
    Array.from({ length: 11 }, (_, step): FlatPoint => {
      const angle = from + ((to - from) * step) / 10;
      return [shift + radius * Math.cos(angle), radius * Math.sin(angle)];
    });
  // The outer arc runs round the left side from 0.9 to 5.38, and the inner one returns from 5 to
  // 1.28, so together they form one closed outline. The shift of 0.28 makes the ends nearly meet,
  // about 0.04 apart, and leaves the middle 0.45 thick.
  const crescent = [...arc(0.8, 0, 0.9, 5.38), ...arc(0.63, 0.28, 5, 1.28)];
  // The rod starts inside the cone tip and ends at y + 0.3. The lowest point of the moon is at y +
  // 1 - 0.8, so the two overlap by 0.1.
  model.bar([0, y - 0.3, 0], [0, y + 0.3, 0], 0.07, GOLD, 6);
  model.slab(crescent, 0.24, gilt, { y: y + 1, turn: Math.PI / 4 });
}

function drawGarden(model: Model): void {
  steppingStones(model, [-0.6, 4.1], [-0.6, 6.4]);
  // The gap between this hedge and the next is centred on x = -0.6, the line of the stepping
  // stones. The porch steps are there too: -1 - 1 + 1.4.
  hedge(model, [-6.2, 6.2], [-1.8, 6.2], 0.7, 0.6);
  hedge(model, [0.6, 6.2], [6.2, 6.2], 0.7, 0.6);
  hedge(model, [6.2, 5.6], [6.2, -5.4], 0.7, 0.6);
  flowerBed(model, [3.6, 0.9], { x: 3.4, z: 5 }, 26);
  flowerBed(model, [2.8, 0.9], { x: -4, z: 5 }, 18);
  roundTree(model, { x: 4.9, z: -3.9, scale: 0.55 });
  cypress(model, { x: -5.6, z: 2, scale: 0.75 });
  bush(model, { x: 5, z: 1.6, scale: 0.5 });
}
