import { dot, TOWARDS_CAMERA } from '../picture/projection.ts';
import { FLOATS_PER_VERTEX, type Point } from '../picture/solid.ts';
import { pixelsPerMetre } from '../picture/views.ts';
import type { AtlasSprite } from './existing-atlas.ts';

/** The triangle of a model that is visible at each pixel. */
export interface VisibleTriangles {
  /** Index of the triangle in `vertices`, or -1. */
  readonly triangles: Int32Array;
  /** Barycentric weights of the second and third corner. */
  readonly weightB: Float32Array;
  readonly weightC: Float32Array;
}

type Triangle = [Point, Point, Point];

/** Projects points of a model onto its sprite. The third coordinate grows towards the camera. */
export function projectOnto(
  { ax, ay }: AtlasSprite,
  scale: number,
  stretch: readonly [number, number] = [1, 1],
): (point: Point) => Point {
  const { across, down, up } = pixelsPerMetre(scale, stretch);
  return ([x, y, z]) => [ax + (x - z) * across, ay + (x + z) * down - y * up, dot([x, y, z], TOWARDS_CAMERA)];
}

export function rasterize(
  vertices: Float32Array,
  { w, h }: { readonly w: number; readonly h: number },
  placeOf: (point: Point) => Point,
): VisibleTriangles {
  const triangles = new Int32Array(w * h).fill(-1);
  const [weightB, weightC] = [new Float32Array(w * h), new Float32Array(w * h)];
  const depths = new Float32Array(w * h).fill(Number.NEGATIVE_INFINITY);
  const corner = (start: number) =>
    placeOf([vertices[start] ?? 0, vertices[start + 1] ?? 0, vertices[start + 2] ?? 0]);
  for (let start = 0; start < vertices.length; start += 3 * FLOATS_PER_VERTEX) {
    const [a, b, c] = [0, 1, 2].map((index) => corner(start + index * FLOATS_PER_VERTEX)) as Triangle;
    const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1]);
    if (!area) continue;
    const [left, right] = [Math.min(a[0], b[0], c[0]), Math.max(a[0], b[0], c[0])];
    const [top, bottom] = [Math.min(a[1], b[1], c[1]), Math.max(a[1], b[1], c[1])];
    for (let y = Math.max(0, Math.floor(top)); y < Math.min(h, bottom); y++) {
      for (let x = Math.max(0, Math.floor(left)); x < Math.min(w, right); x++) {
        const [px, py] = [x + 0.5, y + 0.5];
        const b1 = ((px - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (py - a[1])) / area;
        const c1 = ((b[0] - a[0]) * (py - a[1]) - (px - a[0]) * (b[1] - a[1])) / area;
        if (b1 < 0 || c1 < 0 || b1 + c1 > 1) continue;
        const depth = a[2] + b1 * (b[2] - a[2]) + c1 * (c[2] - a[2]);
        const pixel = y * w + x;
        if (depth <= (depths[pixel] ?? 0)) continue;
        depths[pixel] = depth;
        triangles[pixel] = start;
        weightB[pixel] = b1;
        weightC[pixel] = c1;
      }
    }
  }
  return { triangles, weightB, weightC };
}
