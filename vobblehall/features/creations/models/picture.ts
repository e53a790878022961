import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { ModelView } from './model-view.ts';

/** A side of a cell as it was drawn, for whoever points at it: its corners, its cell, and where it looks. */
export interface VoxelFace {
  p: [x: number, y: number][];
  v: [vx: number, vy: number, z: number];
  n: readonly [number, number, number];
}

export interface VoxelPicture extends Pick<ModelView, 'a' | 'O' | 'og' | 'VX' | 'VY'> {
  cv: HTMLCanvasElement;
  /** In drawing order, where they were asked for. */
  faces: VoxelFace[] | null;
  hd: boolean;
}

/** How round a model becomes in each style. */
export const VXSM = { blocks: 0, soft: 0.38, smooth: 0.55 };

export function pictureOf(surface: Surface, { a, O, og, VX, VY }: ModelView, hd: boolean): VoxelPicture {
  return { cv: surface.canvas, a, O, og, VX, VY, faces: null, hd };
}

export type { VoxelModel };
