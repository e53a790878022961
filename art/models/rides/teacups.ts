/*
 * Builds one picture of the cup ride for a given view. The view is turned into a share and an
 * angle, and the plate and the cups take the same angle, so the cups travel with the floor under
 * them. The platform, the railing and the pot get no angle and stand still. The drawing helpers
 * work in local frames set with `model.at`, so most of their numbers count from the middle of a
 * cup or of the pot.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rider,
  rotationOf,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const MINT_LIGHT = '#4dffb0';
const CHINA = material('#fbf7ee', { gloss: 0.7, glow: '#9fffd8', strength: 0.7 });
const CUPS = [litPaint('#ff7f9f', 0.9), litPaint('#ffcf45', 0.9)];
const MINT = litPaint('#4fc79c', 0.6);
const COUNT = 6;

/** Cups that spin on a saucer around a huge teapot. */
export default function teacups(model: Model, view: View): void {
  const share = progressOf(view);
  const turn = rotationOf(view, COUNT);
  rideGround(model, [30.6, 30.6], material('#e6d3b6', { pattern: 'slab', size: 2 }), 12);
  roundRailing(model, 14.4, WHITE);
  ticketBooth(model, '#3fb58c', { x: 12.5, z: 12.5, scale: 0.95 });
  model.cylinder([12.4, 13.2], 1, CHINA, { y: 0.4 }, 40);
  runningLights(model, ringOf(32, 13.3, 1.2), MINT_LIGHT, view, 0.4);
  model.at({ y: 1.4, turn }, () => drawPlate(model));
  // Each cup starts a sixth of a turn after the one before it. Its own spin takes off one whole
  // turn while `share` goes from 0 to 1, so it ends at the angle where it began.
  for (const [cup, [x, , z]] of ringOf(COUNT, 8.9, 1.6, { turn }).entries())
    drawCup(model, cup, { x, y: 1.6, z, turn: turn + (cup / COUNT) * 2 * Math.PI - share * 2 * Math.PI });
  drawPot(model, view);
  floodlights(model, 10.5, '#7dffc8');
}

function drawPlate(model: Model): void {
  const edge = ringOf(12, 12.3, 0.06);
  for (const [wedge, from] of edge.entries()) {
    // The index wraps, so wedge 11 closes the circle with point 0. The count has to stay even, or
    // two wedges of the same colour would meet there.
    const to = cycle(edge, wedge + 1);
    model.triangles([...from, ...to, 0, 0.06, 0], wedge % 2 ? MINT : material('#f3ead6'));
  }
}

function drawCup(model: Model, index: number, place: Placement): void {
  const paint = cycle(CUPS, index);
  // Pairs of radius and height: up the outside, over the rim at 3.4 and down to an inner floor at
  // about 1.5, where the riders are placed.
  const bowl: FlatPoint[] = [
    [1.6, 0.2],
    [2.5, 0.8],
    [3.1, 2.1],
    [3.3, 3.4],
    [3, 3.4],
    [2.7, 1.6],
    [0.01, 1.5],
  ];
  model.at(place, () => {
    model.cylinder([2.6, 3.7], 0.35, WHITE, {}, 24);
    model.revolve(bowl, paint, {}, 24);
    model.ring(3.15, 0.22, GILT, { y: 3.4, tilt: Math.PI / 2 });
    const handle: Point[] = [
      [0, 2.9, 3.1],
      [0, 3, 4.5],
      [0, 1.7, 4.5],
      [0, 1.2, 2.8],
    ];
    tube(model, handle, 0.32, paint);
    model.cylinder(0.8, 0.3, GILT, { y: 3 }, 12);
    model.cylinder(0.2, 2, GILT, { y: 1.4 }, 6);
    // The angles are about a third of a circle apart. `Math.PI - angle` makes a rider face the
    // middle: one at angle 0 would sit at +x and be turned half round.
    for (const [seat, angle] of [0.6, 2.7, 4.8].entries())
      rider(model, seat + 2, {
        x: 1.9 * Math.cos(angle),
        y: 1.5,
        z: 1.9 * Math.sin(angle),
        turn: Math.PI - angle,
      });
  });
}

function drawPot(model: Model, view: View): void {
  const belly: FlatPoint[] = [
    [2, 0],
    [3.6, 1],
    [4.5, 3.4],
    [4.1, 6],
    [2.6, 7.8],
    [2.2, 8.2],
  ];
  // The lid starts at height 8 with radius 2.8, lower and wider than the belly's end at 8.2 and
  // 2.2, so it covers the joint.
  const lid: FlatPoint[] = [
    [2.8, 8],
    [2.5, 8.9],
    [1.1, 9.9],
    [0.01, 10.1],
  ];
  const spout: Point[] = [
    [3.6, 3, -3.6],
    [5, 4, -5],
    [5.2, 6.4, -5.2],
    [6.4, 7.8, -6.4],
  ];
  const handle: Point[] = [
    [-2.6, 6.6, 2.6],
    [-5, 7, 5],
    [-5.2, 3.6, 5.2],
    [-3, 2.4, 3],
  ];
  model.at({ y: 1.6, scale: 1.12 }, () => {
    model.cylinder([2.6, 2], 1, GILT, { y: -0.2 }, 20);
    model.revolve(belly, CHINA);
    model.revolve(lid, MINT);
    model.ball(0.8, GILT, { y: 10.6 });
    tube(model, spout, 0.75, CHINA);
    tube(model, handle, 0.5, GILT);
    runningLights(model, ringOf(12, 2.75, 8.1), MINT_LIGHT, view, 0.34);
    // The balls sit at 4.55, about the belly's widest radius of 4.5, so half of each sticks out.
    // The factor 1.14 moves the gilt centre to about 5.19, where it shows on the front of the
    // ball.
    for (const [x, , z] of ringOf(8, 4.55, 0)) {
      model.ball(0.75, cycle(CUPS, 0), { x, y: 3.6, z }, 1);
      model.ball(0.3, GILT, { x: x * 1.14, y: 3.6, z: z * 1.14 }, 1);
    }
  });
  model.light(12, { x: 5, y: 13, z: 5 }, '#a8ffe0', 0.6);
}
