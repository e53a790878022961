/*
 * Builds a bakery by stacking walls, a stone base, a roof, a pretzel and an outdoor oven in one
 * shifted callback, then placing the garden items outside that shift. The wall callback gets the
 * length and the side number, and side 0 is where the counter and the door go. CRUST is shared by
 * the loaves and the pretzel, so a change of its glow shows on both.
 */
import { planter } from '../../kit/garden.ts';
import { material, STONE, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { bench } from '../../kit/street.ts';
import { beams } from '../../kit/timber.ts';
import { bush } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { awning, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { backDoor, firewood, steppingStones } from '../../kit/yard.ts';

/**
 * The walls, the roof, the pretzel and the oven take their size or position from WIDTH and DEPTH,
 * but the counter items have fixed offsets.
 */
const WIDTH = 8;
const DEPTH = 6.6;
const PLASTER = material('#ffe9c0');
const TILES = material('#8f4a3a', { pattern: 'tile', size: 0.5 });
const BRICK = material('#c9694a', { pattern: 'brick', size: 0.3 });
const CRUST = material('#d98a3c', { glow: '#ffa040', strength: 0.5 });

/** With a pretzel above the counter, and a brick oven. */
export default function villageBakery(model: Model): void {
  model.at({ x: -1.2, z: -1.8 }, () => {
    model.box([WIDTH, 4, DEPTH], PLASTER);
    model.box([WIDTH + 0.2, 0.9, DEPTH + 0.2], STONE);
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      beams(model, [length, 3.1], 4, { y: 0.9 });
      if (side === 0) drawCounter(model);
      else
        for (const x of [-length / 4, length / 4])
          wallWindow(model, [1.1, 1.3], { x, y: 1.7, z: 0.05 }, { bars: 2, lit: 1 });
    });
    // The size is given as depth by width because the quarter turn swaps the two axes back.
    gableRoof(
      model,
      [DEPTH, WIDTH],
      4.2,
      TILES,
      PLASTER,
      { y: 4, turn: Math.PI / 2 },
      { over: 0.6, trim: WOOD },
    );
    // The 0.85 is more than the roof's 0.6 overhang, so the pretzel hangs in front of it.
    drawPretzel(model, { y: 5.9, z: DEPTH / 2 + 0.85, scale: 1.15 });
    // The oven centre is at x = 5.4 and its base has radius 1.7, so it reaches 0.3 into the wall
    // at x = 4 and leaves no gap.
    drawOven(model, { x: WIDTH / 2 + 1.4, z: 0.4 });
    backDoor(model, material('#3f7a5a'), { x: 0, z: -DEPTH / 2, turn: Math.PI });
  });
  steppingStones(model, [-2.4, 2.6], [-2.4, 6.4]);
  bench(model, { x: 1.6, z: 4.6 });
  planter(model, { x: -5.8, z: 2.8, scale: 0.8 });
  firewood(model, 4, { x: 5, z: 3.4, turn: 0.4 });
  bush(model, { x: 5.4, z: -4.8, scale: 0.7 });
}

function drawCounter(model: Model): void {
  wallWindow(model, [3, 1.6], { x: 1.5, y: 1.5, z: 0.05 }, { bars: 0, lit: 1, strength: 1.3, frame: WOOD });
  model.box([3.4, 0.2, 0.9], WOOD, { x: 1.5, y: 1.3, z: 0.45 });
  // Loaves run from x = 0.3 to 2.7, centred on the counter at 1.5.
  for (let loaf = 0; loaf < 5; loaf++)
    model.ball(
      0.28,
      shaded(CRUST, 0.9 + 0.1 * (loaf % 3)),
      { x: 0.3 + loaf * 0.6, y: 1.65, z: 0.5, scale: [0.8, 0.7, 1.2] },
      2,
    );
  awning(model, [3.8, 1.5], '#d8503a', { x: 1.5, y: 3.8 }, { stripe: 0.8, drop: 0.6 });
  door(model, [1.3, 2.4], material('#3f7a5a'), { x: -2 }, WOOD);
  wallLamp(model, { x: -0.9, y: 2.2, z: 0.1 });
}

/** The left half of the pretzel, from its loose end to the middle. */
const KNOT: readonly FlatPoint[] = [
  [0.62, -0.95],
  [0.05, -0.15],
  [-0.35, 0.4],
  [-0.85, 0.72],
  [-1.25, 0.3],
  [-1.1, -0.4],
  [-0.6, -0.95],
  [0, -1.1],
];

function drawPretzel(model: Model, place: Placement): void {
  // The loose end is lifted by 0.15, and the mirrored half gets -0.15, so one strand passes in
  // front of the other where they cross.
  const left = KNOT.map(([x, y], index): Point => [x, y, index < 2 ? 0.15 : 0]);
  // Reversing makes the right half run from the middle out to its loose end; slice(1) below then
  // drops the middle point, which both halves hold.
  const right = left.map(([x, y, z]): Point => [-x, y, -z]).reverse();
  model.at(place, () => {
    tube(model, [...left, ...right.slice(1)], 0.21, CRUST);
    for (const [x, y] of left.slice(2)) {
      for (const side of [-1, 1]) model.ball(0.08, WHITE, { x: side * x, y, z: 0.2 }, 0);
    }
  });
}

function drawOven(model: Model, place: Placement): void {
  const fire = material('#ff8a2c', { glow: '#ff7a1c', strength: 2.6 });
  model.at(place, () => {
    model.cylinder(1.7, 1.2, STONE, {}, 18);
    model.ball(1.6, BRICK, { y: 1.2, scale: [1, 1.05, 1] }, 3);
    // The chimney starts at 1.4 and is 6.6 high, so it ends at 8, where its cap begins.
    model.cylinder(0.55, 6.6, BRICK, { y: 1.4, z: -0.8 }, 10);
    model.cylinder(0.75, 0.4, STONE, { y: 8, z: -0.8 }, 10);
    model.at({ turn: 0.7 }, () => {
      model.slab(
        [
          [-0.8, 0],
          [0.8, 0],
          [0.8, 0.7],
          [0.4, 1.2],
          [-0.4, 1.2],
          [-0.8, 0.7],
        ],
        0.5,
        STONE,
        { y: 1.1, z: 1.4 },
      );
      model.box([1, 0.7, 0.1], fire, { y: 1.3, z: 1.66 });
      model.light(7, { y: 1.6, z: 2.6 }, '#ff9a45', 1.5);
    });
  });
}
