import { SUN } from './daylight.ts';
import { ACROSS, cross, DOWN, dot, normalized, TOWARDS_CAMERA, UP } from './projection.ts';
import { FLOATS_PER_VERTEX, type Point } from './solid.ts';

/** Where the camera, the sun and the sky look from, as matrices for the renderer. */

const MARGIN = 3;
const SUN_WIDTH = 0.05;
const GOLDEN_ANGLE = 2.399963;

export interface PixelsPerMetre {
  readonly across: number;
  readonly down: number;
  readonly up: number;
}

/** The picture's rectangle in pixels, with the model's origin at 0. */
export interface Area {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export function pixelsPerMetre(scale: number, [wider, taller]: readonly [number, number]): PixelsPerMetre {
  return { across: (ACROSS * scale) / wider, down: (DOWN * scale) / taller, up: (UP * scale) / taller };
}

export function pictureArea(vertices: Float32Array, pixels: PixelsPerMetre): Area {
  let [left, right, top, bottom] = [Infinity, -Infinity, Infinity, -Infinity];
  eachPlace(vertices, (x, y, z) => {
    const across = (x - z) * pixels.across;
    const down = (x + z) * pixels.down - y * pixels.up;
    left = Math.min(left, across);
    right = Math.max(right, across);
    top = Math.min(top, down);
    bottom = Math.max(bottom, down);
  });
  left = Math.floor(left) - MARGIN;
  top = Math.floor(top) - MARGIN;
  return { left, top, width: Math.ceil(right) + MARGIN - left, height: Math.ceil(bottom) + MARGIN - top };
}

/** The eight corners of the box around everything. */
export function cornersOf(vertices: Float32Array): Point[] {
  const low: [number, number, number] = [Infinity, Infinity, Infinity];
  const high: [number, number, number] = [-Infinity, -Infinity, -Infinity];
  eachPlace(vertices, (x, y, z) => {
    low[0] = Math.min(low[0], x);
    low[1] = Math.min(low[1], y);
    low[2] = Math.min(low[2], z);
    high[0] = Math.max(high[0], x);
    high[1] = Math.max(high[1], y);
    high[2] = Math.max(high[2], z);
  });
  const ends = [low, high] as const;
  return ends.flatMap((a) => ends.flatMap((b) => ends.map((c): Point => [a[0], b[1], c[2]])));
}

function eachPlace(vertices: Float32Array, visit: (x: number, y: number, z: number) => void): void {
  for (let start = 0; start < vertices.length; start += FLOATS_PER_VERTEX) {
    visit(vertices[start] ?? 0, vertices[start + 1] ?? 0, vertices[start + 2] ?? 0);
  }
}

/** The camera sees the same diamond as the map; each frame is moved by a part of a pixel. */
export function cameraView(
  area: Area,
  pixels: PixelsPerMetre,
  corners: readonly Point[],
  frame: number,
): Float32Array {
  const depths = corners.map((corner) => dot(corner, TOWARDS_CAMERA));
  const middle = (Math.max(...depths) + Math.min(...depths)) / 2;
  const reach = (Math.max(...depths) - Math.min(...depths)) / 2 + 1;
  const across = (pixels.across * 2) / area.width;
  const down = (-pixels.down * 2) / area.height;
  const up = (pixels.up * 2) / area.height;
  const [x, y, z] = TOWARDS_CAMERA.map((value) => -value / reach) as [number, number, number];
  const left = ((tent((frame * 0.7548776662 + 0.5) % 1) - area.left) * 2) / area.width - 1;
  const top = 1 - ((tent((frame * 0.569840291 + 0.5) % 1) - area.top) * 2) / area.height;
  return new Float32Array([
    across,
    down,
    x,
    0,
    0,
    up,
    y,
    0,
    -across,
    down,
    z,
    0,
    left,
    top,
    middle / reach,
    1,
  ]);
}

function tent(part: number): number {
  return (part < 0.5 ? Math.sqrt(2 * part) - 1 : 1 - Math.sqrt(2 - 2 * part)) * 0.8;
}

/** A view along `direction` that just holds the whole model. */
export function viewFrom(direction: Point, corners: readonly Point[]): Float32Array {
  const right = normalized(cross(Math.abs(direction[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0], direction));
  const away: Point = [-direction[0], -direction[1], -direction[2]];
  const view = new Float32Array(16);
  [right, cross(direction, right), away].forEach((axis, row) => {
    const places = corners.map((corner) => dot(corner, axis));
    const [low, high] = [Math.min(...places), Math.max(...places)];
    const scale = 2 / (high - low + 0.2);
    axis.forEach((value, column) => {
      view[column * 4 + row] = value * scale;
    });
    view[12 + row] = (-(high + low) / 2) * scale;
  });
  view[15] = 1;
  return view;
}

/** The sun is a small disc: its directions spread over it evenly. */
export function sunDirection(frame: number, frames: number): Point {
  const side = normalized(cross([0, 1, 0], SUN));
  const above = cross(SUN, side);
  const angle = frame * GOLDEN_ANGLE;
  const off = Math.sqrt((frame + 0.5) / frames) * SUN_WIDTH;
  const [across, up] = [off * Math.cos(angle), off * Math.sin(angle)];
  return normalized([
    SUN[0] + across * side[0] + up * above[0],
    SUN[1] + across * side[1] + up * above[1],
    SUN[2] + across * side[2] + up * above[2],
  ]);
}

export function skyDirection(frame: number): Point {
  const height = 0.04 + 0.96 * ((frame * 0.61803399 + 0.37) % 1);
  const flat = Math.sqrt(1 - height * height);
  const angle = frame * GOLDEN_ANGLE * 1.7 + 1;
  return [flat * Math.cos(angle), height, flat * Math.sin(angle)];
}
