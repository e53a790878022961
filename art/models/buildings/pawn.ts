/*
 * Builds a shop house on a paved plot by adding shapes, lights and kit parts to the model it is
 * given. The exported function stacks a ground storey and a wider upper part, and onWalls passes
 * the walls of each to a drawing helper. Inside model.at positions are local to the group, so the
 * house, its roof and the watch move together, while the golden balls and the junk are placed on
 * the plot itself.
 */
import { planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, DARK, GOLD, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { beams } from '../../kit/timber.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';

/**
 * HEIGHT runs from the floor of the house to the eaves and includes GROUND, so the upper part is
 * 9.6 - 3.8 = 5.8 high.
 */
const [WIDTH, DEPTH, GROUND, HEIGHT] = [9, 8, 3.8, 9.6];
const PLASTER = material('#efd9a8');
const PLUM = material('#5c2f5a');
const TILES = material('#6a4a78', { pattern: 'tile', size: 0.5 });
const BRASS = material('#ffc63a', { gloss: 0.9, glow: '#ffb83a', strength: 0.8 });
const TREASURES = ['#ffcf4a', '#7fd6e8', '#e8506a', '#9adf8a', '#f4f0e0'];

/** A crooked old house with three golden balls, and a pocket watch above the street. */
export default function pawnShop(model: Model): void {
  paving(model, [15.4, 15.4], material('#b8a68c', { pattern: 'slab', size: 0.8 }));
  model.at({ x: -1.6, y: 0.16, z: -2.4 }, () => {
    model.box([WIDTH, GROUND, DEPTH], PLUM);
    model.box([WIDTH + 1, HEIGHT - GROUND, DEPTH + 1], PLASTER, { y: GROUND });
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawShopfront(model, length, side));
    onWalls(model, [WIDTH + 1, DEPTH + 1], (length) => drawFlats(model, length));
    const roof = { y: HEIGHT, turn: Math.PI / 2 };
    // Width and depth are swapped because the roof gets a quarter turn, which brings its sides
    // back in line with the walls below.
    gableRoof(model, [DEPTH + 1, WIDTH + 1], 5, TILES, PLASTER, roof, { over: 0.6, trim: WOOD });
    chimney(model, 3.6, material('#9a5a44', { pattern: 'brick', size: 0.4 }), {
      x: -2.8,
      y: HEIGHT + 2,
      z: -2.4,
    });
    drawWatch(model, { y: HEIGHT + 1.6, z: DEPTH / 2 + 1.2 });
  });
  drawBalls(model, { x: 6.4, z: -4.4 });
  drawJunk(model);
  roundTree(model, { x: 6, z: 4.8, scale: 0.5 });
  planter(model, { x: -6.6, z: 6.6, scale: 0.8 });
  bench(model, { x: 5.9, y: 0.16, z: -1.2, turn: Math.PI / 2 });
  streetLamp(model, { x: -2.9, z: 6.6 });
}

function drawShopfront(model: Model, length: number, side: number): void {
  model.light(7, { x: -length / 5, y: 2.4, z: 2.2 }, '#ffac50', 1.5);
  if (side > 1) {
    for (const x of [-2.2, 2.2])
      wallWindow(model, [1.4, 1.5], { x, y: 1.2 }, { lit: 0.9, bars: 2, frame: GOLD });
    return;
  }
  // Side 0 needs room for the door: windows 2.6 wide at 2.7 begin 1.4 from the middle, and the
  // door takes 0.7 of that.
  for (const x of side ? [-1.9, 1.9] : [-2.7, 2.7]) {
    wallWindow(model, [2.6, 2], { x, y: 0.9 }, { lit: 1, bars: 0, strength: 1.25, frame: GOLD });
    for (let thing = 0; thing < 8; thing++) {
      const color = cycle(TREASURES, thing + side);
      // Two rows of four: thing 5 is column 1 of row 1, so it lies 0.35 left of the window's
      // middle at y 2.1, above the shelf.
      const at = { x: x - 1.05 + (thing % 4) * 0.7, y: 1.15 + Math.floor(thing / 4) * 0.95, z: 0.16 };
      model.ball(0.2, material(color, { gloss: 0.7, glow: color, strength: 0.7 }), at, 1);
    }
    model.box([2.6, 0.1, 0.2], WOOD, { x, y: 1.85, z: 0.1 });
  }
  if (!side) door(model, [1.4, 2.6], material('#8a3a4a'), {}, GOLD);
  model.light(6, { x: length / 3, y: 2.4, z: 2 }, '#ffac50', 1.1);
}

function drawFlats(model: Model, length: number): void {
  const height = HEIGHT - GROUND;
  beams(model, [length, height], 4, { y: GROUND });
  model.box([length, 0.3, 0.3], shaded(WOOD, 0.7), { y: GROUND + height / 2 });
  // The windows start at 4.6 and 7.4 and are 1.5 high, which leaves the beam at 6.7 clear between
  // the rows.
  for (const y of [0.8, 3.6])
    for (const x of [-length / 4, 0, length / 4])
      wallWindow(
        model,
        [1.1, 1.5],
        { x, y: GROUND + y },
        { lit: 0.8, bars: 2, frame: CREAM, flowers: y < 1 },
      );
}

/** The hands show ten past ten. */
function drawWatch(model: Model, place: Placement): void {
  model.at({ ...place, scale: 1.25 }, () => {
    model.at({ tilt: Math.PI / 2 }, () => {
      model.cylinder(1.6, 0.6, BRASS, { y: -0.2 }, 36);
      // After the tilt, height points towards the street. The face ends at -0.2 + 0.7 = 0.5, just
      // beyond the brass case at 0.4, so the marks at 0.52 and the hands at 0.56 stay visible.
      model.cylinder(1.32, 0.7, material('#fffbe8', { glow: '#ffe2a0', strength: 1.5 }), { y: -0.2 }, 36);
    });
    for (let hour = 0; hour < 12; hour++) {
      const angle = (hour / 12) * 2 * Math.PI;
      model.box([0.14, 0.14, 0.1], DARK, {
        x: 1.1 * Math.cos(angle),
        y: 1.1 * Math.sin(angle) - 0.07,
        z: 0.52,
      });
    }
    // Angles are in radians, counted from three o'clock towards twelve: 0.5 is close to the two,
    // where the long hand points, and 2.6 is close to the ten.
    for (const [angle, reach] of [
      [0.5, 0.95],
      [2.6, 0.7],
    ] as const)
      model.bar([0, 0, 0.56], [reach * Math.cos(angle), reach * Math.sin(angle), 0.56], 0.09, DARK, 5);
    model.cylinder(0.3, 0.5, BRASS, { y: 1.6 }, 10);
    model.ring(0.45, 0.12, BRASS, { y: 2.4 });
  });
}

function drawBalls(model: Model, place: Placement): void {
  model.at({ ...place, turn: Math.PI / 4 }, () => {
    model.cylinder([0.24, 0.16], 7.6, DARK, {}, 10);
    model.box([4.4, 0.24, 0.24], DARK, { y: 7 });
    // Neighbouring centres are about 2.19 apart (1.6 across, 1.5 down), more than twice the radius
    // of 0.95, so the balls do not touch.
    for (const [x, y] of [
      [-1.6, 5.7],
      [1.6, 5.7],
      [0, 4.2],
    ] as const) {
      model.bar([x, y, 0.3], [x, 7, 0], 0.07, DARK);
      model.ball(0.95, BRASS, { x, y, z: 0.3 }, 3);
    }
    model.ball(0.3, BRASS, { y: 7.8 }, 1);
  });
}

/** A chest, a vase and a guitar in front of the shop. */
function drawJunk(model: Model): void {
  model.at({ x: -5.2, y: 0.16, z: 4 }, () => {
    model.box([1.9, 0.9, 1.1], WOOD);
    // The lid is a cylinder laid on its side and shifted by half its length to centre it. Its
    // radius is half the chest's depth, so the lower half disappears into the box.
    model.at({ y: 0.9, roll: Math.PI / 2 }, () => model.cylinder(0.55, 1.9, WOOD, { y: -0.95 }, 16));
    for (const x of [-0.6, 0.6]) model.box([0.16, 1.5, 1.2], GOLD, { x });
  });
  model.revolve(
    [
      [0.01, 0],
      [0.3, 0],
      [0.62, 0.8],
      [0.26, 1.5],
      [0.4, 1.8],
    ],
    material('#3f8fd0', { gloss: 0.7 }),
    { x: 2.4, y: 0.16, z: 4.2 },
    20,
  );
  model.at({ x: 3.7, y: 0.3, z: 3.2, tilt: -0.25, turn: 0.4 }, () => {
    const guitar = material('#d8702e', { gloss: 0.6 });
    model.ball(0.6, guitar, { y: 0.5, scale: [1, 1, 0.3] }, 2);
    model.ball(0.45, guitar, { y: 1.2, scale: [1, 1, 0.35] }, 2);
    model.box([0.16, 1.8, 0.14], DARK, { y: 1.2, z: 0.1 });
  });
}
