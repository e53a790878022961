/*
 * Builds a bumper-car arena: a platform with a chequered floor and kerb, arched walls on its -z
 * and -x edges, and seven cars. Floor, kerb and walls take their size from WIDTH and DEPTH, while
 * PLACES and the stars on the walls use fixed coordinates that have to be moved by hand. The view
 * drives only the cars and the running lights.
 */
import type { View } from '../../catalogue.ts';
import { star } from '../../kit/emblems.ts';
import { litPaint, progressOf, rideGround, rider, runningLights, ticketBooth } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';

const BLUE_LIGHT = '#4d5dff';
const WALL = litPaint('#3d4fe0', 1.1);
const FLOOR = ['#44508c', '#2f3866'].map((color) =>
  material(color, { gloss: 0.6, glow: '#3c55ff', strength: 0.5 }),
);
const STRIPES = [litPaint('#3d4fe0', 1.2), litPaint('#ff5f9e', 1.1)];
const STAR = material('#ffd23a', { gloss: 0.5, glow: '#ffc83a', strength: 2.4 });
const CARS = ['#e8392f', '#ffc62e', '#2fbf6b', '#ff7ab8', '#35a9e8', '#ff8a2a', '#a05be8'].map((color) =>
  litPaint(color, 0.9),
);
const [WIDTH, DEPTH] = [41, 25];
/** Position and direction of each car. It moves back and forth in this direction. */
const PLACES = [
  [-14, -5.6, 0.5],
  [-6.6, -6, 3.3],
  [-11.5, 6, -0.4],
  [-2.4, 4.6, 2.6],
  [4.4, -5.4, 0.2],
  [12.8, -3.6, 3.5],
  [9.4, 6.2, 1.2],
] as const;

/** Seven cars on an illuminated floor. */
export default function bumperCars(model: Model, view: View): void {
  model.lot = 20;
  rideGround(model, [46.6, 30.6], material('#d3c4ae', { pattern: 'slab', size: 2 }), 4);
  // The platform reaches from 0.3 to 1.8, where tiles, kerb and wall panels start. The tiles add
  // 0.1, so the cars stand at 1.9; these heights must change together.
  model.box([WIDTH + 1.6, 1.5, DEPTH + 1.6], WALL, { y: 0.3 });
  drawFloor(model);
  drawKerb(model);
  drawWalls(model, view);
  for (const [index, [x, z, turn]] of PLACES.entries()) {
    // Odd cars are half a cycle apart from even ones. Progress from 0 to 1 adds a full 2π, which
    // brings every car back to its start. The second cosine makes the run uneven: push is 2 at
    // time 0 but -1 at half time.
    const time = 2 * Math.PI * (progressOf(view) + (index % 2) * 0.5);
    const push = 1.5 * Math.cos(time) + 0.5 * Math.cos(2 * time);
    // Cosine for x and minus sine for z follow the car's own +x axis, where its headlights are, so
    // it moves along its nose and not sideways.
    drawCar(model, index, {
      x: x + push * Math.cos(turn),
      y: 1.9,
      z: z - push * Math.sin(turn),
      turn: turn + 0.22 * Math.sin(time),
    });
  }
  ticketBooth(model, '#3d4fe0', { x: 20.6, z: 12.6, scale: 0.9 });
  for (const x of [-14, 0, 14]) for (const z of [-6, 6]) model.light(13, { x, y: 9, z }, '#8a9cff', 1);
}

function drawFloor(model: Model): void {
  const [columns, rows] = [10, 6];
  const [width, depth] = [WIDTH / columns, DEPTH / rows];
  for (let column = 0; column < columns; column++)
    for (let row = 0; row < rows; row++) {
      // The halves centre the tiles on the origin: column 0 lies at 0.5 * 4.1 - 20.5 = -18.45.
      const place = { x: (column + 0.5) * width - WIDTH / 2, y: 1.8, z: (row + 0.5) * depth - DEPTH / 2 };
      model.box([width, 0.1, depth], cycle(FLOOR, column + row), place);
    }
}

function drawKerb(model: Model): void {
  for (const side of [-1, 1]) {
    model.box([WIDTH + 1.6, 0.9, 0.9], WHITE, { y: 1.8, z: (side * (DEPTH + 0.7)) / 2 });
    model.box([0.9, 0.9, DEPTH + 1.6], WHITE, { y: 1.8, x: (side * (WIDTH + 0.7)) / 2 });
  }
}

function drawCar(model: Model, index: number, place: Placement): void {
  const paint = cycle(CARS, index);
  model.at({ scale: 1.3, ...place }, () => {
    model.cushion([6.6, 1, 4.4], BLACK, { y: 0.1 }, 0.5);
    model.cushion([5.8, 1.7, 3.7], paint, { y: 0.7 }, 0.8);
    model.cushion([2.2, 1.2, 3], paint, { x: 1.6, y: 1.7 }, 0.5);
    model.box([2.2, 0.3, 2.6], DARK, { x: -0.6, y: 2.2 });
    model.cushion([0.8, 2.2, 3], WHITE, { x: -2.2, y: 1.8 }, 0.3);
    for (const z of [-1, 1])
      model.ball(0.42, material('#fff7dd', { glow: '#fff0c0', strength: 3 }), { x: 2.8, y: 1.7, z }, 1);
    rider(model, index, { x: -0.7, y: 1.8, scale: 1.05 }, index % 3 === 0);
    model.cylinder(0.13, 5.4, STEEL, { x: -2.7, y: 1.4 }, 5);
    model.ball(0.4, material('#dff0ff', { glow: '#a8c8ff', strength: 3.4 }), { x: -2.7, y: 7 }, 1);
  });
}

function drawWalls(model: Model, view: View): void {
  for (const [length, away, turn, mirror] of [
    [WIDTH, DEPTH, 0, 1],
    [DEPTH, WIDTH, Math.PI / 2, -1],
  ] as const)
    model.at({ turn }, () =>
      model.at({ z: -away / 2 - 0.4 }, () => {
        // Rounding lets whole panels fill the wall exactly: 41 / 2.6 becomes 16 panels and 25 /
        // 2.6 becomes 10.
        const panels = Math.round(length / 2.6);
        const width = length / panels;
        // Three arches on the long wall and two on the short one, from 8.4 up to 11.8. The stars
        // below hang at the arch centres, for example 41 / 3 = 13.67, so they depend on these
        // counts.
        const topAt = (part: number) =>
          8.4 + 3.4 * Math.abs(Math.sin(part * Math.PI * (length > 30 ? 3 : 2)));
        for (let panel = 0; panel < panels; panel++)
          model.box([width, topAt((panel + 0.5) / panels), 0.8], cycle(STRIPES, panel), {
            x: (panel + 0.5) * width - length / 2,
            y: 1.8,
          });
        const bulbs = Array.from({ length: panels * 2 }, (_, bulb): Point => {
          const part = (bulb + 0.5) / (panels * 2);
          // The turned wall's x axis runs the other way, so mirror makes both rows of bulbs start
          // at the corner with the pole. The heights still fit, because the arches are
          // symmetrical.
          return [mirror * (part - 0.5) * length, 2.4 + topAt((Math.floor(bulb / 2) + 0.5) / panels), 0.3];
        });
        runningLights(model, bulbs, BLUE_LIGHT, view, 0.5);
        for (const x of length > 30 ? [-13.6, 0, 13.6] : [-6.2, 6.2])
          model.at({ x, y: 7.6, z: 0.7 }, () => star(model, 2.5, STAR, {}, 0.6));
      }),
    );
  model.cylinder(1.2, 14, WHITE, { x: -WIDTH / 2 - 0.4, z: -DEPTH / 2 - 0.4 }, 10);
  model.ball(1.9, STAR, { x: -WIDTH / 2 - 0.4, y: 15, z: -DEPTH / 2 - 0.4 });
}
