import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { drawTorso } from './body.ts';
import type { Look } from './look.ts';
import { CLOTH } from './player.ts';

/** Players' tops. The origin is between the hips, and +x is the front. */

/** Depth of the body, relative to its width. */
const DEPTH = 0.64;
const WHITE = material('#f4f1ea');

export function drawShirt(model: Model, look: Look): void {
  drawTorso(model, look);
  drawNeckline(model, look.shoulders * 0.44);
}

export function drawSuit(model: Model, look: Look): void {
  const { waist, hips } = look;
  drawTorso(model, look);
  const jacket: FlatPoint[] = [
    [hips * 1.2, -0.13],
    [hips * 1.16, -0.02],
    [waist * 1.06, 0.15],
    [waist * 1.02, 0.24],
  ];
  model.revolve(jacket, CLOTH, { scale: [0.74, 1, 1] });
  const front = { x: 0.116, turn: Math.PI / 2 };
  const opening: FlatPoint[] = [
    [0, 0.1],
    [0.1, 0.45],
    [-0.1, 0.45],
  ];
  model.mark('shirt');
  model.slab(opening, 0.05, CLOTH, front);
  model.mark('tie');
  model.box([0.046, 0.27, 0.07], CLOTH, { ...front, y: 0.155 });
  model.mark('top');
  for (const side of [-1, 1])
    model.bar([0.142, 0.09, 0], [0.122, 0.46, side * 0.115], [0.015, 0.026], shaded(CLOTH, 0.74));
}

export function drawHoodie(model: Model, look: Look): void {
  drawTorso(model, { ...look, waist: look.waist * 1.14, hips: look.hips * 1.06 });
  const depth = look.waist * 1.14 * DEPTH;
  model.cushion([0.05, 0.13, 0.21], shaded(CLOTH, 0.8), { x: depth - 0.01, y: 0.06 }, 0.024);
  model.ring(0.1, 0.046, shaded(CLOTH, 0.88), { x: -0.025, y: 0.5, tilt: Math.PI / 2, roll: 0.25 });
  model.ball(0.105, shaded(CLOTH, 0.92), { x: -0.115, y: 0.45, scale: [0.7, 0.9, 1.1] });
  model.mark('');
  for (const side of [-1, 1]) model.bar([0.115, 0.46, side * 0.04], [0.14, 0.3, side * 0.05], 0.011, WHITE);
}

export function drawTankTop(model: Model, look: Look): void {
  const { shoulders } = look;
  drawTorso(model, look);
  model.mark('skin');
  const chest: FlatPoint[] = [
    [shoulders * 0.96, 0.35],
    [shoulders * 0.94, 0.42],
    [shoulders * 0.64, 0.495],
    [0.05, 0.525],
  ];
  model.revolve(chest, CLOTH, { scale: [DEPTH * 1.05, 1, 1] });
  model.mark('top');
  for (const side of [-1, 1]) {
    const strap: Point[] = [
      [0.126, 0.33, side * 0.08],
      [0.112, 0.42, side * 0.085],
      [0.05, 0.487, side * 0.09],
      [-0.05, 0.487, side * 0.09],
      [-0.112, 0.42, side * 0.085],
      [-0.126, 0.33, side * 0.08],
    ];
    chainOf(strap, (from, to) => model.bar(from, to, 0.021, CLOTH));
  }
}

/** The skin above a collar. */
function drawNeckline(model: Model, width: number): void {
  model.mark('skin');
  model.ball(width, CLOTH, { x: 0.035, y: 0.47, scale: [0.9, 0.62, 1] });
  model.mark('top');
}

/** Draws between each pair of neighbouring points. */
export function chainOf(points: readonly Point[], draw: (from: Point, to: Point) => void): void {
  for (const [index, to] of points.entries()) {
    const from = points[index - 1];
    if (from) draw(from, to);
  }
}
