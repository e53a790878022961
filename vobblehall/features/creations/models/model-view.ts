import type { VoxelModel } from '../../../../records/creations/voxels.ts';

/** How a model is seen: `a` pixels aside for each cell, turned by `rot` quarters, with `pad` empty pixels around it. */
export interface ViewOptions {
  a?: number;
  rot?: number;
  pad?: number;
  night?: boolean;
  shadow?: boolean;
}

/** Where both renderers draw a model, so that the picture of one can take the place of the other's. */
export interface ModelView {
  a: number;
  /** The model's size as it is seen turned. */
  VX: number;
  VY: number;
  width: number;
  height: number;
  /** The pixel of the view's corner (0, 0, 0). */
  O: [x: number, y: number];
  /** The model's column that is seen in one of the view. */
  og(vx: number, vy: number): [x: number, y: number];
}

/** The height of a cell for each pixel of `a`. */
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
