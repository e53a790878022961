import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import type { Box } from './rooms.ts';

/** Screen pixels per world pixel. */
export function scaleOf(surface: Surface) {
  return Math.abs(surface.getTransform().d);
}

/** Fills a part of a face. The outline closes the gaps to neighbouring parts. */
export function patch(surface: Surface, colour: string, ...corners: Point[]) {
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.fillStyle = surface.strokeStyle = colour;
  surface.lineWidth = 1 / scaleOf(surface);
  surface.lineJoin = 'round';
  surface.fill();
  surface.stroke();
}

/** Draws a block on the grid between two heights: its two visible sides and its top. */
export function block(
  surface: Surface,
  colour: Rgb,
  [left, far, right, near]: Box,
  [low, high]: readonly [number, number],
) {
  const side = (light: number, [u, v]: Point, [toU, toV]: Point) =>
    patch(
      surface,
      lamplit(colour, light),
      at(u, v, low),
      at(toU, toV, low),
      at(toU, toV, high),
      at(u, v, high),
    );
  side(1, [left, near], [right, near]);
  side(0.78, [right, near], [right, far]);
  patch(
    surface,
    lamplit(colour, 1.1),
    at(left, far, high),
    at(right, far, high),
    at(right, near, high),
    at(left, near, high),
  );
}
