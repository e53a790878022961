/*
 * Sets a golden chair on a carpeted step, with seat, back, crown and two arms drawn in one frame
 * just above the step. Seat and arms use the room's directions, with the front towards positive x.
 * The back is different: it is drawn as a flat outline in x and y, then turned to face the front
 * and leaned back. The crown is drawn inside that same frame, so it leans with the back and stays
 * attached to its top edge.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const GOLD = material('#f5b82e', { gloss: 0.95 });
const VELVET = material('#b3203c');
const JEWEL = material('#2fc4d8', { gloss: 1 });

/** A golden throne on a step, with a crown on its back. */
export default function throne(model: Model): void {
  inRoom(model, () => {
    model.cushion([0.84, 0.08, 0.84], material('#efe6d6', { gloss: 0.3 }), {}, 0.02);
    model.box([0.86, 0.012, 0.42], VELVET, { y: 0.08 });
    // This strip hangs down the front of the step. It overlaps the end of the carpet above, so the
    // two look like one piece folded over the edge.
    model.box([0.012, 0.085, 0.42], VELVET, { x: 0.425 });
    model.at({ x: -0.06, y: 0.09 }, () => {
      drawSeat(model);
      drawBack(model);
      for (const side of [-1, 1]) drawArm(model, side * 0.3);
    });
  });
}

function drawSeat(model: Model): void {
  model.cushion([0.56, 0.12, 0.62], GOLD, { y: 0.24 }, 0.025);
  for (const x of [-0.22, 0.24])
    for (const z of [-0.26, 0.26]) {
      // The legs start inside the seat, whose underside is at 0.24, and slant forwards by 0.02 on
      // the way down. The feet are shifted to match.
      model.bar([x, 0.26, z], [x + 0.02, 0.08, z], [0.04, 0.025], GOLD, 10);
      model.ball(0.045, GOLD, { x: x + 0.025, y: 0.035, z, scale: [1.3, 0.9, 1] }, 2);
    }
  model.cushion([0.5, 0.13, 0.5], VELVET, { x: 0.03, y: 0.34 }, 0.06);
  for (const z of [-0.24, 0.24]) model.ball(0.03, GOLD, { x: 0.27, y: 0.39, z }, 1);
}

function drawBack(model: Model): void {
  const frame: FlatPoint[] = [
    [-0.3, 0.3],
    [0.3, 0.3],
    [0.33, 0.95],
    [0.27, 1.13],
    [0.12, 1.2],
    [-0.12, 1.2],
    [-0.27, 1.13],
    [-0.33, 0.95],
  ];
  model.at({ x: -0.25, turn: Math.PI / 2, tilt: -0.09 }, () => {
    model.slab(frame, 0.08, GOLD, {}, 0.02);
    // The velvet is the frame shrunk towards height 0.72, which leaves a gold border all round.
    // The bottom moves from 0.3 to 0.367 and the top from 1.2 to 1.123.
    const inner = frame.map(([x, y]): FlatPoint => [x * 0.8, 0.72 + (y - 0.72) * 0.84]);
    model.slab(inner, 0.06, VELVET, { z: 0.03 }, 0.015);
    for (let row = 0; row < 4; row++)
      for (let button = 0; button < (row % 2 ? 2 : 3); button++) {
        // Rows of three and two buttons alternate, each centred on 0: -0.15, 0 and 0.15, then
        // -0.075 and 0.075. That gives the diamond pattern of padded velvet.
        const x = (button - (row % 2 ? 0.5 : 1)) * 0.15;
        model.ball(0.014, GOLD, { x, y: 0.58 + row * 0.13, z: 0.062 }, 1);
      }
    for (const side of [-1, 1]) {
      model.ball(0.055, GOLD, { x: side * 0.32, y: 1.08 }, 2);
      model.bar([side * 0.32, 1.1, 0], [side * 0.32, 1.22, 0], [0.03, 0.004], GOLD, 10);
    }
    drawCrown(model);
  });
}

function drawCrown(model: Model): void {
  // The base lies at 1.18, a little below the frame's top edge at 1.2, so no gap opens between
  // them.
  const crown: FlatPoint[] = [
    [-0.15, 1.18],
    [0.15, 1.18],
    [0.21, 1.42],
    [0.1, 1.31],
    [0, 1.48],
    [-0.1, 1.31],
    [-0.21, 1.42],
  ];
  model.slab(crown, 0.09, shaded(GOLD, 1.15), {}, 0.015);
  for (const [x, y] of [
    [0.21, 1.43],
    [0, 1.49],
    [-0.21, 1.43],
  ] as const)
    model.ball(0.03, JEWEL, { x, y }, 2);
  model.ball(0.04, material('#e8263c', { gloss: 1 }), { y: 1.26, z: 0.04, scale: [1, 1.2, 0.6] }, 2);
}

function drawArm(model: Model, z: number): void {
  model.bar([0.2, 0.36, z], [0.2, 0.55, z], 0.03, GOLD, 10);
  model.cushion([0.5, 0.06, 0.09], GOLD, { x: -0.01, y: 0.55, z }, 0.025);
  // The pad sinks 0.015 into the armrest, whose top is at 0.55 + 0.06 = 0.61.
  model.cushion([0.32, 0.04, 0.07], VELVET, { x: -0.02, y: 0.595, z }, 0.02);
  // A lion's head under each hand.
  model.ball(0.065, shaded(GOLD, 0.9), { x: 0.25, y: 0.59, z }, 2);
  model.ball(0.035, GOLD, { x: 0.305, y: 0.575, z }, 2);
  for (const side of [-1, 1]) model.ball(0.02, GOLD, { x: 0.24, y: 0.65, z: z + side * 0.04 }, 1);
}
