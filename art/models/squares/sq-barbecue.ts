/*
 * Sets up a garden barbecue on a lawn: a brick grill, two tables drawn by one routine with
 * different cloths, a cooler, and lights strung between four poles. Each piece of furniture is
 * built around its own origin and placed by its caller, so it can be moved or turned as a whole.
 * Within a piece, heights build on each other, and a thicker slab or table top means lifting what
 * lies on it.
 */
import { fence } from '../../kit/garden.ts';
import { DARK, material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { roundTree } from '../../kit/trees.ts';
import { firewood, stringLights } from '../../kit/yard.ts';

const LAWN = material('#76bf49', { pattern: 'lawn', size: 1.6 });
const BRICK = material('#b6573c', { pattern: 'brick', size: 0.6 });
const EMBERS = material('#ff8a2c', { glow: '#ff7a1c', strength: 2.6 });

/** A brick grill with sausages, and two tables with chequered cloths. */
export default function barbecue(model: Model): void {
  model.box([15.7, 0.16, 15.7], LAWN);
  model.cylinder(4.2, 0.2, material('#d8c6a4', { pattern: 'stone', size: 0.8 }), { x: -3.2, z: -3.2 }, 32);
  drawGrill(model, { x: -3.4, y: 0.2, z: -3.6 });
  drawTable(model, '#e0402f', { x: 3.8, z: -2.4, turn: Math.PI / 2 });
  drawTable(model, '#2f7fd0', { x: -2.2, z: 4.6 });
  drawCooler(model, { x: 2.6, z: 3.2, turn: 0.4 });
  firewood(model, 5, { x: -6.6, z: 0.4, turn: Math.PI / 2 });
  // The two fences meet in the corner at [-7.5, -7.5] and leave the other two sides open.
  fence(model, [-7.5, -7.5], [7.5, -7.5], WHITE, 1.2);
  fence(model, [-7.5, -7.5], [-7.5, 7.5], WHITE, 1.2);
  roundTree(model, { x: 5.9, z: 5.9, scale: 0.62 });
  const poles: Point[] = [
    [-6.8, 5.6, 7],
    [7, 5.6, 1.6],
    [6.8, 5.6, -6.8],
    [-6.8, 5.6, -6.8],
  ];
  for (const [x, , z] of poles) model.cylinder(0.14, 5.7, WOOD, { x, z }, 8);
  // The remainder leads the last pole back to the first, which closes the loop of lights.
  for (const [index, from] of poles.entries())
    stringLights(model, from, poles[(index + 1) % poles.length] as Point, 0.9);
  model.light(12, { x: 2, y: 4.6, z: 2 }, '#ffc070', 1.4);
}

function drawGrill(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([6.4, 1.7, 2.9], BRICK);
    model.box([6.8, 0.3, 3.2], shaded(WHITE, 0.9), { y: 1.7 });
    // The embers reach up to 2.15 and so show above the slab, whose top is at 2.0, but stay under
    // the rods at 2.35.
    model.box([3.9, 0.2, 2.3], EMBERS, { x: 0.9, y: 1.95 });
    for (let rod = 0; rod < 9; rod++)
      model.bar([-0.9 + rod * 0.46, 2.35, -1.2], [-0.9 + rod * 0.46, 2.35, 1.2], 0.06, DARK, 4);
    for (let piece = 0; piece < 8; piece++) {
      // Two rows of four: piece 5 is the second in the back half of the count and lands at x =
      // 0.4, z = 0.6.
      const [x, z] = [-0.6 + (piece % 4) * 1, piece < 4 ? -0.55 : 0.6];
      // True for pieces 2 and 5, so the grill holds two steaks and six sausages.
      const isSteak = piece % 3 === 2;
      if (isSteak) model.cushion([0.85, 0.3, 0.8], material('#8a4a2c'), { x, y: 2.4, z }, 0.14);
      else
        model.bar(
          [x - 0.32, 2.58, z - 0.3],
          [x + 0.32, 2.58, z + 0.3],
          0.24,
          material('#d0552f', { gloss: 0.4 }),
          8,
        );
    }
    model.box([1.8, 5.4, 1.8], BRICK, { x: -2.1, z: -0.5 });
    model.box([2.2, 0.4, 2.2], WHITE, { x: -2.1, y: 5.4, z: -0.5 });
    for (const x of [-2.6, -1.6])
      model.cylinder([0.34, 0.28], 0.8, shaded(BRICK, 1.2), { x, y: 5.8, z: -0.5 }, 10);
    for (const [x, z] of [
      [1, 2.6],
      [4.4, 0],
    ] as const)
      model.light(9, { x, y: 3, z }, '#ff9a45', 1.6);
  });
}

function drawTable(model: Model, cloth: string, place: Placement): void {
  model.at(place, () => {
    for (const x of [-1.7, 1.7]) model.box([0.24, 1.5, 2.4], WOOD, { x });
    model.box([5, 0.2, 2.1], WHITE, { y: 1.5 });
    for (let square = 0; square < 18; square++) {
      // Six columns by three rows. Squares with an odd sum are skipped, so the white top shows
      // through: square 7 (column 1, row 1) is drawn, square 8 (column 2, row 1) is not.
      const [column, row] = [square % 6, Math.floor(square / 6)];
      if ((column + row) % 2) continue;
      model.box([0.83, 0.03, 0.7], material(cloth), {
        x: -2.08 + column * 0.83,
        y: 1.7,
        z: -0.7 + row * 0.7,
      });
    }
    for (const z of [-1.9, 1.9]) {
      model.box([5, 0.2, 0.8], shaded(WOOD, 1.2), { y: 0.8, z });
      for (const x of [-1.7, 1.7]) model.box([0.2, 0.8, 0.5], WOOD, { x, z });
    }
    model.cylinder([0.34, 0.6], 0.4, WHITE, { x: 0.2, y: 1.72 }, 14);
    // Centred on the bowl's rim at 1.72 + 0.4 = 2.12, so the upper half of the flattened ball
    // shows as a mound.
    model.ball(0.5, material('#6fb53a', { pattern: 'leaf' }), { x: 0.2, y: 2.12, scale: [1, 0.5, 1] }, 1);
    for (const [x, z] of [
      [-1.6, 0.6],
      [-1.5, -0.6],
      [1.7, 0.55],
    ] as const) {
      // Stands on the cloth squares, whose top is at 1.7 + 0.03 = 1.73.
      model.cylinder(0.4, 0.08, WHITE, { x, y: 1.73, z }, 14);
      model.bar([x - 0.2, 1.9, z], [x + 0.2, 1.9, z], 0.13, material('#d0552f'), 6);
    }
  });
}

function drawCooler(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cushion([1.9, 1.2, 1.3], material('#2f9fd0', { gloss: 0.3 }), {}, 0.12);
    model.box([1.7, 0.1, 1.1], WHITE, { y: 1.18 });
    for (let bottle = 0; bottle < 6; bottle++) {
      // Two rows of three. As a row has an odd number, the alternating colours also differ between
      // the rows: bottle 0 is brown and bottle 3 opposite it is green.
      const [x, z] = [-0.55 + (bottle % 3) * 0.55, bottle < 3 ? -0.25 : 0.25];
      model.cylinder(
        [0.17, 0.09],
        0.7,
        material(bottle % 2 ? '#3f9f5a' : '#c9742c', { gloss: 0.7 }),
        { x, y: 1.2, z },
        8,
      );
    }
  });
}
