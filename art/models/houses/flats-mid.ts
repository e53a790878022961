/*
 * Builds a block of five floors over a stone ground floor, with a garden on its roof. drawWall
 * divides a wall into four bays and sends the outer two to drawBalconyDoor, so balconies meet at
 * the corners of the building. The cornice returns its upper edge, and both the flat roof and the
 * roof garden are placed from that height. Chance decides only about the awnings; the rest of the
 * layout is fixed.
 */
import { planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STONE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, stairHead, vent, waterTank } from '../../kit/rooftop.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { awning, balcony, cornice, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const WALL = material('#d98a5c', { pattern: 'brick', size: 0.36 });
const TRIM = material('#f6ead4');
/** Balcony fronts, alternating by floor. */
const PANELS = [material('#eef2ee'), material('#5ba3a0')];
const FLOORS = 5;
const WIDTH = 11.2;
const DEPTH = 10.4;
const FLOOR = 2.75;
const GROUND_FLOOR = 3.2;
const AWNINGS = ['#e2a23a', '#d8563f', '#4f9a8a'];

/** A block of flats with balconies at its corners, and a roof garden. */
export default function cityFlats(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.9, y: 0.16, z: -1.1 }, () => {
    model.box([WIDTH, 3.1, DEPTH], STONE);
    // The stone ends at 3.1 and the brick starts at 3.2. This band covers 3 to 3.3 and stands out
    // by 0.15, so it hides the gap.
    model.box([WIDTH + 0.3, 0.3, DEPTH + 0.3], TRIM, { y: 3 });
    model.box([WIDTH, FLOORS * FLOOR, DEPTH], WALL, { y: GROUND_FLOOR });
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    const roof = cornice(model, [WIDTH, DEPTH], GROUND_FLOOR + FLOORS * FLOOR, TRIM, 0.9);
    const floor = material('#a99f90', { pattern: 'slab' });
    flatRoof(model, [WIDTH + 0.8, DEPTH + 0.8], roof, TRIM, { height: 0.55, floor });
    // The frame is centred on the building and lies on the roof, so the garden's x and z are
    // measured from the middle of the block.
    model.at({ y: roof + 0.1 }, () => drawRoofGarden(model));
  });
  roundTree(model, { x: 6.4, z: 4.4, scale: 0.6 });
  roundTree(model, { x: 6.4, z: -3.4, scale: 0.55 });
  for (const x of [-5.6, 3.2]) planter(model, { x, z: 6.4, scale: 0.85 });
  streetLamp(model, { x: 0.9, z: 7 });
  bench(model, { x: -3.2, z: 6.7 });
}

function drawWall(model: Model, length: number, side: number): void {
  const bay = length / 4;
  for (let column = 0; column < 4; column++) {
    const x = (column - 1.5) * bay;
    // The door sits at x = 0, on the border between columns 1 and 2, so the front leaves out both
    // of these ground floor windows.
    const isEntrance = side === 0 && (column === 1 || column === 2);
    if (!isEntrance) wallWindow(model, [1.5, 1.6], { x, y: 0.7 }, { lit: 0.9 });
    for (let floor = 0; floor < FLOORS; floor++) {
      const place = { x, y: GROUND_FLOOR + floor * FLOOR };
      // The remainder is 0 for columns 0 and 3, the outer bays, which get the balconies. Columns 1
      // and 2 get plain windows.
      if (column % 3)
        wallWindow(
          model,
          [1.35, 1.55],
          { ...place, y: place.y + 0.65 },
          { bars: 2, lintel: TRIM, frame: TRIM },
        );
      else model.at(place, () => drawBalconyDoor(model, bay, floor));
    }
  }
  // A quarter of the length to either side is where an outer bay meets an inner one, so the strips
  // separate balconies from windows. On the wall of 11.2 they stand at -2.8 and 2.8.
  for (const x of [-length / 4, length / 4]) {
    model.box([0.4, FLOORS * FLOOR, 0.16], TRIM, { x, y: GROUND_FLOOR, z: 0.06 });
  }
  if (side) return;
  door(model, [1.9, 2.35], material('#2f5f58'), {});
  model.box([3.4, 0.2, 1.6], TRIM, { y: 2.7, z: 0.8 });
  for (const x of [-1.5, 1.5]) wallLamp(model, { x, y: 1.7 });
}

function drawBalconyDoor(model: Model, bay: number, floor: number): void {
  wallWindow(model, [1.5, 2.05], { y: 0.12 }, { lit: 0.65, frame: TRIM });
  balcony(model, bay - 0.25, { y: 0.06 }, { floor: TRIM, panel: cycle(PANELS, floor) });
  // About a quarter of the balconies go on to get an awning, provided the random numbers are
  // spread evenly from 0 to 1. One number is drawn per balcony, ten per wall, so a change in the
  // order of the loops gives the awnings to other balconies.
  if (model.random() > 0.25) return;
  awning(model, [bay - 0.5, 1], model.pick(AWNINGS), { y: 2.35 }, { drop: 0.35, stripe: 0.6 });
}

function drawRoofGarden(model: Model): void {
  waterTank(model, { x: -3.2, z: -2.6 });
  stairHead(model, WALL, { x: 1.6, z: -2.6 });
  for (const z of [1.2, 3]) airConditioner(model, { x: 4, z });
  vent(model, { x: -0.6, z: -0.4 });
  parasol(model, '#e2a23a', { x: -2.6, z: 2.4 });
  for (const x of [0.6, 1.9]) planter(model, { x, z: 2.9, scale: 0.8 });
}
