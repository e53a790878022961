/*
 * Draws coaster vehicles for one slope at a time. Both kinds pass their drawing to onSlope, which
 * tilts and scales it about the origin, the point of the track: racingCar builds upwards from
 * there and hangingSeats downwards. Their lights are added afterwards, outside the tilt.
 */
import { SLOPES } from '../../../records/coaster-runs.ts';
import type { View } from '../../catalogue.ts';
import { GILT, litPaint, rider } from '../../kit/funfair.ts';
import { BLACK, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** Draws on the slope that the view's part selects. */
export function onSlope(model: Model, { part }: View, draw: () => void): void {
  model.lot = 0;
  // A part that is missing or not a known index finds no slope, and the car is drawn level.
  model.at({ roll: SLOPES[Number(part)] ?? 0, scale: 1.15 }, draw);
}

/** A car with two rows of cheering people and a rounded nose. It faces +x. */
export function racingCar(model: Model, view: View, color: string, first: number): void {
  const paint = litPaint(color, 0.8);
  onSlope(model, view, () => {
    model.cushion([6.2, 0.7, 2.9], DARK, { y: 0.1 }, 0.2);
    model.cushion([6.4, 1.5, 3.3], paint, { y: 0.5 }, 0.6);
    model.cushion([1.5, 1.1, 2.8], shaded(paint, 1.15), { x: 2.6, y: 1.3 }, 0.5);
    model.cushion([5, 0.6, 2.3], BLACK, { x: -0.4, y: 1.7 }, 0.2);
    for (const x of [-3, -0.1]) model.cushion([0.5, 1.7, 2.8], shaded(paint, 0.8), { x, y: 1.5 }, 0.2);
    for (const z of [-1.68, 1.68]) model.box([5.6, 0.26, 0.12], GILT, { y: 1.3, z });
    // Gives the four riders different numbers: with first at 1 they are 0, 2, 3 and 5. The lowest
    // is first - 1, so first should be at least 1.
    for (const [row, x] of [-1.8, 1].entries())
      for (const side of [-1, 1])
        rider(model, first + row * 3 + side, { x, y: 1.7, z: side * 0.76, scale: 0.86 }, true);
    for (const z of [-0.9, 0.9])
      model.ball(0.28, material('#fff6dc', { glow: '#fff0c4', strength: 3.2 }), { x: 3.3, y: 1.3, z }, 1);
  });
  model.light(6, { x: 1, y: 4 }, '#ffe2a4', 1);
}

/** Two seats that hang from the track. */
export function hangingSeats(model: Model, view: View, color: string): void {
  const paint = litPaint(color, 0.9);
  onSlope(model, view, () => {
    model.cushion([3, 0.7, 2.6], STEEL, { y: -0.5 }, 0.2);
    model.bar([0, -0.4, 0], [0, -2.4, 0], 0.3, STEEL, 8);
    for (const side of [-1, 1]) {
      // The seats hang from a height of -2.2 down to -5.4, and the riders' legs reach to -7, so
      // the track needs that much room below it.
      model.cushion([1.2, 3.2, 1.7], paint, { x: -0.8, y: -5.4, z: side * 1.05 }, 0.3);
      model.cushion([2, 0.6, 1.6], shaded(paint, 0.8), { x: 0, y: -5.5, z: side * 1.05 }, 0.2);
      rider(model, side + 4, { x: 0, y: -5, z: side * 1.05, scale: 0.86 }, true);
      for (const leg of [-0.35, 0.35])
        model.bar([0.9, -4.9, side * 1.05 + leg], [1.3, -7, side * 1.05 + leg], 0.26, DARK, 6);
    }
  });
  model.light(6, { x: 1, y: -3 }, '#ffe2a4', 1);
}
