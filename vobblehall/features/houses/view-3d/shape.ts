import type { Model } from '../../../../art/kit/model.ts';
import { FLOATS_PER_VERTEX } from '../../../../art/picture/solid.ts';

/** The width of a cell in the map's models, where it is as wide as a plot. */
export const METRES = 16;

/** Marks glass panes, which are drawn last and are transparent. */
export const GLASS = 'glass';
/** Marks what disappears when its wall is lowered, such as doors and window frames. */
export const LEAF = 'leaf';

/** Triangles in the format of the graphics card. Positions are in cells. */
export interface Shape {
  position: Float32Array;
  normal: Int8Array;
  /** The square root of half the linear colour, and the gloss. */
  paint: Uint8Array;
  /** The square root of a quarter of the light that it emits at night. */
  glow: Uint8Array;
  /** The position within the pattern, and the pattern's number with the flags below. */
  pattern: Float32Array;
  lamps: Model['lamps'];
}

/** Flags in `pattern`: the part takes its owner's colour, or disappears when its wall is lowered. */
const PAINTED = 32;
const OPENING = 64;

/** Leaves, water and rough stone have a finer grain than their size says. */
const GRAINS = new Map([
  [10, 4],
  [11, 2],
  [12, 2],
]);

/** Converts a model to triangles: either its glass, or everything else. */
export function shapeOf({ vertices, marks, lamps }: Model, isGlass = false): Shape | undefined {
  const spans = marks.map(({ name, from }, index) => ({
    name,
    from,
    to: marks[index + 1]?.from ?? vertices.length,
  }));
  const [first] = spans;
  spans.unshift({ name: '', from: 0, to: first?.from ?? vertices.length });
  const parts = spans.filter(({ name, from, to }) => to > from && (name === GLASS) === isGlass);
  const count = parts.reduce((sum, { from, to }) => sum + to - from, 0) / FLOATS_PER_VERTEX;
  if (!count) return undefined;
  const shape = {
    position: new Float32Array(3 * count),
    normal: new Int8Array(4 * count),
    paint: new Uint8Array(4 * count),
    glow: new Uint8Array(4 * count),
    pattern: new Float32Array(3 * count),
    lamps,
  };
  let corner = 0;
  for (const { name, from, to } of parts) {
    const kind = name === 'colour' ? PAINTED : name === LEAF ? OPENING : 0;
    for (let at = from; at < to; at += FLOATS_PER_VERTEX) addCorner(shape, corner++, vertices, at, kind);
  }
  return shape;
}

function addCorner(shape: Shape, corner: number, from: number[], at: number, kind: number) {
  const value = (index: number) => from[at + index] ?? 0;
  const root = (light: number) => 255 * Math.min(1, Math.sqrt(light));
  for (let axis = 0; axis < 3; axis++) {
    shape.position[3 * corner + axis] = value(axis) / METRES;
    shape.normal[4 * corner + axis] = 127 * value(3 + axis);
    shape.paint[4 * corner + axis] = root(value(6 + axis) / 2);
    shape.glow[4 * corner + axis] = root(value(9 + axis) / 4);
  }
  const size = (value(15) || 1) / (GRAINS.get(value(14)) ?? 1);
  shape.pattern.set([value(12) / size, value(13) / size, value(14) + kind], 3 * corner);
  shape.paint[4 * corner + 3] = 255 * value(16);
}
