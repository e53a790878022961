/*
 * Builds a police station from a kit block with a porch, a rooftop shield and a radio room, then
 * sets cars and greenery around it. The block calls back into drawGround for its ground storey
 * walls and returns the height on which everything on the roof is placed, so it has to be drawn
 * first. The porch is a separate group on the plot, lined up with the block by matching numbers.
 */
import { block } from '../../kit/block.ts';
import { star } from '../../kit/emblems.ts';
import { hedge } from '../../kit/garden.ts';
import { DARK, GOLD, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { airConditioner, mast } from '../../kit/rooftop.ts';
import { column, flag, paving } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { parked } from '../../kit/vehicle.ts';
import { door, steps, wallWindow } from '../../kit/walls.ts';
import policeCar from '../vehicles/car-police.ts';

const NAVY = material('#2d4a86');
const WALL = material('#c9d4e2', { pattern: 'stone', size: 0.6 });
const BADGE = material('#ffd04a', { gloss: 0.8, glow: '#ffc04a', strength: 0.9 });
const BLUE_LIGHT = material('#5a9cff', { glow: '#3c7cff', strength: 3 });

/** A golden badge on a shield, blue lanterns beside the steps, and patrol cars. */
export default function policeStation(model: Model): void {
  paving(model, [15.6, 15.6], material('#a9adb4', { pattern: 'slab', size: 1.4 }));
  model.at({ x: -1.2, y: 0.16, z: -2.9 }, () => {
    const roof = block(model, {
      size: [12, 8],
      wall: WALL,
      trim: NAVY,
      floors: 1,
      floor: 3,
      ground: 3.7,
      apart: 2.4,
      style: { frame: WHITE, bars: 2, lit: 0.85 },
      drawGround: (length, side) => drawGround(model, length, side),
    });
    drawShield(model, { x: 2.4, y: roof, z: 2.5 });
    model.at({ x: -3.9, y: roof, z: -1.7 }, () => drawTower(model));
    airConditioner(model, { x: 0.4, y: roof, z: -2.4 });
  });
  // The block's front wall lies at -2.9 + 8 / 2 = 1.1, so the porch starts exactly on it; moving
  // or resizing the block means changing this place too.
  drawPorch(model, { x: -1.2, y: 0.16, z: 1.1 });
  for (const x of [3.4, 6]) parked(model, policeCar, { x, y: 0.16, z: 4.6, turn: -Math.PI / 2, scale: 0.78 });
  flag(model, 7, '#2d4a86', { x: -6.8, z: 6.6 });
  hedge(model, [-6.9, 2.6], [-4.4, 2.6], 0.8, 0.8);
  roundTree(model, { x: 6.6, z: -6.2, scale: 0.55 });
}

function drawGround(model: Model, length: number, side: number): void {
  model.box([length, 1, 0.18], NAVY);
  // Even sides are the long ones. Their windows stay 3.2 away from the middle, which leaves space
  // for the porch door in front and the back door on side 2.
  const columns = side % 2 ? [-2.2, 2.2] : [-4.2, 4.2];
  for (const x of columns) wallWindow(model, [2, 1.5], { x, y: 1.4 }, { lit: 1, bars: 2, frame: WHITE });
  if (side === 2) door(model, [1.4, 2.3], NAVY, {});
  // Side 0 is left out because the porch brings its own lantern lights.
  if (side) model.light(7, { y: 2, z: 1.8 }, '#ffc27c', 1);
}

function drawPorch(model: Model, place: Placement): void {
  model.at(place, () => {
    steps(model, [5, 2], 3, { z: 1 }, WHITE);
    door(model, [2.2, 2.6], NAVY, { y: 0.6 }, WHITE);
    for (const side of [-1, 1]) {
      column(model, [0.28, 3.1], WHITE, { x: side * 2.1, y: 0.6, z: 1.5 });
      model.cylinder(0.12, 2.2, DARK, { x: side * 3.4, z: 3.1 }, 8);
      model.ball(0.5, BLUE_LIGHT, { x: side * 3.4, y: 2.6, z: 3.1 }, 2);
      model.light(5.5, { x: side * 3.4, y: 2.5, z: 3.2 }, '#6a9cff', 1.1);
    }
    // The roof of the porch rests on the columns: they start at 0.6 on the top step and are 3.1
    // high, which gives 3.7.
    model.box([5.2, 0.6, 2.4], NAVY, { y: 3.7, z: 0.9 });
    model.box([5.5, 0.2, 2.7], WHITE, { y: 4.3, z: 0.9 });
  });
}

function drawShield(model: Model, place: Placement): void {
  // The points go round the edge in order. The zero defaults satisfy the type checker, as each row
  // holds two numbers.
  const outline = (size: number) =>
    [
      [0, -2],
      [1.2, -1.2],
      [1.75, 0.2],
      [1.8, 1.7],
      [0.9, 1.55],
      [0, 2.05],
      [-0.9, 1.55],
      [-1.8, 1.7],
      [-1.75, 0.2],
      [-1.2, -1.2],
    ].map(([x = 0, y = 0]) => [x * size, y * size] as const);
  model.at({ ...place, turn: Math.PI / 8 }, () => {
    model.box([1.6, 0.7, 0.5], DARK);
    model.at({ y: 2.7 }, () => {
      // The lowest point is at 2.7 - 2 * 1.15 = 0.4, so the tip sinks into the 0.7 high base and
      // the shield does not float.
      model.slab(outline(1.15), 0.5, GOLD);
      // Smaller but thicker than the gold slab, so the blue field stands out and leaves a gold rim
      // around it.
      model.slab(outline(0.98), 0.66, material('#3566c4', { glow: '#4a80ff', strength: 0.5 }));
      star(model, 1.25, BADGE, {}, 0.95);
    });
  });
}

/** The radio room, with windows all around, a blue light and a mast. */
function drawTower(model: Model): void {
  model.box([3.4, 2, 3.4], WALL);
  model.box([3.9, 0.3, 3.9], WHITE, { y: 2 });
  for (let side = 0; side < 4; side++)
    model.at({ turn: (side * Math.PI) / 2 }, () =>
      wallWindow(model, [2.7, 1.2], { y: 2.5, z: 1.6 }, { lit: 1, bars: 1, frame: NAVY, strength: 1.2 }),
    );
  model.box([3.2, 1.5, 3.2], STEEL, { y: 2.3 });
  model.box([4, 0.4, 4], NAVY, { y: 3.9 });
  model.cylinder(0.5, 0.6, BLUE_LIGHT, { x: 0.9, y: 4.3, z: 0.9 }, 14);
  mast(model, 3, { x: -0.9, y: 4.3, z: -0.9 });
}
