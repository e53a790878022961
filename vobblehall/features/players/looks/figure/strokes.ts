import { line, type Point, type Surface } from '../../../../map/shapes/paint.ts';

type Fill = string | CanvasGradient;

/** A part of a circle that is as wide as `across` and as high as `down`, in radians from the right, downwards. */
export function oval(
  surface: Surface,
  fill: Fill,
  [x, y]: Point,
  [across, down]: Point,
  from = 0,
  to = 2 * Math.PI,
  turn = 0,
) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.ellipse(x, y, across, down, turn, from, to);
  surface.fill();
}

/** Its corner is the upper left one. */
export function rounded(surface: Surface, fill: Fill, [x, y]: Point, [width, height]: Point, radius: number) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.roundRect(x, y, width, height, radius);
  surface.fill();
}

/** A line with round ends. */
export function limb(surface: Surface, colour: string, width: number, ...points: Point[]) {
  surface.lineCap = 'round';
  line(surface, colour, width, ...points);
  surface.lineCap = 'butt';
}
