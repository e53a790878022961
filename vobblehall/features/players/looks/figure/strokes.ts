import { line, type Point, type Surface } from '../../../../map/shapes/paint.ts';

type Fill = string | CanvasGradient;

/** Fills an ellipse, or the part between two angles, which count clockwise from the right. */
export function oval(
  surface: Surface,
  fill: Fill,
  [x, y]: Point,
  [across, down]: Point,
  from = 0,
  to = 2 * Math.PI,
) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.ellipse(x, y, across, down, 0, from, to);
  surface.fill();
}

/** (x, y) is the upper left corner. */
export function fillRoundedRect(
  surface: Surface,
  fill: Fill,
  [x, y]: Point,
  [width, height]: Point,
  radius: number,
) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.roundRect(x, y, width, height, radius);
  surface.fill();
}

/** Fills a shape of quadratic curves. */
export function blob(surface: Surface, fill: Fill, [x, y]: Point, ...curves: [bend: Point, end: Point][]) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.moveTo(x, y);
  for (const [bend, end] of curves) surface.quadraticCurveTo(...bend, ...end);
  surface.fill();
}

/** Draws a line with round ends. */
export function limb(surface: Surface, colour: string, width: number, ...points: Point[]) {
  surface.lineCap = 'round';
  surface.lineJoin = 'round';
  line(surface, colour, width, ...points);
}

/** Returns a gradient from left to right, or from top to bottom with `isDown`. */
export function fade(
  surface: Surface,
  [from, to]: Point,
  colours: readonly string[],
  isDown = false,
): CanvasGradient {
  const gradient = isDown
    ? surface.createLinearGradient(0, from, 0, to)
    : surface.createLinearGradient(from, 0, to, 0);
  for (const [index, colour] of colours.entries())
    gradient.addColorStop(index / (colours.length - 1), colour);
  return gradient;
}
