import {
  BufferAttribute,
  BufferGeometry,
  DynamicDrawUsage,
  type Group,
  InstancedBufferAttribute,
  InstancedMesh,
  Matrix4,
  type ShaderMaterial,
} from 'three';
import type { Rooms } from '../drawing/rooms.ts';
import { NEVER_OPEN } from './open-walls.ts';
import type { Shape } from './shape.ts';

/** An instance of a shape: its position in cells, and its quarter turns to the left. */
export interface Instance {
  x: number;
  y: number;
  z: number;
  quarters?: number;
  scale?: number;
  /**
   * Red, green and blue from 0 to 1. The last value is `COAT` to paint everything, or `DYE` for the parts that owners
   * may colour.
   */
  tint?: readonly [number, number, number, number];
  /** The groups of walls with which it is lowered, see `open-walls.ts`. */
  sides?: readonly [number, number];
  /** Set for furniture and garden pieces, which are kept between the walls of their storey. */
  rooms?: Rooms;
}

export const DYE = 1;
export const COAT = 2;

const PLAIN = [1, 1, 1, 0] as const;
const STANDING = [NEVER_OPEN, NEVER_OPEN] as const;

/** Draws all instances of a shape in a single draw call. */
export class Instances {
  private mesh: InstancedMesh | undefined;

  constructor(
    private readonly group: Group,
    private readonly shape: Shape,
    private readonly material: ShaderMaterial,
    /** Without it, the shape casts no shadow. */
    private readonly shadow?: ShaderMaterial,
  ) {}

  show(copies: readonly Instance[]) {
    if (!this.mesh || this.mesh.instanceMatrix.count < copies.length) this.makeRoom(copies.length);
    const { mesh } = this;
    if (!mesh) return;
    mesh.count = copies.length;
    mesh.visible = copies.length > 0;
    const [tints, sides] = ['tint', 'sides'].map((name) => mesh.geometry.getAttribute(name));
    const matrix = new Matrix4();
    for (const [index, copy] of copies.entries()) {
      const { x, y, z, quarters = 0, scale = 1, tint = PLAIN, sides: sunk = STANDING } = copy;
      matrix.makeRotationY((quarters * Math.PI) / 2).scale({ x: scale, y: scale, z: scale } as never);
      mesh.setMatrixAt(index, matrix.setPosition(x, y, z));
      tints?.setXYZW(index, ...tint);
      sides?.setXY(index, ...sunk);
    }
    for (const changed of [mesh.instanceMatrix, tints, sides]) if (changed) changed.needsUpdate = true;
  }

  free() {
    this.mesh?.removeFromParent();
    this.mesh?.geometry.dispose();
    this.mesh?.dispose();
    this.mesh = undefined;
  }

  private makeRoom(count: number) {
    this.free();
    if (!count) return;
    const room = 2 ** Math.ceil(Math.log2(count));
    const { position, normal, paint, glow, pattern } = this.shape;
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new BufferAttribute(position, 3));
    geometry.setAttribute('normal', new BufferAttribute(normal, 4, true));
    geometry.setAttribute('paint', new BufferAttribute(paint, 4, true));
    geometry.setAttribute('glow', new BufferAttribute(glow, 4, true));
    geometry.setAttribute('pattern', new BufferAttribute(pattern, 3));
    const each = (size: number) =>
      new InstancedBufferAttribute(new Float32Array(room * size), size).setUsage(DynamicDrawUsage);
    geometry.setAttribute('tint', each(4));
    geometry.setAttribute('sides', each(2));
    const mesh = new InstancedMesh(geometry, this.material, room);
    mesh.frustumCulled = false;
    mesh.castShadow = Boolean(this.shadow);
    if (this.shadow) mesh.customDepthMaterial = this.shadow;
    this.group.add(mesh);
    this.mesh = mesh;
  }
}
