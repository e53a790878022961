/*
 * Draws a warehouse yard, with one large box as the building and all doors, shelves and windows
 * laid on its outside. `onWalls` calls `drawWall` for the walls, and the side number decides
 * whether a wall gets gates or windows. The roof, gable windows and ventilators depend on the same
 * module-level dimensions and roof outline. Pallets and the forklift are separate groups in the
 * yard and share the box colours with the shelves.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { profileRoof } from '../../kit/timber.ts';
import { axle } from '../../kit/vehicle.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const [WIDTH, DEPTH, HEIGHT] = [12.6, 10, 4.6];
/**
 * Both gables in one outline across the depth, with peaks at 2.6 and -2.6 and a valley between
 * them. The ends at 5.4 overhang the half depth of 5 by 0.4 and dip 0.1 below the wall top. The
 * peaks are repeated as plain numbers for the gable windows and ventilators.
 */
const ROOF: FlatPoint[] = [
  [5.4, -0.1],
  [2.6, 3],
  [0, 0.5],
  [-2.6, 3],
  [-5.4, -0.1],
];
const WALL = material('#5f8fa0', { pattern: 'siding', size: 0.55 });
const ZINC = material('#c3ccd2', { pattern: 'seam', size: 0.9, gloss: 0.2 });
const ORANGE = material('#f28a2a');
const INSIDE = material('#ffdca0', { glow: '#ffae48', strength: 1.5 });
const BOXES = ['#c98f52', '#b87a44', '#d9a566'].map((color) => material(color));

/** Two tin gables over open gates, full shelves, and a forklift. */
export default function warehouse(model: Model): void {
  paving(model, [15.6, 15.6], material('#a3a4a4', { pattern: 'rough' }));
  model.at({ x: -0.9, y: 0.16, z: -2 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    profileRoof(model, { profile: ROOF, length: WIDTH, tiles: ZINC, trim: WHITE, wall: WALL }, { y: HEIGHT });
    for (const side of [-1, 1])
      model.at({ turn: (side * Math.PI) / 2 }, () => {
        // After the quarter turn, local z points out of the gable end, so half of `WIDTH` reaches
        // the wall and 0.02 keeps the window in front of it. Each window sits below a peak.
        for (const x of [-2.6, 2.6])
          wallWindow(model, [1.7, 1.1], { x, y: HEIGHT + 0.4, z: WIDTH / 2 + 0.02 }, { lit: 1, bars: 2 });
      });
    for (const x of [-4, 0, 4])
      for (const z of [-2.6, 2.6]) {
        // Stands on the ridge, since z 2.6 and 3 above the walls are the peak of the outline. The
        // cone on top begins where this 0.8 high pipe ends.
        model.cylinder(0.5, 0.8, STEEL, { x, y: HEIGHT + 3, z }, 14);
        model.cylinder([0.8, 0.1], 0.5, STEEL, { x, y: HEIGHT + 3.8, z }, 14);
      }
  });
  drawForklift(model, { x: 1.6, y: 0.16, z: 5.2, turn: 0.5 });
  drawPallet(model, 3, { x: -5.6, y: 0.16, z: 5.3 });
  drawPallet(model, 2, { x: -3.2, y: 0.16, z: 5.6 });
  drawPallet(model, 3, { x: 6.5, y: 0.16, z: -4.6 });
  drawPallet(model, 1, { x: 6.6, y: 0.16, z: 1.6 });
  streetLamp(model, { x: 6.7, z: 6.6 });
}

function drawWall(model: Model, length: number, side: number): void {
  model.box([length, 0.5, 0.14], ORANGE, { y: HEIGHT - 0.7 });
  // The gates reach from -5.4 to 5.4, or 10.8 in all, which fits a wall of 12.6 but not one of 10.
  // Odd sides therefore get windows and leave early.
  if (side % 2) {
    for (const x of [-3, 0, 3])
      wallWindow(model, [1.8, 1.5], { x, y: 1.4 }, { lit: 0.95, bars: 2, frame: WHITE });
    return;
  }
  for (const [gate, x] of [-3.9, 0, 3.9].entries()) {
    // Only the first two gates of side 0 are open. The third one there, and those on the opposite
    // side, show an orange shutter with dark ribs.
    const isOpen = side === 0 && gate !== 2;
    model.at({ x }, () => {
      model.box([3, 3.6, 0.16], WHITE);
      model.box([2.6, 3.3, 0.12], isOpen ? INSIDE : ORANGE, { z: 0.05 });
      if (isOpen) drawShelves(model);
      else for (const y of [0.8, 1.6, 2.4]) model.box([2.6, 0.08, 0.1], DARK, { y, z: 0.1 });
      model.light(7, { y: 2.4, z: 2.4 }, '#ffae54', 1.3);
    });
  }
  // The gap between the middle and right gates runs from 1.5 to 2.4. Its centre is 1.95 and the
  // 0.9 wide door fills it exactly, so wider gates would cover the door.
  if (side === 0) wallLamp(model, { x: 1.95, y: 3 });
  else door(model, [0.9, 2], DARK, { x: 1.95 });
}

function drawShelves(model: Model): void {
  for (const y of [0, 1.1, 2.2]) {
    model.box([2.4, 0.1, 0.16], DARK, { y, z: 0.12 });
    for (let box = 0; box < 3; box++)
      model.box([0.66, 0.75, 0.14], cycle(BOXES, box + Math.round(y)), {
        x: -0.78 + box * 0.78,
        y: y + 0.1,
        z: 0.12,
      });
  }
}

function drawPallet(model: Model, floors: number, place: Placement): void {
  model.at(place, () => {
    model.box([2, 0.3, 2], WOOD);
    for (let floor = 0; floor < floors; floor++)
      for (let box = 0; box < 4; box++) {
        // Bit-like tests place four boxes in a square: box 1 is at x 0.47, z -0.47 and box 2 at x
        // -0.47, z 0.47. With boxes 0.9 wide, 0.04 stays open between them.
        const at = { x: box % 2 ? 0.47 : -0.47, y: 0.3 + floor * 0.9, z: box > 1 ? 0.47 : -0.47 };
        model.box([0.9, 0.86, 0.9], cycle(BOXES, box + floor), at);
        // The pale strip is 0.01 higher and 0.02 deeper than the box, so it shows on the top,
        // front and back instead of sharing their faces.
        model.box([0.2, 0.87, 0.92], shaded(WHITE, 0.9), at);
      }
  });
}

/** Its fork faces +x. */
function drawForklift(model: Model, place: Placement): void {
  const yellow = material('#ffb928', { gloss: 0.5 });
  model.at({ ...place, scale: 1.25 }, () => {
    model.cushion([2.1, 1, 1.4], yellow, { x: -0.3, y: 0.35 }, 0.15);
    for (const x of [-1, 0.5])
      for (const z of [-0.6, 0.6]) model.box([0.1, 1.5, 0.1], DARK, { x, y: 1.2, z });
    model.box([1.8, 0.12, 1.5], yellow, { x: -0.25, y: 2.6 });
    for (const z of [-0.4, 0.4]) {
      model.box([0.14, 3, 0.14], DARK, { x: 0.95, y: 0.2, z });
      model.box([1.4, 0.08, 0.2], STEEL, { x: 1.7, y: 0.75, z });
    }
    for (const x of [-0.9, 0.5]) axle(model, x, 1.6, 0.36);
    // The load rests at 0.85, just above the fork's upper face at 0.83. `BOXES` holds three
    // materials, so the fallback is not reached.
    model.box([1.2, 1, 1.2], BOXES[0] ?? WOOD, { x: 1.75, y: 0.85 });
    model.ball(0.16, material('#ffb040', { glow: '#ffa030', strength: 3 }), { x: -0.5, y: 2.85 }, 1);
  });
}
