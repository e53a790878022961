import type { VoxelModel } from '../../../../records/creations/voxels.ts';

/**
 * `a` is the horizontal distance between neighbouring cells in pixels, `rot` the number of quarter turns, and `pad` the
 * margin in pixels.
 */
export interface ViewOptions {
  a?: number;
  rot?: number;
  pad?: number;
  night?: boolean;
  shadow?: boolean;
}

/** The position of a model in its picture. Both renderers share it, so that their pictures can replace each other. */
export interface ModelView {
  a: number;
  /** The size of the model after its rotation. */
  VX: number;
  VY: number;
  width: number;
  height: number;
  /** The pixel of the rotated model's corner (0, 0, 0). */
  O: [x: number, y: number];
  /** Converts a column of the rotated model to one of the original. */
  og(vx: number, vy: number): [x: number, y: number];
}

/** The height of a cell, relative to `a`. */
export const CELL_HEIGHT = 1.15;

export function modelView({ X, Y, Z }: VoxelModel, { a = 8, rot = 0, pad = 4 }: ViewOptions): ModelView {
  const [VX, VY] = rot % 2 ? [Y, X] : [X, Y];
  const above = Z * CELL_HEIGHT * a;
  return {
    a,
    VX,
    VY,
    width: Math.ceil((VX + VY) * a + 2 * pad),
    height: Math.ceil(((VX + VY) * a) / 2 + above + 2 * pad),
    O: [VY * a + pad, above + pad],
    og(vx, vy) {
      if (rot === 1) return [vy, Y - 1 - vx];
      if (rot === 2) return [X - 1 - vx, Y - 1 - vy];
      return rot === 3 ? [X - 1 - vy, vx] : [vx, vy];
    },
  };
}
