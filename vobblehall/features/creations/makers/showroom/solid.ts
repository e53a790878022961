/** Shapes that look solid: lit from the top left, with shade at the bottom right and on everything behind them. */
import type { Point, Surface } from '../../../../map/shapes/paint.ts';

export type Paint = string | CanvasGradient | ((surface: Surface) => void);

export interface Finish {
  /** The width of the rounded edge. */
  round?: number;
  /** How much it shines, from 0 to 1. */
  gloss?: number;
}

const SHADE = '#35164a';
const LIGHT = '#fff3dc';

/** Draws on a separate canvas first, so that the shapes don't shade the background. */
export function onLayer(surface: Surface, draw: (layer: Surface) => void) {
  const { width, height } = surface.canvas;
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const layer = canvas.getContext('2d');
  if (!layer) return;
  layer.setTransform(surface.getTransform());
  draw(layer);
  surface.save();
  surface.resetTransform();
  surface.drawImage(canvas, 0, 0);
  surface.restore();
}

export function dropShade(surface: Surface, [x, y]: Point, [across, down]: Point) {
  surface.save();
  surface.translate(x, y);
  surface.scale(1, down / across);
  const shade = surface.createRadialGradient(0, 0, 0.3 * across, 0, 0, across);
  shade.addColorStop(0, 'rgb(30 8 30 / 0.5)');
  shade.addColorStop(0.6, 'rgb(30 8 30 / 0.26)');
  shade.addColorStop(1, 'rgb(30 8 30 / 0)');
  surface.fillStyle = shade;
  surface.fillRect(-across, -across, 2 * across, 2 * across);
  surface.restore();
}

export function solid(
  surface: Surface,
  shape: Path2D,
  paint: Paint,
  { round = 14, gloss = 0.4 }: Finish = {},
) {
  const depth = round * sizeOf(surface);
  surface.save();
  surface.globalCompositeOperation = 'source-atop';
  Object.assign(surface, {
    shadowColor: 'rgb(40 12 50 / 0.45)',
    shadowBlur: depth,
    shadowOffsetY: depth / 3,
  });
  surface.fillStyle = SHADE;
  surface.fill(shape);
  surface.restore();

  surface.save();
  if (typeof paint === 'function') {
    surface.clip(shape);
    paint(surface);
  } else {
    surface.fillStyle = paint;
    surface.fill(shape);
    surface.clip(shape);
  }
  within(surface, shape, 'multiply', SHADE, 0.62, -depth);
  within(surface, shape, 'screen', LIGHT, gloss, depth * 0.8);
  within(surface, shape, 'multiply', SHADE, 0.35, 0, 3 * sizeOf(surface));
  surface.restore();
}

/** Tints the inner edge of a shape on one side, fading inwards. `shift` sets the side and the width. */
function within(
  surface: Surface,
  shape: Path2D,
  mode: GlobalCompositeOperation,
  colour: string,
  strength: number,
  shift: number,
  blur = 1.6 * Math.abs(shift),
) {
  const around = new Path2D();
  around.rect(-2000, -2000, 4000, 4000);
  around.addPath(shape);
  surface.save();
  surface.globalCompositeOperation = mode;
  surface.globalAlpha = strength;
  Object.assign(surface, {
    fillStyle: colour,
    shadowColor: colour,
    shadowBlur: blur,
    shadowOffsetX: 0.6 * shift,
    shadowOffsetY: shift,
  });
  surface.fill(around, 'evenodd');
  surface.restore();
}

/** Pixels per unit, as the shadows of a canvas ignore its scale. */
function sizeOf(surface: Surface) {
  const { a, b } = surface.getTransform();
  return Math.hypot(a, b);
}

export function ovalShape([x, y]: Point, [across, down]: Point, turn = 0) {
  const shape = new Path2D();
  shape.ellipse(x, y, across, down, turn, 0, 2 * Math.PI);
  return shape;
}

export function boxShape([x, y]: Point, [width, height]: Point, radii: number | number[]) {
  const shape = new Path2D();
  shape.roundRect(x, y, width, height, radii);
  return shape;
}

/** Returns a polygon with rounded corners. */
export function softShape(round: number, ...corners: Point[]) {
  const shape = new Path2D();
  const [last, first] = [corners.at(-1), corners[0]];
  if (!last || !first) return shape;
  shape.moveTo((last[0] + first[0]) / 2, (last[1] + first[1]) / 2);
  for (const [index, corner] of corners.entries()) {
    const next = corners[index + 1] ?? first;
    shape.arcTo(...corner, ...next, round);
  }
  shape.closePath();
  return shape;
}

/** Returns a bent tube with round ends. `thick` is its width at each end. */
export function tubeShape(from: Point, bend: Point, to: Point, thick: Point) {
  const steps = Array.from({ length: 25 }, (_, index) => index / 24);
  const at = (t: number, axis: 0 | 1) =>
    (1 - t) ** 2 * from[axis] + 2 * t * (1 - t) * bend[axis] + t ** 2 * to[axis];
  const along = (t: number, axis: 0 | 1) => (1 - t) * (bend[axis] - from[axis]) + t * (to[axis] - bend[axis]);
  const side = (t: number, sign: number): Point => {
    const half = (sign * (thick[0] + (thick[1] - thick[0]) * t)) / 2;
    const length = Math.hypot(along(t, 0), along(t, 1)) || 1;
    return [at(t, 0) - (half * along(t, 1)) / length, at(t, 1) + (half * along(t, 0)) / length];
  };
  const shape = new Path2D();
  for (const t of steps) shape.lineTo(...side(t, 1));
  const end = Math.atan2(along(1, 1), along(1, 0));
  shape.arc(...to, thick[1] / 2, end + Math.PI / 2, end - Math.PI / 2, true);
  for (const t of steps.toReversed()) shape.lineTo(...side(t, -1));
  const start = Math.atan2(along(0, 1), along(0, 0));
  shape.arc(...from, thick[0] / 2, start - Math.PI / 2, start + Math.PI / 2, true);
  shape.closePath();
  return shape;
}
