/*
 * Lays snow on roofs that are already drawn, and makes snowy pines and heaps. For roofs,
 * `underSnow` lets a callback append its triangles, `slopesOf` recovers the tiled slopes from the
 * raw vertex numbers, and `coverSlope` adds a thick sheet with an uneven lower edge to each. This
 * depends on the vertex layout and on the corner order in which roofs are drawn.
 */
import { FLOATS_PER_VERTEX, PATTERN_OFFSET } from '../picture/solid.ts';
import { material, shaded } from './material.ts';
import type { Model, Placement, Point } from './model.ts';
import { pine } from './trees.ts';

export const SNOW = shaded(material('#d0e3ff'), 1.6);
/** Snow on footpaths. */
export const TRODDEN = shaded(material('#cfe1fd', { pattern: 'rough' }), 1.42);
/**
 * Only the pattern value is wanted, for comparison with vertex data; the colour is irrelevant.
 */
const TILES = material('#000', { pattern: 'tile' }).pattern;
const THICK = 0.9;
/** Metres along the eaves. */
const STEP = 1.6;

/** Corners of a roof's slope. */
interface Slope {
  low: readonly [Point, Point];
  high: readonly [Point, Point];
}

/** Puts snow on tiled roofs that `draw` adds, except along the eaves. Within `at`, it would be moved twice. */
export function underSnow(model: Model, draw: () => void): void {
  // Marks where the new vertices begin, so roofs drawn earlier get no second layer. `draw` must
  // therefore append its geometry before it returns.
  const from = model.vertices.length;
  draw();
  for (const slope of slopesOf(model.vertices, from)) coverSlope(model, slope);
}

function slopesOf(vertices: readonly number[], from: number): Slope[] {
  const slopes: Slope[] = [];
  const pointAt = (start: number) => vertices.slice(start, start + 3) as unknown as Point;
  const triangle = 3 * FLOATS_PER_VERTEX;
  for (let start = from; start < vertices.length; start += triangle) {
    const isRoof = vertices[start + PATTERN_OFFSET] === TILES && (vertices[start + 4] ?? 0) > 0.2;
    if (!isRoof) continue;
    const [a, b, c] = [0, 1, 2].map((corner) => pointAt(start + corner * FLOATS_PER_VERTEX)) as Three;
    const next = [0, 1, 2].map((corner) => pointAt(start + triangle + corner * FLOATS_PER_VERTEX)) as Three;
    // Two triangles a, b, c and a, c, d form one quad. The pair of corners with the smaller sum of
    // heights becomes the low edge, and the high edge is listed so that equal indexes share a side
    // of the slope.
    if (isSame(a, next[0]) && isSame(c, next[1])) {
      const d = next[2];
      slopes.push(a[1] + b[1] < c[1] + d[1] ? { low: [a, b], high: [d, c] } : { low: [c, d], high: [b, a] });
      // Together with the loop's own step, this skips the quad's second triangle, which would
      // otherwise get snow again.
      start += triangle;
    } else slopes.push({ low: [a, b], high: [c, c] });
  }
  return slopes;
}

type Three = [Point, Point, Point];

function isSame(one: Point, other: Point) {
  return one.every((value, axis) => Math.abs(value - (other[axis] ?? 0)) < 1e-6);
}

function coverSlope(model: Model, { low, high }: Slope): void {
  const length = Math.hypot(...low[0].map((value, axis) => value - (low[1][axis] ?? 0)));
  const steps = Math.max(2, Math.round(length / STEP));
  // One random snow line per boundary, 13 to 27 percent of the way up. Neighbouring strips share
  // the value, so no gaps open between them. A length of 9 gives round(5.6) = 6 strips and 7
  // boundaries.
  const edge = Array.from({ length: steps + 1 }, () => 0.13 + 0.14 * model.random());
  const at = (step: number, up: number, raised: number): Point => {
    // Runs from 0.02 to 0.98, leaving a narrow bare margin at both ends of the slope.
    const along = 0.02 + (0.96 * step) / steps;
    const [from, to] = [between(low[0], low[1], along), between(high[0], high[1], along)];
    const [x, y, z] = between(from, to, up);
    return [x, y + raised, z];
  };
  for (let step = 0; step < steps; step++) {
    const [left, right] = [edge[step] ?? 0, edge[step + 1] ?? 0];
    // From the tiles over the soft edge of the snow to the ridge.
    const rows = [
      [0, 0.02],
      [0.02, 0.7],
      [0.1, 1],
    ].map(([up = 0, raised = 0]) => [
      at(step, left + up, raised * THICK),
      at(step + 1, right + up, raised * THICK),
    ]) as [Point, Point][];
    rows.push([at(step, 1, THICK), at(step + 1, 1, THICK)]);
    rows.slice(1).forEach(([above, aboveNext], row) => {
      const [below, belowNext] = rows[row] as [Point, Point];
      model.quad(below, belowNext, aboveNext, above, SNOW);
    });
  }
  // Closes the two ends, where the sheet would otherwise show as hollow.
  for (const step of [0, steps]) {
    const foot = edge[step] ?? 0;
    model.quad(at(step, foot, 0), at(step, 1, 0), at(step, 1, THICK), at(step, foot + 0.1, THICK), SNOW);
  }
}

function between(from: Point, to: Point, part: number): Point {
  return from.map((value, axis) => value + ((to[axis] ?? 0) - value) * part) as unknown as Point;
}

export function snowyPine(model: Model, place: Placement, color = '#2c7350'): void {
  pine(model, place, color, SNOW);
}

export function snowHeap(model: Model, size: number, place: Placement): void {
  model.at(place, () => {
    // Offsets and radii both grow with `size`, so the three mounds keep overlapping: size 2 gives
    // radii of 2, 1.44 and 1.32.
    for (const [x, z, radius] of [
      [0, 0, 1],
      [0.8, 0.2, 0.72],
      [-0.8, -0.1, 0.66],
    ] as const)
      model.ball(radius * size, SNOW, { x: x * size, z: z * size, scale: [1, 0.55, 0.9] }, 2);
  });
}
