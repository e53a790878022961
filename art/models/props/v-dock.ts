/*
 * Builds an L-shaped jetty from two decks at the same height, with posts along the long one and a
 * rowing boat beside it. Boat and barrels are drawn in local groups; the other parts use the
 * coordinates of the whole model.
 */
import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';

const PLANKS = material('#b98a58', { pattern: 'plank', size: 0.5 });
const ROW_BOAT: Hull = {
  length: 6,
  beam: 2.3,
  side: 0.8,
  bow: 0.4,
  stern: 0.7,
  bands: [
    { top: 0.6, paint: material('#3f8f86') },
    { top: 1, paint: WHITE },
  ],
  deck: WOOD,
  rail: 0.55,
};

/** Planks on old posts, with nets, barrels and a rowing boat. */
export default function dock(model: Model): void {
  model.box([4.6, 0.3, 15], PLANKS, { x: -1, y: 1.1 });
  model.box([7.4, 0.3, 4.4], PLANKS, { x: 0.6, y: 1.1, z: 5.2 });
  for (const z of [-7, -3.5, 0, 3.5, 7]) {
    for (const x of [-3.2, 1.2]) {
      // Posts start at the ground and pass through the deck, and their x values lie just inside
      // its edges at -3.3 and 1.3.
      model.cylinder([0.34, 0.28], 2.3, DARK, { x, z }, 8);
      model.cylinder(0.32, 0.2, WHITE, { x, y: 2.2, z }, 8);
    }
  }
  // The quarter turn lays the boat's length along z, parallel to the jetty.
  model.at({ x: 4.3, z: -1.6, turn: Math.PI / 2 }, () => {
    drawHull(model, ROW_BOAT);
    for (const x of [-1.2, 0.8]) model.box([0.5, 0.1, 1.9], WOOD, { x, y: 0.65 });
    model.bar([-0.6, 0.8, -1.6], [1, 0.9, 1.4], 0.06, WOOD, 5);
  });
  for (const [x, z] of [
    [-2.4, 5.9],
    [-1.2, 6.6],
    [2.9, 6.2],
  ] as const)
    drawBarrel(model, { x, y: 1.4, z });
  // Decks start at 1.1 and are 0.3 thick, so goods that stand on them use y 1.4.
  model.box([1.5, 1, 1.2], WOOD, { x: -2.3, y: 1.4, z: -5.4 });
  model.ring(0.6, 0.2, material('#e8603a'), { x: 1.2, y: 2.3, z: 3.7 });
  streetLamp(model, { x: 3.4, y: 1.3, z: 3.8 }, 3);
}

function drawBarrel(model: Model, place: Placement): void {
  model.at(place, () => {
    model.revolve(
      [
        [0.42, 0],
        [0.56, 0.55],
        [0.42, 1.1],
        [0.01, 1.1],
      ],
      WOOD,
      {},
      14,
    );
    for (const y of [0.25, 0.85]) model.cylinder(0.53, 0.1, DARK, { y }, 14);
  });
}
