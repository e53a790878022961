/*
 * Builds a school from a long brick hall, a tower set into its front, a small yard and a fence of
 * coloured pencils. The hall, the tower and the yard's hoop are groups with local coordinates,
 * while the fence and the other yard pieces use plot coordinates. Tower and hall are placed
 * separately but share the same x, which keeps the entrance in the middle.
 */
import { hedge } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, DARK, GOLD, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallWindow, windowRows } from '../../kit/walls.ts';
import { swing } from '../../kit/yard.ts';

const BRICK = material('#e0935a', { pattern: 'brick', size: 0.42 });
const TILES = material('#3f7f86', { pattern: 'tile', size: 0.55 });
const PENCILS = ['#f25c4a', '#ffc93a', '#4aa86a', '#3f8fd0', '#9a62c4'];

/** A bell tower with a clock, long rows of windows, a schoolyard, and a fence of pencils. */
export default function school(model: Model): void {
  paving(model, [15.6, 15.6], material('#d9b98e', { pattern: 'rough' }));
  model.at({ x: -0.6, y: 0.16, z: -3.6 }, () => {
    const [width, depth, height] = [13, 6.2, 6.6];
    model.box([width, height, depth], BRICK);
    model.box([width + 0.3, 0.8, depth + 0.3], CREAM);
    onWalls(model, [width, depth], (length) => {
      // The long walls get 6 columns and the short ones 3. The rows start at 0.8, right on top of
      // the cream base.
      const rows = { columns: Math.round(length / 2.1), rows: 2, floor: 2.9, y: 0.8 };
      windowRows(model, length, rows, [1.4, 1.7], () => ({ bars: 2, frame: WHITE, lit: 0.85 }));
      model.box([length, 0.24, 0.2], CREAM, { y: 3.6 });
      model.light(8, { y: 2.4, z: 2.4 }, '#ffb860', 1.1);
    });
    gableRoof(model, [width, depth], 2.9, TILES, BRICK, { y: height });
  });
  // The hall's front is at -3.6 + 3.1 = -0.5 and the tower reaches back to -2.8, so it is sunk 2.3
  // into the hall with no gap behind it.
  model.at({ x: -0.6, y: 0.16, z: -0.8 }, () => drawTower(model));
  drawYard(model);
  for (let pencil = 0; pencil < 13; pencil++) {
    // The extra 5 after the sixth pencil leaves an entrance: pencil 5 stands at -3.6 and pencil 6
    // at 2.12, with the tower door roughly in the middle.
    drawPencil(model, cycle(PENCILS, pencil), { x: -7.2 + pencil * 0.72 + (pencil > 5 ? 5 : 0), z: 7.2 });
    if (pencil < 11) drawPencil(model, cycle(PENCILS, pencil + 2), { x: 7.2, z: 6.5 - pencil * 0.72 });
  }
  roundTree(model, { x: -6.2, z: 2, scale: 0.55 });
  hedge(model, [-7.3, -6.8], [-7.3, -0.4], 0.8, 0.6);
  streetLamp(model, { x: 0.9, z: 6.6 });
}

function drawTower(model: Model): void {
  const height = 9.6;
  model.box([4, height, 4], BRICK);
  steps(model, [2.8, 1.4], 3, { z: 2.6 }, CREAM);
  onWalls(model, [4, 4], (_, side) => {
    for (const x of [-1.85, 1.85]) model.box([0.4, height, 0.16], CREAM, { x });
    if (side === 0) door(model, [2, 2.6], material('#c8402f'), { y: 0.6 }, CREAM);
    wallWindow(model, [1.6, 1.6], { y: 4.2 }, { frame: WHITE, lit: 1, bars: 2 });
    drawClock(model, { y: 7.9, z: 0.1 });
  });
  model.box([4.6, 0.4, 4.6], CREAM, { y: height });
  for (const x of [-1.4, 1.4])
    for (const z of [-1.4, 1.4]) model.box([0.4, 2.4, 0.4], WHITE, { x, y: height, z });
  model.revolve(
    [
      [0.95, 0],
      [0.7, 0.5],
      [0.55, 1.3],
      [0.01, 1.6],
    ],
    material('#ffc93a', { gloss: 0.8, glow: '#ffb53a', strength: 0.8 }),
    { y: height + 0.7 },
  );
  // Four segments turn the cone into a pyramid, and the eighth turn lines its edges up with the
  // square tower. Its tip is at 2.6 + 2.7 = 5.3, where the golden ball sits.
  model.cylinder([2.9, 0.05], 2.7, TILES, { y: height + 2.6, turn: Math.PI / 4 }, 4);
  model.ball(0.25, GOLD, { y: height + 5.3 }, 1);
  model.light(5, { y: height + 1, z: 1 }, '#ffc070', 0.8);
  model.light(7, { y: 3, z: 4 }, '#ffb860', 1.3);
}

function drawClock(model: Model, place: Placement): void {
  model.at({ ...place, tilt: Math.PI / 2 }, () => {
    model.cylinder(1.2, 0.2, CREAM, {}, 28);
    model.cylinder(1, 0.28, material('#fffdf0', { glow: '#ffe4ac', strength: 1.5 }), {}, 28);
    // The tilt turns local -z into up and y into outwards. This hand reaches 0.7 up and the other
    // 0.55 to the right, so the clock shows three.
    model.box([0.14, 0.06, 0.8], DARK, { y: 0.28, z: -0.3 });
    model.box([0.6, 0.06, 0.14], DARK, { x: 0.25, y: 0.28 });
  });
}

function drawYard(model: Model): void {
  for (let field = 0; field < 6; field++)
    model.box([0.9, 0.04, 0.9], material(cycle(PENCILS, field)), {
      x: -5.6 + field * 0.95,
      y: 0.17,
      z: 5.6,
    });
  swing(model, '#3f8fd0', { x: 4.6, y: 0.16, z: 2.6, turn: Math.PI / 2 });
  model.at({ x: 4.4, y: 0.16, z: 5.8 }, () => {
    model.cylinder(0.1, 3.4, STEEL, {}, 8);
    model.box([1.6, 1.1, 0.1], WHITE, { y: 2.9, z: 0.1 });
    // The ring stands upright by default, so the tilt lays it flat in front of the board.
    model.at({ y: 3, z: 0.6, tilt: Math.PI / 2 }, () => model.ring(0.4, 0.06, material('#f2602c')));
  });
  flag(model, 7, '#3f8fd0', { x: 2.9, z: 0.6, scale: 0.9 });
}

function drawPencil(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    // Each piece starts at the height and radius where the last one ended: 0.1 + 1.3 = 1.4, then
    // 1.8. A longer pencil means moving both upper pieces.
    model.cylinder(0.27, 1.3, material(color), { y: 0.1 }, 6);
    model.cylinder([0.27, 0.09], 0.4, material('#f3d3a0'), { y: 1.4 }, 6);
    model.cylinder([0.09, 0.01], 0.14, material(color), { y: 1.8 }, 6);
  });
}
