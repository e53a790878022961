/*
 * Lays out a yard with a garage at the back, an office at the side and taxis in painted spaces,
 * along the front and beside the garage. Both buildings are drawn in local coordinates inside
 * model.at, so either can be moved by its placement alone. They share drawCheckers for the
 * chequered band on their walls. The taxi drawing is handed to parked as a function, so the cars
 * in the yard and the enlarged one on the garage roof come from one source.
 */
import { hedge, planter } from '../../kit/garden.ts';
import { BLACK, DARK, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels } from '../../kit/rooftop.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { parked } from '../../kit/vehicle.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';
import taxi from '../vehicles/car-taxi.ts';

const YELLOW = material('#ffc126', { gloss: 0.6 });
const SIGN = material('#fff0b8', { glow: '#ffd45a', strength: 1.6 });
const WALL = material('#f5ecd8');
/**
 * The order is width, depth, height, while model.box takes width, height, depth. Swap the last two
 * when passing these on.
 */
const HALL = [21, 10, 6.4] as const;

/** A yard full of yellow cars, with a huge one on the roof. */
export default function taxiCompany(model: Model): void {
  paving(model, [31.6, 31.6], material('#777a82', { pattern: 'rough' }));
  model.at({ x: -4, y: 0.16, z: -9.6 }, () => drawGarage(model));
  model.at({ x: -11, y: 0.16, z: 2.4 }, () => drawOffice(model));
  for (let space = 0; space < 5; space++) {
    // Centres lie 3.7 apart, from -4.4 to 10.4. Each line sits half a pitch, 1.85, to the low side
    // of its centre, so it also marks the far edge of the space before it.
    const x = -4.4 + space * 3.7;
    model.box([0.16, 0.04, 5.6], WHITE, { x: x - 1.85, y: 0.16, z: 3 });
    // Space 3, at x 6.7, keeps its painted line but gets no car.
    if (space !== 3) parked(model, taxi, { x, y: 0.16, z: 3, turn: -Math.PI / 2, scale: 0.95 });
  }
  for (const [x, z, turn] of [
    [-4.6, 11.6, 0],
    [2.6, 11.6, 0],
    [9.8, 11.6, 0],
    [12.4, -8, -Math.PI / 2],
  ] as const)
    parked(model, taxi, { x, y: 0.16, z, turn });
  hedge(model, [-15, 15], [2, 15], 0.9, 0.8);
  roundTree(model, { x: 14, z: -14, scale: 0.75 });
  planter(model, { x: 14.6, z: 14.6, scale: 1.1 });
  for (const x of [-8, 0.8, 13.8]) streetLamp(model, { x, z: 7.6 }, 4.4);
}

function drawGarage(model: Model): void {
  const [width, depth, height] = [HALL[0], HALL[1], HALL[2]];
  model.box([width, height, depth], WALL);
  onWalls(model, [width, depth], (length, side) => {
    // Odd sides get two bays and even sides four. On the 21 long front the gates stand at -7.875,
    // -2.625, 2.625 and 7.875, which leaves 1.25 between gates that are 4 wide.
    const bays = side % 2 ? 2 : 4;
    for (let bay = 0; bay < bays; bay++) {
      const x = ((bay + 0.5) / bays - 0.5) * length;
      if (side === 0) drawGate(model, x, bay % 2 === 1);
      else wallWindow(model, [3, 1.7], { x, y: 1.8 }, { lit: 0.95, bars: 2, frame: DARK });
    }
    // The band is 1.1 high and starts at 5, so it clears the 4.2 high gates and ends at 6.1, below
    // the roof line at 6.4.
    drawCheckers(model, length, { y: height - 1.4, z: 0.04 });
  });
  flatRoof(model, [width + 0.4, depth + 0.4], height, YELLOW, { height: 0.7, cap: DARK });
  model.at({ x: 1.4, y: height + 0.1, z: 0.4 }, () => {
    model.cylinder([4.9, 4.6], 0.6, DARK, {}, 40);
    parked(model, taxi, { y: 0.4, turn: 0.25, scale: 1.6 });
  });
  for (const z of [-2.6, 0.2]) airConditioner(model, { x: -8.6, y: height + 0.1, z });
}

/**
 * An open gate swaps the siding panel for a glowing one and adds a yellow shape and a light in
 * front. The caller opens the odd bays, so two of the four gates cast light.
 */
function drawGate(model: Model, x: number, isOpen: boolean): void {
  const inside = material('#ffdca0', { glow: '#ffad48', strength: 1.4 });
  model.at({ x }, () => {
    model.box([4, 4.2, 0.2], DARK);
    model.box([3.5, 3.8, 0.12], isOpen ? inside : material('#c9cdd2', { pattern: 'siding', size: 0.5 }), {
      z: 0.1,
    });
    if (isOpen) model.cushion([2, 1.3, 0.2], YELLOW, { y: 0.3, z: 0.14 }, 0.09);
    if (isOpen) model.light(9, { y: 2.6, z: 3 }, '#ffb45c', 1.6);
  });
}

function drawCheckers(model: Model, length: number, place: Placement): void {
  const size = 0.55;
  // Only whole squares are used: 21 / 0.55 gives 38. They cover 20.9, and subtracting half of that
  // below centres the row, leaving 0.05 of plain yellow at each end.
  const count = Math.floor(length / size);
  model.at(place, () => {
    model.box([length, 2 * size, 0.08], YELLOW);
    for (let square = 0; square < count; square++)
      model.box([size, size, 0.12], BLACK, {
        x: (square + 0.5) * size - (count * size) / 2,
        y: (square % 2) * size,
      });
  });
}

function drawOffice(model: Model): void {
  const [width, depth, height] = [7.4, 8.4, 7];
  model.box([width, height, depth], YELLOW);
  onWalls(model, [width, depth], (length, side) => {
    // Dividing by 3.6 keeps the middle of the wall free. On the 7.4 wall the windows centre on
    // about 2.06 and start 0.86 from the middle, while the door needs 0.65.
    for (const x of [-length / 3.6, length / 3.6])
      for (const y of [0.9, 4.2])
        wallWindow(model, [2.4, 1.9], { x, y }, { lit: 1, bars: 1, frame: WHITE, strength: 1.1 });
    if (side === 1) door(model, [1.3, 2.5], BLACK, {}, WHITE);
    // The band runs from 3 to 4.1, between the lower windows, which end at 2.8, and the upper
    // ones, which begin at 4.2.
    drawCheckers(model, length, { y: 3, z: 0.04 });
  });
  flatRoof(model, [width + 0.4, depth + 0.4], height, WHITE, { height: 0.5, cap: DARK });
  model.at({ y: height + 0.2, z: 0.4, turn: Math.PI / 4 }, () => {
    model.box([5, 0.5, 1.8], DARK);
    model.cushion([5.6, 2.5, 1.9], SIGN, { y: 0.5 }, 0.6);
    for (let square = 0; square < 8; square++)
      model.box([0.55, 0.5, 2], BLACK, { x: -1.95 + square * 0.55, y: 1.2 + (square % 2) * 0.5 });
  });
  solarPanels(model, 2, { x: -2, y: height + 0.1, z: -3 });
  bench(model, { y: 0, z: 5.4 });
}
