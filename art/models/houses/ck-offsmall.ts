/*
 * Puts up a tall brick loft and a lower wing side by side, with bicycles and street furniture in
 * front. The loft and the wing draw around their own centre, and the caller places them so that
 * they touch. Both walk their walls with onWalls and choose openings by wall number. drawTooth is
 * called three times to form the loft roof, and the wing carries the terrace.
 */
import { curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels, vent } from '../../kit/rooftop.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { stringLights } from '../../kit/yard.ts';

const BRICK = material('#d8835a', { pattern: 'brick', size: 0.36 });
const IRON = material('#2f3f4a');
const LIGHT = ['#ffb64e', '#ffa838', '#ffcb78'];
const DECK = material('#c58d55', { pattern: 'plank', size: 0.4 });

/** A brick loft with tall windows, a saw-tooth roof and a terrace. */
export default function smallOffice(model: Model): void {
  paving(model, [15.4, 15.4]);
  model.at({ x: -2.8, y: 0.16, z: -1.4 }, () => drawLoft(model));
  // The wing begins at x 3.3 - 2.7 = 0.6 and the loft ends at 0.7, so they overlap slightly and no
  // gap shows.
  model.at({ x: 3.3, y: 0.16, z: -1.8 }, () => drawWing(model));
  drawBicycles(model, { x: 4.4, y: 0.16, z: 5.6 });
  bench(model, { x: -3.4, y: 0.16, z: 6.4 });
  for (const x of [-6.6, 0]) planter(model, { x, z: 6.2, scale: 0.85 });
  roundTree(model, { x: 6.6, z: 3.4, scale: 0.5 });
  streetLamp(model, { x: 1.8, z: 6.9 });
}

function drawLoft(model: Model): void {
  const [width, depth, height] = [7, 9.4, 9];
  model.box([width, height, depth], BRICK);
  onWalls(model, [width, depth], (length, side) => {
    const bays = side % 2 ? 3 : 2;
    for (let bay = 0; bay < bays; bay++) {
      // This centres each bay in an equal share of the wall. Two bays on a wall of 7 give x -1.75
      // and 1.75.
      const x = ((bay + 0.5) / bays - 0.5) * length;
      for (const y of [0.5, 3.4, 6.3]) {
        // The lowest window of the first bay on side 0 is left out for the door, which is placed
        // at -length / 4, the same -1.75.
        if (!side && !bay && y < 1) continue;
        model.at({ x }, () =>
          curtainWall(
            model,
            2.3,
            { columns: 3, rows: 2, floor: 1.05, y },
            { lit: 0.75, light: LIGHT, frame: IRON, bar: 0.1, band: 0.12, tint: '#6fa8b8' },
          ),
        );
        model.box([2.7, 0.24, 0.3], WHITE, { x, y: y + 2.2, z: 0.08 });
      }
    }
    if (side) return;
    door(model, [1.5, 2.4], material('#2f9a8a'), { x: -length / 4 }, IRON);
    wallLamp(model, { x: -0.4, y: 2 });
  });
  model.box([width + 0.3, 0.4, depth + 0.3], WHITE, { y: height });
  // The teeth stand at z 3.1, 0 and -3.1. They are 3 deep, so 0.1 stays free between them and
  // together they fit on the depth of 9.4.
  for (let tooth = 0; tooth < 3; tooth++) drawTooth(model, width, { y: height + 0.4, z: 3.1 - tooth * 3.1 });
}

/** Glass at the front, a slope behind it. */
function drawTooth(model: Model, width: number, place: Placement): void {
  const [half, front, back, height] = [width / 2, 1.5, -1.5, 1.9];
  const roof = material('#7f8f98', { pattern: 'seam', size: 0.6 });
  model.at(place, () => {
    // The slope falls from the top of the glass, 1.9 high at z 1.5, to the roof at z -1.5. This
    // corner order makes it face up and backwards.
    model.quad([half, 0, back], [-half, 0, back], [-half, height, front], [half, height, front], roof);
    for (const side of [-1, 1])
      model.triangles(
        [side * half, 0, front, side * half, 0, back, side * half, height, front],
        shaded(BRICK, 0.9),
      );
    model.at({ z: front }, () =>
      curtainWall(
        model,
        width,
        { columns: 6, rows: 1, floor: height, y: 0 },
        { lit: 1, light: LIGHT, frame: WHITE, band: 0.15 },
      ),
    );
  });
}

function drawWing(model: Model): void {
  const [width, depth, height] = [5.4, 8, 3.4];
  const wall = material('#f4e8d2');
  model.box([width, height, depth], wall);
  onWalls(model, [width, depth], (length, side) => {
    // Sides 2 and 3 get one plain window and leave here, so the wide glass and its light are for
    // sides 0 and 1.
    if (side > 1) return wallWindow(model, [2, 1.5], { y: 1 }, { lit: 1 });
    curtainWall(
      model,
      length * 0.84,
      { columns: side ? 5 : 3, rows: 1, floor: 2.4, y: 0.4 },
      { lit: 1, light: LIGHT, frame: IRON },
    );
    model.light(6, { y: 2, z: 1.8 }, '#ffb45c', 1);
  });
  flatRoof(model, [width, depth], height, wall, { floor: DECK, height: 0.7 });
  model.at({ y: height + 0.1 }, () => {
    parasol(model, '#2f9a8a', { x: 0.6, z: 2.2 });
    bush(model, { x: 1.6, z: -3, scale: 0.5 });
    bush(model, { x: -1.6, z: 3, scale: 0.45 });
    airConditioner(model, { x: -0.9, z: -2.6 });
    vent(model, { x: 0.6, z: -1 });
    // The string starts near the wall of the loft, which rises above the terrace, and ends at
    // [2.5, 2.5, -3.4]. The post on the next line is 2.5 high and stands at that x and z, so it
    // holds the end.
    stringLights(model, [-2.4, 3, 3.4], [2.5, 2.5, -3.4], 0.8);
    model.box([0.1, 2.5, 0.1], WOOD, { x: 2.5, z: -3.4 });
    solarPanels(model, 1, { x: -1.4, z: 0.2 });
  });
}

function drawBicycles(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const [index, color] of ['#f0455f', '#2f8fd0', '#ffcf3f'].entries()) {
      // The quarter turn puts the bicycles side by side, 0.8 apart, as their length runs along x
      // before it.
      model.at({ x: index * 0.8, turn: Math.PI / 2 }, () => {
        // The wheels have their centre at y 0.45 and a radius of 0.42, so they just clear the
        // ground. The frame bars start from the same centres.
        for (const x of [-0.6, 0.6]) model.ring(0.42, 0.06, DARK, { x, y: 0.45 });
        model.bar([-0.6, 0.45, 0], [0.1, 0.95, 0], 0.06, material(color), 5);
        model.bar([0.1, 0.95, 0], [0.5, 0.95, 0], 0.06, material(color), 5);
        model.bar([0.6, 0.45, 0], [0.45, 1.15, 0], 0.06, material(color), 5);
      });
    }
  });
}
