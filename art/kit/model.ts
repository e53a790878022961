import {
  BufferAttribute,
  BufferGeometry,
  CylinderGeometry,
  Euler,
  ExtrudeGeometry,
  IcosahedronGeometry,
  LatheGeometry,
  Matrix3,
  Matrix4,
  Quaternion,
  Shape,
  TorusGeometry,
  Vector2,
  Vector3,
} from 'three';
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js';
import type { Lamp, Point, Solid } from '../picture/solid.ts';
import { linear, type Material } from './material.ts';

export type { Point } from '../picture/solid.ts';
export type FlatPoint = readonly [number, number];

/** Angles are in radians: `turn` rotates about y, `tilt` about x, `roll` about z. */
export interface Placement {
  x?: number;
  y?: number;
  z?: number;
  turn?: number;
  tilt?: number;
  roll?: number;
  scale?: number | Point;
}

/**
 * A subject made of shapes, in metres. A plot is 16 m wide. On the screen, +x points down to the right, +z down to the
 * left and +y up. Boxes, cylinders and cushions stand on their origin; balls, rings and tubes are centred on it.
 */
export class Model implements Solid {
  readonly vertices: number[] = [];
  readonly lamps: Lamp[] = [];
  /** Seeded with the subject's name, so that its picture stays the same. */
  readonly random: () => number;
  lot: number;
  /** Named parts. Each starts at the index `from` in `vertices`. */
  readonly marks: { name: string; from: number }[] = [];
  private frame = new Matrix4();

  /** `isSimplified` saves three quarters of the triangles of cushions and leaves, for 3D views on phones. */
  constructor(
    name: string,
    lot = 7.9,
    readonly isSimplified = false,
  ) {
    this.random = randomFrom(name);
    this.lot = lot;
  }

  pick<T>(choices: readonly T[]): T {
    return choices[Math.floor(this.random() * choices.length)] as T;
  }

  /** Names everything that is drawn from now on. */
  mark(name: string): void {
    const from = this.vertices.length;
    if (this.marks.at(-1)?.from === from) this.marks.pop();
    if (this.marks.at(-1)?.name !== name) this.marks.push({ name, from });
  }

  /** Moves, rotates and scales everything that `draw` adds. */
  at(place: Placement, draw: () => void): void {
    const outer = this.frame;
    this.frame = outer.clone().multiply(matrixOf(place));
    draw();
    this.frame = outer;
  }

  box([width, height, depth]: Point, material: Material, place: Placement = {}): void {
    const [x, z] = [width / 2, depth / 2];
    const [a, b, c, d]: Four = [
      [-x, 0, z],
      [x, 0, z],
      [x, 0, -z],
      [-x, 0, -z],
    ];
    const [e, f, g, h] = [a, b, c, d].map(([left, , front]): Point => [left, height, front]) as Four;
    this.at(place, () => {
      this.quad(a, b, f, e, material);
      this.quad(b, c, g, f, material);
      this.quad(c, d, h, g, material);
      this.quad(d, a, e, h, material);
      this.quad(e, f, g, h, material);
      this.quad(d, c, b, a, material);
    });
  }

  /** A box with rounded edges. */
  cushion([width, height, depth]: Point, material: Material, place: Placement = {}, radius = 0.08): void {
    const round = Math.min(radius, width / 2, height / 2, depth / 2);
    const steps = this.isSimplified ? 1 : 3;
    const shape = new RoundedBoxGeometry(width, height, depth, steps, round).translate(0, height / 2, 0);
    this.at(place, () => this.geometry(shape, material));
  }

  /** A cylinder, or a cone if `radius` is a pair: at the bottom and at the top. */
  cylinder(
    radius: number | FlatPoint,
    height: number,
    material: Material,
    place: Placement = {},
    sides = 16,
  ): void {
    const [foot, top] = typeof radius === 'number' ? [radius, radius] : radius;
    const shape = new CylinderGeometry(top, foot, height, sides).translate(0, height / 2, 0);
    this.at(place, () => this.geometry(shape, material));
  }

  ball(radius: number, material: Material, place: Placement = {}, detail = 2): void {
    this.at(place, () => this.geometry(new IcosahedronGeometry(radius, detail), material));
  }

  ring(radius: number, thickness: number, material: Material, place: Placement = {}): void {
    this.at(place, () => this.geometry(new TorusGeometry(radius, thickness, 10, 28), material));
  }

  /** A round bar between two points. It tapers if `radius` is a pair. */
  bar(from: Point, to: Point, radius: number | FlatPoint, material: Material, sides = 8): void {
    const start = new Vector3(...from);
    const direction = new Vector3(...to).sub(start);
    const [foot, top] = typeof radius === 'number' ? [radius, radius] : radius;
    const length = direction.length();
    const turn = new Quaternion().setFromUnitVectors(new Vector3(0, 1, 0), direction.normalize());
    const shape = new CylinderGeometry(top, foot, length, sides).translate(0, length / 2, 0);
    this.geometry(shape.applyQuaternion(turn).translate(start.x, start.y, start.z), material);
  }

  /** A solid of revolution. The profile consists of [radius, height] pairs. */
  revolve(profile: readonly FlatPoint[], material: Material, place: Placement = {}, sides = 32): void {
    const points = profile.map(([radius, height]) => new Vector2(radius, height));
    this.at(place, () => this.geometry(new LatheGeometry(points, sides), material));
  }

  /** An outline in x and y, extruded by `depth` and centred on z. */
  slab(
    outline: readonly FlatPoint[],
    depth: number,
    material: Material,
    place: Placement = {},
    bevel = 0,
  ): void {
    const shape = new ExtrudeGeometry(new Shape(outline.map(([x, y]) => new Vector2(x, y))), {
      depth: depth - 2 * bevel,
      bevelEnabled: bevel > 0,
      bevelSize: bevel,
      bevelThickness: bevel,
      bevelOffset: -bevel,
      bevelSegments: 2,
    });
    this.at(place, () => this.geometry(shape.translate(0, 0, bevel - depth / 2), material));
  }

  /** A smooth surface over closed rings with the same number of points, such as a hull. */
  skin(rings: readonly (readonly Point[])[], material: Material): void {
    const around = rings[0]?.length ?? 0;
    const corners: number[] = [];
    for (let ring = 0; ring + 1 < rings.length; ring++) {
      for (let step = 0; step < around; step++) {
        const [a, b] = [ring * around + step, ring * around + ((step + 1) % around)];
        corners.push(a, b, b + around, a, b + around, a + around);
      }
    }
    const shape = new BufferGeometry();
    shape.setAttribute('position', new BufferAttribute(new Float32Array(rings.flat(2)), 3));
    shape.setIndex(corners);
    shape.computeVertexNormals();
    this.geometry(shape, material);
  }

  /** Corners are anticlockwise, seen from outside. With `pane`, a single window pattern covers the quad. */
  quad(a: Point, b: Point, c: Point, d: Point, material: Material, pane = false): void {
    const corners = pane ? [0, 0, 1, 0, 1, 1, 0, 0, 1, 1, 0, 1] : undefined;
    this.triangles([...a, ...b, ...c, ...a, ...c, ...d], material, undefined, corners);
  }

  geometry(shape: BufferGeometry, material: Material): void {
    const { position, normal } = (shape.index ? shape.toNonIndexed() : shape).attributes;
    this.triangles(position?.array ?? [], material, normal?.array);
  }

  /** Adds triangles from flat lists. By default, their faces are flat, and patterns have their real size. */
  triangles(
    positions: ArrayLike<number>,
    material: Material,
    normals?: ArrayLike<number>,
    coordinates?: ArrayLike<number>,
  ): void {
    const normalFrame = new Matrix3().getNormalMatrix(this.frame);
    const { color, glow, pattern, size, gloss, chance, part } = material;
    const around = this.marks.at(-1)?.name ?? '';
    if (part) this.mark(part);
    for (let start = 0; start < positions.length; start += 9) {
      const corners = [0, 3, 6].map((offset) => vectorAt(positions, start + offset)) as Three<Vector3>;
      const face = faceNormal(corners);
      const along =
        Math.abs(face.y) > 0.999 ? new Vector3(1, 0, 0) : new Vector3(face.z, 0, -face.x).normalize();
      const across = face.clone().cross(along);
      corners.forEach((corner, index) => {
        const vertex = start / 3 + index;
        const u = coordinates?.[vertex * 2] ?? corner.dot(along);
        const v = coordinates?.[vertex * 2 + 1] ?? corner.dot(across);
        const normal = normals ? vectorAt(normals, vertex * 3) : face.clone();
        const { x, y, z } = normal.applyMatrix3(normalFrame).normalize();
        const { x: right, y: up, z: front } = corner.applyMatrix4(this.frame);
        this.vertices.push(right, up, front, x, y, z, ...color, ...glow, u, v, pattern, size, gloss, chance);
      });
    }
    if (part) this.mark(around);
  }

  /** A lamp that lights its surroundings at night. `reach` is in metres of the plot, regardless of the scale. */
  light(reach: number, place: Placement, color = '#ffb765', strength = 1): void {
    const { x = 0, y = 0, z = 0 } = place;
    const point = new Vector3(x, y, z).applyMatrix4(this.frame);
    const [red, green, blue] = linear(color);
    this.lamps.push({
      place: [point.x, point.y, point.z],
      reach,
      color: [red * strength, green * strength, blue * strength],
    });
  }
}

type Three<T> = [T, T, T];
type Four = [Point, Point, Point, Point];

function matrixOf({ x = 0, y = 0, z = 0, turn = 0, tilt = 0, roll = 0, scale = 1 }: Placement): Matrix4 {
  const stretch = typeof scale === 'number' ? new Vector3(scale, scale, scale) : new Vector3(...scale);
  const rotation = new Quaternion().setFromEuler(new Euler(tilt, turn, roll, 'YXZ'));
  return new Matrix4().compose(new Vector3(x, y, z), rotation, stretch);
}

function vectorAt(list: ArrayLike<number>, index: number): Vector3 {
  return new Vector3().fromArray(list, index);
}

function faceNormal([a, b, c]: Three<Vector3>): Vector3 {
  return b.clone().sub(a).cross(c.clone().sub(a)).normalize();
}

function randomFrom(name: string): () => number {
  let state = [...name].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 16777619), 2166136261);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}
