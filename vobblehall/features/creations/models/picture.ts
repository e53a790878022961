import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { ModelView } from './model-view.ts';

/** A visible side of a cell: its corners in the picture, its cell, and its direction. */
export interface VoxelFace {
  p: [x: number, y: number][];
  v: [vx: number, vy: number, z: number];
  n: readonly [number, number, number];
}

export interface VoxelPicture extends Pick<ModelView, 'a' | 'O' | 'og' | 'VX' | 'VY'> {
  cv: HTMLCanvasElement;
  /** In drawing order. Null unless `pick` was set. */
  faces: VoxelFace[] | null;
  hd: boolean;
}

/** How round a model becomes in each style. */
export const VXSM = { blocks: 0, soft: 0.38, smooth: 0.55 };

export function pictureOf(surface: Surface, { a, O, og, VX, VY }: ModelView, hd: boolean): VoxelPicture {
  return { cv: surface.canvas, a, O, og, VX, VY, faces: null, hd };
}

export type { VoxelModel };
