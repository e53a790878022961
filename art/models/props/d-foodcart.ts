/*
 * Builds a street-food scene by drawing parts onto the model it is given. The cart is drawn in a
 * nested frame, so its body, wheels, roof, hot dog and lamps move together when that frame moves.
 * The parasols, street lamp and crate stay in plot coordinates outside it.
 */
import { BLACK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { parasol, paving, streetLamp } from '../../kit/street.ts';
import { onWalls } from '../../kit/walls.ts';

const RED = material('#e0402f', { gloss: 0.3 });
const BUN = material('#e8a850', { gloss: 0.15 });
const SAUSAGE = material('#c8452c', { gloss: 0.4 });
const MUSTARD = material('#ffd23a', { gloss: 0.3 });

/** A red cart with an umbrella, and a huge hot dog on its roof. */
export default function foodCart(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.6, y: 0.16, z: -1 }, () => {
    model.cushion([7.4, 2.4, 3.8], RED, { y: 1 }, 0.2);
    model.box([7.8, 0.3, 4.2], WHITE, { y: 3.3 });
    onWalls(model, [7.4, 3.8], (length) => {
      // A wall length of 7.4 gives six stripes with centres from x -2.5 to 3.5, because the loop
      // stops before 7.4 / 1.2 - 1 = 5.17.
      for (let stripe = 0; stripe < length / 1.2 - 1; stripe++) {
        model.box([0.5, 1.8, 0.06], WHITE, { x: (stripe + 1) * 1.2 - length / 2, y: 1.3, z: 0.01 });
      }
    });
    for (const x of [-2.2, 2.2]) {
      model.at({ x, y: 1.1, z: 2, tilt: Math.PI / 2 }, () => {
        // An offset of half the thickness centres the wheel on its axle; the hub is 0.04 thicker,
        // so it shows on both faces.
        model.cylinder(1.1, 0.3, BLACK, { y: -0.15 }, 24);
        model.cylinder(0.75, 0.34, MUSTARD, { y: -0.17 }, 24);
      });
    }
    for (const x of [-3.4, 3.4]) model.cylinder(0.13, 4.2, WHITE, { x, y: 3.4, z: -1.6 }, 8);
    for (const x of [-3.4, 3.4]) model.cylinder(0.13, 4.2, WHITE, { x, y: 3.4, z: 1.6 }, 8);
    model.box([8.2, 0.5, 4.8], material('#e0402f', { pattern: 'stripe', size: 1.2 }), { y: 7.4 });
    drawHotDog(model, { y: 8.6 });
    model.light(8, { y: 5.4, z: 2.6 }, '#ffb85a', 1.5);
    model.light(8, { x: 4.6, y: 5.4 }, '#ffb85a', 1.2);
  });
  parasol(model, '#e0402f', { x: 5.2, z: 5.2, scale: 1.5 });
  parasol(model, '#f2b634', { x: -4.6, z: 5.6, scale: 1.4 });
  streetLamp(model, { x: 0.8, z: 7.1 });
  model.box([1.6, 1, 1.2], WOOD, { x: 6, z: -5 });
}

function drawHotDog(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const z of [-0.75, 0.75]) model.ball(1, BUN, { z, scale: [3.1, 0.85, 0.75] });
    model.ball(1, SAUSAGE, { y: 0.5, scale: [3.6, 0.62, 0.62] });
    // Twelve beads run from x -2.5 to 2.45 and alternate between two z values, which makes the
    // zigzag.
    for (let wave = 0; wave < 12; wave++) {
      model.ball(0.24, MUSTARD, { x: -2.5 + wave * 0.45, y: 1.1, z: wave % 2 ? 0.22 : -0.22 }, 1);
    }
  });
}
