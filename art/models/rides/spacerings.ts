/*
 * Draws nested rings around a planet for the moment given by the view. One angle drives both
 * moving rings: the middle ring turns about the upright axis, and the inner ring, with its seats,
 * tilts inside the middle ring's frame and so inherits that turn. The outer ring, stand and planet
 * lie outside the moving frames and keep still.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rider,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const AQUA_LIGHT = '#2ff5e6';
const OUTER = litPaint('#2bb7c4', 1.5);
const MIDDLE = litPaint('#ff9a3a', 1.4);
const INNER = litPaint('#f2ede0', 1.1);
const PLANET = litPaint('#3f63c8', 0.9);
const AXLE = 17;

/** Three rings that rotate inside each other around a planet. They look the same after half a turn. */
export default function spaceRings(model: Model, view: View): void {
  // Progress 1 gives half a turn on both axes, which together equal half a roll of the inner ring.
  // That moves each seat two places on, to one with the same kind of rider, so the loop closes.
  // Driving the two axes at different speeds would break this.
  const half = progressOf(view) * Math.PI;
  rideGround(model, [30.6, 30.6], material('#aebccb', { pattern: 'slab', size: 2 }), 15);
  roundRailing(model, 14, WHITE);
  ticketBooth(model, '#2bb7c4', { x: 12.2, z: 12.2, scale: 0.95 });
  towardsTheViewer(model, 0, () => {
    drawStand(model);
    model.at({ y: AXLE }, () => {
      drawRing(model, 13, 0.85, OUTER, { scale: [1, 1.1, 1] });
      // `ringOf` gives a flat ring, so its z is used as height. The factor 1.1 repeats the outer
      // ring's stretch, and z 0.95 puts the bulbs just in front of its 0.85 thickness.
      const bulbs = ringOf(32, 13, 0).map(([x, , y]): Point => [x, y * 1.1, 0.95]);
      runningLights(model, bulbs, AQUA_LIGHT, view, 0.5);
      model.at({ turn: half + 0.4 }, () => {
        drawRing(model, 11, 0.7, MIDDLE);
        model.at({ tilt: half }, () => {
          drawRing(model, 8.7, 0.65, INNER);
          drawSeats(model);
        });
      });
      drawPlanet(model);
    });
  });
  floodlights(model, 10.5, '#6ff5f0');
}

function drawRing(
  model: Model,
  radius: number,
  thick: number,
  paint: typeof OUTER,
  place: Placement = {},
): void {
  model.at(place, () => {
    model.ring(radius, thick, paint);
    for (const side of [-1, 1]) {
      model.ball(thick * 1.7, GILT, { y: side * radius });
      model.ball(thick * 1.7, GILT, { x: side * radius });
    }
  });
}

function drawSeats(model: Model): void {
  for (const quarter of [0, 1, 2, 3])
    model.at({ roll: (quarter * Math.PI) / 2 + Math.PI / 4 }, () => {
      model.cushion([3, 1, 2.6], MIDDLE, { y: -8.6 }, 0.4);
      rider(model, quarter % 2 ? 3 : 0, { y: -7.7, turn: -Math.PI / 2 }, true);
    });
}

function drawPlanet(model: Model): void {
  model.ball(3.4, PLANET, {}, 3);
  // Each radius is close to the ball's own at that height, for example √(3.4² − 1.5²) ≈ 3.05 at
  // 1.5. The extra 0.06 lifts the stripe out of the surface.
  for (const [y, radius] of [
    [1.5, 3.06],
    [-0.4, 3.4],
    [-1.9, 2.84],
  ] as const)
    model.cylinder(radius + 0.06, 0.6, litPaint('#8fb6ff', 1.1), { y }, 24);
}

function drawStand(model: Model): void {
  model.cylinder([7, 6], 1.4, STEEL, { y: 0.4 }, 24);
  for (const side of [-1, 1]) {
    model.bar([side * 14.4, 1, 0], [side * 13.2, AXLE, 0], [1.3, 0.8], WHITE, 10);
    model.bar([side * 14.4, 1, 0], [side * 4, 1.4, 0], 0.8, WHITE, 10);
    model.ball(1.6, GILT, { x: side * 13.4, y: AXLE });
  }
}
