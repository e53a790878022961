/*
 * Builds the hall in one group, set back on its plot, and then fills the strip in front with
 * parked cars, stripes and small trolleys. Inside the group, drawWall dresses each wall that
 * onWalls hands it, and the side number decides between door, awning and signs. drawTrolley works
 * in its own local measurements, so the same drawing serves both the large roof piece and the
 * small carts. It calls drawFood inside its own placement, which is why the goods follow the
 * basket at either scale.
 */
import { car } from '../../kit/car.ts';
import { planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels, vent } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { awning, door, onWalls, wallWindow } from '../../kit/walls.ts';

/**
 * With its centre moved to x -0.3 and z -2.7, the body runs from x -7 to 6.4 and from z -7.4 to 2.
 * The front strip begins at z 2, so a deeper hall would push into the parking.
 */
const [WIDTH, DEPTH, HEIGHT] = [13.4, 9.4, 5];
const WALL = material('#f6ecd6');
const GREEN = material('#3f9e4a', { glow: '#58c060', strength: 0.2 });
const ORANGE = material('#f28a2a', { glow: '#ff9a3a', strength: 0.45 });
const WIRE = material('#e9eef2', { gloss: 0.6, glow: '#ffe2b0', strength: 0.55 });

/** A wide green hall with a full trolley on its roof, and parked cars in front. */
export default function supermarket(model: Model): void {
  paving(model, [15.7, 15.7], material('#8f9298', { pattern: 'rough' }));
  model.at({ x: -0.3, y: 0.16, z: -2.7 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    flatRoof(model, [WIDTH + 0.4, DEPTH + 0.4], HEIGHT, GREEN, { height: 0.8, cap: WHITE });
    drawTrolley(model, { x: -2.2, y: HEIGHT + 0.2, z: 1.3, scale: 1.25 });
    airConditioner(model, { x: 4.6, y: HEIGHT + 0.1, z: -2.8 });
    airConditioner(model, { x: 2.2, y: HEIGHT + 0.1, z: -2.8 });
    vent(model, { x: -5, y: HEIGHT + 0.1, z: -3.4 });
    solarPanels(model, 2, { x: 3.2, y: HEIGHT + 0.1, z: 1.6 });
  });
  for (const [x, color] of [
    [-5.2, '#d8483b'],
    [-1.6, '#f2c53a'],
  ] as const) {
    model.at({ x, y: 0.16, z: 5.8, turn: -Math.PI / 2, scale: 0.72 }, () => car(model, material(color)));
  }
  // The stripes fall at x -7, -3.4, 0.2 and 3.8. The cars at -5.2 and -1.6 are the midpoints of
  // the first two gaps, and the third gap stays empty. A new spacing here needs new car positions
  // too.
  for (let stripe = 0; stripe < 4; stripe++)
    model.box([0.14, 0.04, 3.2], WHITE, { x: -7 + stripe * 3.6, y: 0.16, z: 5.9 });
  // At scale 0.36 the 2.4 wide basket rim shrinks to about 0.86, so carts one unit apart do not
  // touch.
  for (let cart = 0; cart < 3; cart++) drawTrolley(model, { x: 4.9, y: 0.16, z: 4.4 + cart, scale: 0.36 });
  streetLamp(model, { x: 6.9, z: 4 });
  roundTree(model, { x: 6.6, z: 6.6, scale: 0.5 });
  planter(model, { x: 7, z: 2.8, scale: 0.6 });
}

/**
 * Draws in the local frame of one wall, where x runs along it with zero in the middle and z points
 * outwards. Only the length and side number differ between calls.
 */
function drawWall(model: Model, length: number, side: number): void {
  model.box([length, 0.6, 0.16], GREEN);
  // Rounding keeps the bays near 2.7 wide while they still fill the wall exactly: 13.4 gives 5
  // bays and 9.4 gives 3.
  const bays = Math.round(length / 2.7);
  for (let bay = 0; bay < bays; bay++) {
    // Takes the middle of the bay as a share of the wall and shifts it to be centred on zero. Five
    // bays on 13.4 land at -5.36, -2.68, 0, 2.68 and 5.36.
    const x = ((bay + 0.5) / bays - 0.5) * length;
    // Bay 3 exists only when the wall has at least four bays. A much shorter side 0 would end up
    // with no door.
    const isDoor = side === 0 && bay === 3;
    if (isDoor) door(model, [2, 2.7], GREEN, { x });
    else wallWindow(model, [1.95, side < 2 ? 2.1 : 1.3], { x, y: side < 2 ? 0.8 : 1.6 }, { lit: 1, bars: 1 });
  }
  // These lights come before the early return below, so the walls with fruit signs are lit as
  // well.
  for (const x of [-length / 3, length / 3]) model.light(7, { x, y: 2.4, z: 2.2 }, '#ffb85c', 1.3);
  if (side > 1) {
    drawFruitSigns(model, length);
    return;
  }
  awning(model, [length - 0.4, 1.6], '#3f9e4a', { y: 4.2 }, { stripe: 1.3, drop: 0.6 });
}

/** Round signs that show the goods on the back wall. */
function drawFruitSigns(model: Model, length: number): void {
  const colors = ['#e8402c', '#f7a325', '#7fb93c', '#8e4a9e'];
  colors.forEach((color, index) => {
    const x = ((index + 0.5) / colors.length - 0.5) * length;
    // The z scale of 0.25 flattens the ball into a disc. The stalk starts at 4.5, inside the
    // disc's top edge at 4.66, and stops at 4.95, just under the wall top.
    model.ball(0.66, material(color, { glow: color, strength: 0.35 }), { x, y: 4, scale: [1, 1, 0.25] }, 2);
    model.bar([x, 4.5, 0.1], [x + 0.3, 4.95, 0.1], 0.09, GREEN, 5);
  });
}

function drawTrolley(model: Model, place: Placement): void {
  // Returns the four corners in walking order round the basket. The edge loop joins each corner to
  // the next one, so another order would draw diagonals.
  const ring = (y: number, left: number, right: number, half: number): Point[] => [
    [left, y, half],
    [right, y, half],
    [right, y, -half],
    [left, y, -half],
  ];
  const levels = [ring(1.5, -1.7, 1.3, 0.9), ring(2.3, -1.9, 1.6, 1.05), ring(3.1, -2.1, 1.9, 1.2)];
  model.at(place, () => {
    for (const level of levels)
      level.forEach((corner, index) => {
        // The remainder closes the loop by joining corner 3 back to corner 0.
        model.bar(corner, level[(index + 1) % 4] as Point, 0.13, WIRE, 6);
      });
    for (let wire = 0; wire < 7; wire++) {
      // Seven wires divided by 6 make the share run from 0 to 1 with both ends included. The feet
      // then span -1.7 to 1.3 and the tips -2.1 to 1.9, matching the lowest and highest rings, so
      // these numbers must change together with the levels.
      const part = wire / 6;
      for (const side of [-1, 1])
        model.bar([-1.7 + 3 * part, 1.5, side * 0.9], [-2.1 + 4 * part, 3.1, side * 1.2], 0.08, WIRE, 5);
    }
    model.box([3, 0.12, 1.8], WIRE, { x: -0.2, y: 1.45 });
    for (const side of [-1, 1]) {
      model.bar([-1.5, 0.4, side * 0.8], [-2.6, 3.7, side * 1.1], 0.13, STEEL, 6);
      model.bar([-1.5, 0.6, side * 0.8], [1.4, 0.6, side * 0.8], 0.13, STEEL, 6);
      for (const x of [-1.4, 1.3])
        model.at({ x, y: 0.35, z: side * 0.8 - 0.1, tilt: Math.PI / 2 }, () =>
          model.cylinder(0.35, 0.2, ORANGE, {}, 12),
        );
    }
    model.bar([-2.6, 3.7, -1.2], [-2.6, 3.7, 1.2], 0.2, ORANGE, 8);
    drawFood(model);
  });
}

function drawFood(model: Model): void {
  const fruit = ['#e8402c', '#f7a325', '#7fb93c'].map((color) =>
    material(color, { gloss: 0.3, glow: color, strength: 0.25 }),
  );
  for (let piece = 0; piece < 12; piece++) {
    // Four columns and three rows share no common factor, so the 12 pieces fill all 12 cells once;
    // piece 5 goes to column 1, row 2. Colour and row both repeat every three pieces, which gives
    // each row one colour.
    const at = { x: -1.5 + (piece % 4) * 0.95, y: 2.8 + 0.2 * model.random(), z: -0.7 + (piece % 3) * 0.7 };
    model.ball(0.55, cycle(fruit, piece), at, 2);
  }
  model.box([0.85, 2.1, 0.75], material('#fffaf0', { glow: '#ffe2b0', strength: 0.4 }), { x: -0.9, y: 2.8 });
  // The band is 0.02 larger than the carton in width and depth, so its faces stand just outside
  // the carton's instead of sharing a plane with them.
  model.box([0.87, 0.7, 0.77], material('#3f8fd0'), { x: -0.9, y: 3.5 });
  model.bar([0.7, 2.8, -0.3], [1.8, 5, -0.5], [0.34, 0.3], material('#d99a4e'), 10);
  for (let leaf = 0; leaf < 5; leaf++)
    model.bar([0.2, 3, 0.6], [-0.1 + leaf * 0.24, 4.6, 0.8], [0.12, 0.2], GREEN, 5);
}
