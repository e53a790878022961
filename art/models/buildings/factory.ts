import { planter } from '../../kit/garden.ts';
import { CONCRETE, CREAM, DARK, material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { vent } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { door, glass, onWalls, pane, wallWindow } from '../../kit/walls.ts';

const [WIDTH, DEPTH, HEIGHT] = [12.6, 8.8, 5.6];
const BRICK = material('#a8503a', { pattern: 'brick', size: 0.42 });
const ZINC = material('#8aa0ac', { pattern: 'seam', size: 0.7 });
const GEAR = material('#f0a62e', { gloss: 0.5, glow: '#ffa63a', strength: 0.5 });
const TEETH = 4;

/** A saw-tooth glass roof between two chimneys, a gear on the wall, and crates in the yard. */
export default function factory(model: Model): void {
  paving(model, [15.6, 15.6], material('#a7a296', { pattern: 'rough' }));
  model.at({ x: 0.8, y: 0.16, z: -1.4 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], BRICK);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    model.box([WIDTH + 0.4, 0.4, DEPTH + 0.4], CREAM, { y: HEIGHT });
    for (let tooth = 0; tooth < TEETH; tooth++)
      drawTooth(model, { x: (tooth - (TEETH - 1) / 2) * (WIDTH / TEETH), y: HEIGHT + 0.4 });
    drawGear(model, 1.75, { x: 0, y: 4.1, z: DEPTH / 2 + 0.35 });
  });
  drawChimney(model, 15.5, { x: -5, z: -6.7 });
  drawChimney(model, 13, { x: -1.4, z: -6.7 });
  for (const [x, z, y] of [
    [-5.6, 5.6, 0],
    [-4, 5.5, 0],
    [-4.8, 5.6, 1.3],
    [-5.4, 7, 0],
  ] as const)
    model.box([1.4, 1.3, 1.3], WOOD, { x, y: 0.16 + y, z });
  for (const x of [3.4, 4.6, 5.8])
    model.cylinder(0.52, 1.5, material(x === 4.6 ? '#3f7fb0' : '#d8a02e'), { x, y: 0.16, z: 5.4 }, 16);
  planter(model, { x: 6.9, z: 7, scale: 0.7 });
  streetLamp(model, { x: 1.8, z: 6.8 });
}

function drawWall(model: Model, length: number, side: number): void {
  const bays = side % 2 ? 3 : 5;
  for (let post = 0; post <= bays; post++)
    model.box([0.5, HEIGHT, 0.3], shaded(BRICK, 0.8), { x: (post / bays - 0.5) * (length - 0.4) });
  for (let bay = 0; bay < bays; bay++) {
    const x = ((bay + 0.5) / bays - 0.5) * (length - 0.4);
    if (side === 0 && bay === 2) continue;
    const hasDoor = side % 2 === 0 && bay === 1;
    if (hasDoor) door(model, [1.5, 2.5], material('#3f6f78'), { x });
    else wallWindow(model, [1.6, 3], { x, y: 1.4 }, { bars: 2, frame: DARK, lit: 0.9, lintel: CREAM });
  }
  model.light(7, { x: -length / 4, y: 3, z: 2 }, '#ffae58', 1.2);
}

/** A slope of zinc. Its vertical side is of glass and faces right. */
function drawTooth(model: Model, place: Placement): void {
  const [width, height, half] = [WIDTH / TEETH, 2.7, DEPTH / 2];
  model.at(place, () => {
    model.slab(
      [
        [-width / 2, 0],
        [width / 2, 0],
        [width / 2, height],
      ],
      DEPTH,
      BRICK,
    );
    model.quad(
      [-width / 2, 0.1, half + 0.2],
      [width / 2, height + 0.1, half + 0.2],
      [width / 2, height + 0.1, -half - 0.2],
      [-width / 2, 0.1, -half - 0.2],
      ZINC,
    );
    model.at({ x: width / 2 + 0.04, turn: Math.PI / 2 }, () => {
      for (let column = 0; column < 6; column++)
        pane(model, [DEPTH / 6 - 0.2, height - 0.5], glass(model, { lit: 0.85 }), {
          x: ((column + 0.5) / 6 - 0.5) * DEPTH,
          y: 0.25,
        });
    });
    model.box([0.24, 0.24, DEPTH + 0.5], CREAM, { x: width / 2, y: height });
  });
}

function drawChimney(model: Model, height: number, place: Placement): void {
  model.at(place, () => {
    model.box([2.2, 1.6, 2], CREAM);
    model.cylinder([0.95, 0.68], height, BRICK, {}, 20);
    for (const [part, paint] of [
      [0.86, CREAM],
      [0.93, CREAM],
    ] as const)
      model.cylinder(0.8, 0.5, paint, { y: height * part }, 20);
    model.cylinder(0.85, 0.35, DARK, { y: height }, 20);
    model.ball(0.14, material('#ff5a40', { glow: '#ff4030', strength: 3 }), { y: height + 0.45, z: 0.8 }, 1);
    vent(model, { x: 1.6, y: 0.1, z: 0.6 });
  });
}

function drawGear(model: Model, radius: number, place: Placement): void {
  model.at({ ...place, tilt: Math.PI / 2 }, () => {
    for (let tooth = 0; tooth < 10; tooth++) {
      const angle = (tooth / 10) * 2 * Math.PI;
      const at = { x: radius * Math.cos(angle), z: radius * Math.sin(angle), turn: -angle };
      model.box([0.9, 0.5, 0.62], GEAR, at);
    }
    model.cylinder(radius, 0.5, GEAR, {}, 32);
    model.cylinder(radius * 0.62, 0.56, CONCRETE, {}, 28);
    model.cylinder(radius * 0.3, 0.7, STEEL, {}, 18);
  });
}
