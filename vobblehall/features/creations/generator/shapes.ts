import type { Material, VoxelModel } from '../../../../records/creations/voxels.ts';
import { vxGet, vxPal, vxSet } from '../../../../records/creations/voxels.ts';

/** A cell, minus rounding errors. */
const ONE_CELL = 0.999;

export type Shapes = ReturnType<typeof shapesIn>;
type Point = readonly [x: number, y: number, z: number];

/** The extent of a shape along one axis, in cells. */
interface Side {
  low: number;
  high: number;
  middle: number;
  reach: number;
}

/**
 * Draws solid shapes in a model. All sizes are multiplied by `scale`, so that things are drawn once for models of any
 * size.
 */
export function shapesIn(V: VoxelModel, scale: number) {
  const [X, Y, Z] = [V.X / scale, V.Y / scale, V.Z / scale];
  /** The size of a cell in a builder's units. Thinner parts may have gaps. */
  const cell = Math.max(1, 1 / scale);

  function pi(colour: string, material?: Material) {
    return vxPal(V, colour, material);
  }

  function set(x: number, y: number, z: number, pair: number) {
    box(x, y, z, x + 1, y + 1, z + 1, pair);
  }

  /** Fills one cell of the model, whatever the scale. */
  function at(x: number, y: number, z: number, pair: number) {
    vxSet(V, x, y, z, pair);
  }

  /**
   * Converts two coordinates to whole cells, and to at least one if the shape is `solid`. Halves are rounded towards
   * the middle, so that left and right are symmetrical.
   */
  function cells(from: number, to: number, size: number, solid = from !== to): [low: number, high: number] {
    const edge = (at: number) => (at * 2 < size ? Math.floor(at + 0.5) : Math.ceil(at - 0.5));
    const [low, high] = [edge(Math.min(from, to) * scale), edge(Math.max(from, to) * scale)];
    return [low, solid ? Math.max(high, low + 1) : high];
  }

  /** Round shapes fill whole cells. A ball that ends between two cells would get a bump. */
  function round(center: number, radius: number, size: number): Side {
    const [low, high] = cells(center - radius, center + radius, size);
    return { low, high, middle: (low + high - 1) / 2, reach: (high - low) / 2 };
  }

  /** A part that is thinner than a cell is only drawn if it covers the middle of one. */
  function straight(from: number, to: number, size: number): Side {
    const [low, high] = cells(from, to, size, Math.abs(to - from) > ONE_CELL);
    return { low, high, middle: 0, reach: Infinity };
  }

  /** Fills cells whose relative distance from the middle is at most 1, and above `inner`. */
  function fill(x: Side, y: Side, z: Side, pair: number, inner = -1) {
    const [left, right] = [Math.max(0, x.low), Math.min(V.X, x.high)];
    for (let up = Math.max(0, z.low); up < Math.min(V.Z, z.high); up++)
      for (let along = Math.max(0, y.low); along < Math.min(V.Y, y.high); along++) {
        const row = (up * V.Y + along) * V.X;
        const aside = ((along - y.middle) / y.reach) ** 2 + ((up - z.middle) / z.reach) ** 2;
        for (let across = left; across < right; across++) {
          const far = aside + ((across - x.middle) / x.reach) ** 2;
          if (far <= 1 && far > inner) V.d[row + across] = pair;
        }
      }
  }

  function box(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, pair: number) {
    fill(straight(x0, x1, V.X), straight(y0, y1, V.Y), straight(z0, z1, Infinity), pair);
  }

  /** Draws walls without a floor or a ceiling. */
  function shell(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, pair: number) {
    box(x0, y0, z0, x1, y0 + 1, z1, pair);
    box(x0, y1 - 1, z0, x1, y1, z1, pair);
    box(x0, y0, z0, x0 + 1, y1, z1, pair);
    box(x1 - 1, y0, z0, x1, y1, z1, pair);
  }

  function cyl(cx: number, cy: number, z0: number, z1: number, r: number, pair: number, isHollow = false) {
    const inner = isHollow ? (1 - 1.2 / (r * scale)) ** 2 : -1;
    fill(round(cx, r, V.X), round(cy, r, V.Y), straight(z0, z1, Infinity), pair, inner);
  }

  function sph(cx: number, cy: number, cz: number, rx: number, pair: number, ry = 0, rz = 0) {
    fill(round(cx, rx, V.X), round(cy, ry || rx, V.Y), round(cz, rz || rx, Infinity), pair);
  }

  /** Draws an arm, a branch or a tail, thick enough to have no gaps at any size. */
  function rod(from: Point, to: Point, r: number, pair: number, end = r) {
    const least = scale < 1 ? 0.75 * cell : 0;
    const steps = Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]) * 2);
    for (let step = 0; step <= steps; step++) {
      const share = steps ? step / steps : 0;
      const at = (axis: 0 | 1 | 2) => from[axis] + (to[axis] - from[axis]) * share;
      sph(at(0), at(1), at(2), Math.max(least, r + (end - r) * share), pair);
    }
  }

  /** Gets narrower towards the top, to a point or to the radius `end`. */
  function cone(cx: number, cy: number, z0: number, h: number, r: number, pair: number, end = 0) {
    const step = 1 / scale;
    for (let up = 0; up < h; up += step)
      cyl(cx, cy, z0 + up, z0 + up + step, Math.max(step, r + (end - r) * (up / h)), pair);
  }

  /** Draws a stepped roof over a rectangle, with its ridge along x or y. Returns the layer above it. */
  function gable(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    z0: number,
    pair: number,
    isAlongX: boolean,
  ) {
    const step = 1 / scale;
    const half = (isAlongX ? y1 - y0 : x1 - x0) / 2;
    let up = 0;
    for (; up < half; up += step) {
      const [across, along] = isAlongX ? [0, up] : [up, 0];
      box(x0 + across, y0 + along, z0 + up, x1 - across, y1 - along, z0 + up + step, pair);
    }
    return z0 + up;
  }

  /** Fills every cell for whose middle `pairAt` returns a colour. */
  function solid(pairAt: (x: number, y: number, z: number) => number | false) {
    for (let z = 0; z < V.Z; z++)
      for (let y = 0; y < V.Y; y++)
        for (let x = 0; x < V.X; x++) {
          const pair = pairAt((x + 0.5) / scale, (y + 0.5) / scale, (z + 0.5) / scale);
          if (pair) vxSet(V, x, y, z, pair);
        }
  }

  function isFilled(x: number, y: number, z: number) {
    return vxGet(V, Math.floor(x * scale), Math.floor(y * scale), Math.floor(z * scale)) > 0;
  }

  function isOf(pair: number, x: number, y: number, z: number) {
    return vxGet(V, Math.floor(x * scale), Math.floor(y * scale), Math.floor(z * scale)) === pair;
  }

  /** Returns the highest filled cell of a column, or −1. */
  function top(x: number, y: number) {
    let z = V.Z - 1;
    while (z >= 0 && !vxGet(V, x, y, z)) z--;
    return z;
  }

  return {
    V,
    X,
    Y,
    Z,
    cell,
    pi,
    at,
    set,
    cells,
    box,
    shell,
    cyl,
    sph,
    rod,
    cone,
    gable,
    solid,
    isFilled,
    isOf,
    top,
  };
}
