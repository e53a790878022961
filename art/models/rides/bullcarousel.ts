/*
 * Builds a carousel whose moving parts are worked out afresh from the given view: the ring's turn,
 * the leap of the bulls and the running lights. Nothing is kept between calls. The platform,
 * column and poles are drawn first, then the bulls, and the dome goes on top with a larger bull.
 * COUNT, EAVES and RADIUS hold the fixed sizes that these parts share.
 */
import type { View } from '../../catalogue.ts';
import { bull } from '../../kit/bull.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rotationOf,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const GOLD_LIGHT = '#ffae1e';
const DOME = material('#f0b42c', { gloss: 0.8, glow: '#ffa21e', strength: 1.3 });
const RIB = material('#fff0c0', { gloss: 0.5, glow: '#ffcf70', strength: 1.7 });
const VELVET = litPaint('#8e1f38', 0.9);
const HIDES = [
  material('#f3bd3c', { gloss: 0.9, glow: '#ffb030', strength: 0.42 }),
  material('#e9e4da', { gloss: 0.8 }),
];
const [COUNT, EAVES, RADIUS] = [12, 16.5, 16.8];

/** Golden and silver bulls below a dome, with a large one on top. */
export default function bullCarousel(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [46.8, 46.8], material('#d8c2a0', { pattern: 'slab', size: 2.2 }), 22);
  floodlights(model, 19.5, '#ffb84a', 10);
  roundRailing(model, 21.6, GILT, 0.12);
  for (const [x, z] of [
    [20, 13],
    [13, 20],
  ] as const)
    ticketBooth(model, '#8e1f38', { x, z, scale: 1.05 });
  model.cylinder([RADIUS + 1.4, RADIUS + 0.8], 0.8, CREAM, { y: 0.4 }, 48);
  model.cylinder(RADIUS, 0.8, VELVET, { y: 1 }, 48);
  model.cylinder([6, 5.4], EAVES, DOME, { y: 1.6 }, 12);
  // The ring is shifted by 15 degrees, half the step between twelve panels, and atan2 turns each
  // panel to face away from the centre.
  for (const [index, [x, , z]] of ringOf(12, 5.9, 0, { turn: Math.PI / 12 }).entries())
    model.box([1.9, 9, 0.4], cycle([VELVET, RIB], index), { x, y: 4, z, turn: Math.atan2(x, z) });
  for (const [index, [x, , z]] of ringOf(COUNT, 13, 0, { turn }).entries()) {
    // Adding half a wave per index makes neighbours move in opposite ways: at progress 0.25 bull 0
    // is at 3.1 and bull 1 at 1.7. COUNT must stay even, or the last and the first bull would leap
    // together.
    const leap = Math.sin(2 * Math.PI * progressOf(view) + index * Math.PI);
    const heading = turn + (index / COUNT) * 2 * Math.PI;
    model.cylinder(0.22, EAVES - 1, RIB, { x, y: 1.6, z }, 6);
    bull(model, cycle(HIDES, index), {
      x,
      y: 2.4 + 0.7 * leap,
      z,
      turn: heading,
      roll: 0.1 * leap,
      scale: 1.35,
    });
  }
  drawDome(model, view);
  for (const [x, , z] of ringOf(6, 15, 0)) model.light(15, { x, y: 9, z }, '#ffb040', 1.2);
  model.light(15, { x: 7, y: 38, z: 7 }, '#ffc860', 1.1);
}

function drawDome(model: Model, view: View): void {
  // Pairs of radius and height, from the eaves up. The dome and its ribs both read them, so they
  // change shape together.
  const curve: FlatPoint[] = [
    [RADIUS + 0.2, 0],
    [RADIUS - 1.2, 2],
    [RADIUS - 4.4, 4.4],
    [8.6, 6.2],
    [5, 7.8],
    [3.4, 9.8],
  ];
  model.at({ y: EAVES + 1 }, () => {
    model.cylinder(RADIUS + 0.7, 1.8, VELVET, { y: -1.2 }, 48);
    for (const y of [-1.3, 0.5]) model.ring(RADIUS + 0.8, 0.34, RIB, { y, tilt: Math.PI / 2 });
    // The height of -0.4 lies midway between the two rings at -1.3 and 0.5.
    runningLights(model, ringOf(40, RADIUS + 1.1, -0.4), GOLD_LIGHT, view, 0.52);
    model.revolve(curve, DOME, {}, 48);
    for (let rib = 0; rib < 16; rib++)
      model.at({ turn: (rib / 16) * 2 * Math.PI }, () => {
        // Since the first point is sliced off, index refers to the previous point in the full
        // curve, so each bar joins two neighbours. The extra 0.1 lifts it off the shell.
        for (const [index, [out, y]] of curve.slice(1).entries()) {
          const [from, below] = curve[index] as FlatPoint;
          model.bar([0, below + 0.1, from], [0, y + 0.1, out], 0.28, RIB, 6);
        }
      });
    // Covers the opening of radius 3.4 that the curve leaves, and ends at 11.2, where the large
    // bull stands.
    model.cylinder([4.2, 3.6], 1.8, VELVET, { y: 9.4 }, 16);
    runningLights(model, ringOf(12, 4.2, 10.9), GOLD_LIGHT, view, 0.5);
    bull(model, shaded(DOME, 1.1), { y: 11.2, turn: Math.PI / 4, scale: 2.3 });
  });
}
