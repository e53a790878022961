/*
 * Draws a swinging ship for the moment given by the view. Progress becomes a roll angle, and the
 * gilt arms and the ship are drawn in one frame that rolls about the axle, so they move as one
 * piece while sea, stand and booth stay still. The same frame function draws both wooden supports,
 * and passing it a view adds bulbs and a skull to the front one. Heights on the ship come from
 * HULL through `railHeight`, so benches and lights follow a change to the hull.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rider,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { drawHull, type Hull, railHeight } from '../../kit/hull.ts';
import { BLACK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const AMBER_LIGHT = '#ff9a2a';
const BEAM = litPaint('#7c4a26', 0.5);
const HULL: Hull = {
  length: 30,
  beam: 8.4,
  side: 5,
  bow: 3,
  stern: 0.72,
  rail: 1.5,
  deck: material('#c98d54', { pattern: 'plank', size: 0.7 }),
  bands: [
    { top: 0.4, paint: litPaint('#6d3a1d', 0.4) },
    { top: 0.52, paint: GILT },
    { top: 0.86, paint: litPaint('#b53a24', 1.2) },
    { top: 1, paint: GILT },
  ],
};
const [AXLE, ARMS, REACH] = [29, 20, 0.75];

/** A galleon that swings between two wooden frames. */
export default function pirateShip(model: Model, view: View): void {
  // A sine gives 0 at progress 0, the full 0.75 radians (about 43 degrees) at 0.25, and 0 again at
  // 1, so the swing closes without a jump.
  const swing = REACH * Math.sin(2 * Math.PI * progressOf(view));
  model.lot = 20;
  rideGround(model, [46.6, 30.6], material('#d9c08c', { pattern: 'plank', size: 1.6 }), 4);
  floodlights(model, 13, '#ffb060', 8);
  drawSea(model);
  drawFrame(model, -6.4);
  model.at({ y: AXLE, roll: swing }, () => {
    // The arms end at 3.4 - 20 = -16.6 and the ship's origin lies at -21.6, so they meet the hull
    // 5 above its origin, which equals HULL.side.
    for (const z of [-4.4, 4.4])
      for (const x of [-5, 5]) model.bar([0, 0, z], [x, 3.4 - ARMS, z * 0.86], 0.42, GILT);
    model.at({ y: -ARMS - 1.6 }, () => drawShip(model, view));
  });
  model.bar([0, AXLE, -7.4], [0, AXLE, 7.4], 0.9, GILT, 12);
  drawFrame(model, 6.4, view);
  ticketBooth(model, '#8a4a24', { x: 19.6, z: 11.6 });
  for (const x of [-13, 0, 13]) model.light(15, { x, y: 9, z: 9 }, '#ffa04a', 1.2);
  model.light(17, { x: 5, y: 22, z: 11 }, '#ffa04a', 1);
}

function drawShip(model: Model, view: View): void {
  drawHull(model, HULL);
  // Turns an x along the ship into a share from 0 to 1 of the hull's length, then goes down from
  // the rail to the deck. For x = -8.4 the share is 0.22.
  const deck = (x: number) => railHeight(HULL, x / HULL.length + 0.5) - HULL.rail;
  for (const [row, x] of [-8.4, -5.2, -2, 1.2, 4.4, 7.6].entries()) {
    model.box([0.4, 2, 5.4], WOOD, { x: x - 1, y: deck(x) });
    // Numbers the riders 0 to 11, two per row: row 2 gets 4 and 5.
    for (const side of [-1, 1])
      rider(model, row * 2 + (side + 1) / 2, { x, y: deck(x) + 0.3, z: side * 1.45 }, true);
  }
  // Takes the third hull band's paint, so reordering the bands also recolours this cabin.
  model.box([3.4, 3, 6], HULL.bands[2]?.paint ?? WOOD, { x: -11.8, y: 3.8 });
  model.box([3.9, 0.5, 6.6], GILT, { x: -11.8, y: 6.8 });
  for (const z of [-1.7, 0, 1.7])
    model.box([0.2, 1.5, 1], material('#ffdf9a', { glow: '#ffb347', strength: 2.4 }), {
      x: -13.5,
      y: 4.6,
      z,
    });
  model.bar([11.4, 6.4, 0], [17.6, 9.6, 0], [0.5, 0.2], WOOD);
  model.ball(1, GILT, { x: 13, y: 6.2, scale: [1.3, 1.1, 0.9] });
  const rail = Array.from({ length: 16 }, (_, bulb): Point => {
    const part = 0.1 + (bulb / 15) * 0.78;
    // Follows the hull's plan: a quarter sine widens it from 0.72 to 1 at share 0.42, then a power
    // curve narrows it towards the bow. Both halves give 1 at 0.42, so the row of bulbs has no
    // kink.
    const width =
      part < 0.42 ? 0.72 + 0.28 * Math.sin((part / 0.42) * 1.57) : 1 - ((part - 0.42) / 0.58) ** 2.3;
    return [(part - 0.5) * HULL.length, railHeight(HULL, part) * 0.72, width * 3.65 + 0.2];
  });
  runningLights(model, rail, AMBER_LIGHT, view, 0.42);
}

function drawFrame(model: Model, z: number, view?: View): void {
  for (const side of [-1, 1]) {
    const foot: Point = [side * 15, 0.4, z * 1.35];
    model.bar(foot, [0, AXLE, z], [1.1, 0.85], BEAM, 8);
    model.cylinder([1.9, 1.5], 1.2, WHITE, { x: foot[0], y: 0.3, z: foot[2] }, 10);
    if (!view) continue;
    // Repeats the beam's line from foot to axle, moved 1.1 forward so the bulbs sit in front of
    // the wood. A change to the foot or to the factor 1.35 must be made here too.
    const bulbs = Array.from({ length: 12 }, (_, bulb): Point => {
      const part = 0.1 + bulb * 0.075;
      return [foot[0] * (1 - part), AXLE * part, z * (1.35 - 0.35 * part) + 1.1];
    });
    runningLights(model, bulbs, AMBER_LIGHT, view, 0.45);
  }
  if (!view) return;
  model.at({ y: AXLE - 0.6, z: z + 1.6 }, () => drawSkull(model));
}

function drawSkull(model: Model): void {
  const bone = material('#fff6e2', { glow: '#ffd9a0', strength: 0.9 });
  for (const side of [-1, 1]) {
    model.bar([side * -3.6, -1.8, -0.4], [side * 3.6, 2.6, -0.4], 0.42, bone);
    // Puts a knob on each end of the bone just drawn: `end * side` picks the upper end at 2.6 or
    // the lower one at -1.8.
    for (const end of [-1, 1])
      model.ball(0.75, bone, { x: end * 3.7, y: end * side * 2.2 + 0.4, z: -0.4 }, 1);
  }
  model.ball(2.2, bone, { y: 1 });
  model.cushion([2.2, 1.6, 1.8], bone, { y: -1.9, z: 0.5 }, 0.4);
  for (const side of [-1, 1]) model.ball(0.66, BLACK, { x: side * 0.85, y: 0.8, z: 1.9 }, 1);
  model.ball(0.3, BLACK, { y: -0.2, z: 2.1 }, 1);
}

function drawSea(model: Model): void {
  const [near, far] = [litPaint('#3fb0dc', 0.5), litPaint('#2678b4', 0.5)];
  model.box([27, 0.3, 9], material('#2f92c4', { pattern: 'water', gloss: 0.5 }), { y: 0.35 });
  // The discs stand upright with their centres near the water, so the upper halves look like
  // waves. They are 3.5 wide but 2.95 apart, which makes them overlap.
  for (const [z, paint] of [
    [-3.6, far],
    [4.2, near],
  ] as const)
    for (let wave = 0; wave < 9; wave++)
      model.cylinder(1.75, 0.5, paint, { x: (wave - 4) * 2.95, y: 0.5, z, tilt: Math.PI / 2 }, 18);
}
