import { rgb } from '../../../../map/light/colours.ts';
import { type Ink, inkArea, type Pixels } from './ink.ts';
import { box, ellipse, filledBox, filledEllipse, type Shape } from './shapes.ts';
import { type Area, maskLine, type Point, SIDE, tipOf } from './tips.ts';

export interface Pen {
  tool: string;
  colour: string;
  /** The width of a line, from 1 to 60. */
  size: number;
  opacity: number;
  isFilled: boolean;
  isMirrored: boolean;
}

/** A line or shape that is being drawn. Each step returns the areas that it has changed. */
export interface Stroke {
  to(point: Point): Area[];
  end(): Area[];
}

const SHAPES = new Map<string, { outlined: Shape; filled: Shape }>([
  ['line', { outlined: maskLine, filled: maskLine }],
  ['rect', { outlined: box, filled: filledBox }],
  ['ellipse', { outlined: ellipse, filled: filledEllipse }],
]);

export function beginStroke(before: Pixels, pixels: Pixels, pen: Pen, start: Point): Stroke {
  const mask = new Uint8Array(SIDE * SIDE);
  const tip = tipOf(pen.size, pen.tool === 'brush');
  const ink: Ink = { colour: rgb(pen.colour), opacity: pen.opacity, isEraser: pen.tool === 'erase' };
  const shapes = SHAPES.get(pen.tool);
  return shapes ? drag(shapes[pen.isFilled ? 'filled' : 'outlined']) : follow();

  function show(areas: Area[]) {
    for (const area of areas) inkArea(before, pixels, mask, area, ink);
    return areas;
  }

  function lay(shape: Shape, from: Point, to: Point) {
    const areas = [shape(mask, from, to, tip)];
    if (pen.isMirrored) areas.push(shape(mask, mirrored(from), mirrored(to), tip));
    return areas;
  }

  function drag(shape: Shape): Stroke {
    let last: Area[] = [];
    return {
      to(point) {
        for (const area of last) wipe(mask, area);
        const now = lay(shape, start, point);
        const changed = [...last, ...now];
        last = now;
        return show(changed);
      },
      end: () => [],
    };
  }

  /**
   * Draws a smooth line through all points that are reported. It is one point behind, as the curve depends on the next
   * one.
   */
  function follow(): Stroke {
    let [before, from, to] = [start, start, start];
    const step = Math.max(4, tip.reach / 3);
    const follow = (next: Point) => {
      const points = curve([before, from, to, next], step);
      const pieces = points.map((point, index) => lay(maskLine, points[index - 1] ?? from, point));
      [before, from, to] = [from, to, next];
      // One area for each side of the mirror.
      return show((pieces[0] ?? []).map((_, side) => unionOf(pieces.flatMap((areas) => areas[side] ?? []))));
    };
    return { to: follow, end: () => follow(to) };
  }
}

function mirrored({ x, y }: Point): Point {
  return { x: SIDE - x, y };
}

function unionOf(areas: Area[]): Area {
  return {
    left: Math.min(...areas.map(({ left }) => left)),
    top: Math.min(...areas.map(({ top }) => top)),
    right: Math.max(...areas.map(({ right }) => right)),
    bottom: Math.max(...areas.map(({ bottom }) => bottom)),
  };
}

function wipe(mask: Uint8Array, { left, top, right, bottom }: Area) {
  for (let row = top; row < bottom; row++) mask.fill(0, SIDE * row + left, SIDE * row + right);
}

/** Returns points on a smooth curve between the second and the third of four points, at most `step` apart. */
function curve([before, from, to, after]: readonly [Point, Point, Point, Point], step: number) {
  const pieces = Math.max(1, Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / step));
  const between = (a: number, b: number, c: number, d: number, part: number) => {
    const [leaves, arrives] = [(c - a) / 2, (d - b) / 2];
    const [squared, cube] = [part ** 2, part ** 3];
    const [near, far] = [2 * cube - 3 * squared + 1, 3 * squared - 2 * cube];
    return near * b + (cube - 2 * squared + part) * leaves + far * c + (cube - squared) * arrives;
  };
  return Array.from({ length: pieces }, (_, index) => {
    const part = (index + 1) / pieces;
    return {
      x: between(before.x, from.x, to.x, after.x, part),
      y: between(before.y, from.y, to.y, after.y, part),
    };
  });
}
