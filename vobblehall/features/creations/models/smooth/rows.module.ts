import type { VoxelModel } from '../../../../../records/creations/voxels.ts';
import { type TurnedCells, turnedCells, type VoxelField, vxPrep } from './field.ts';
import { drawBlocks } from './plain-blocks.ts';
import { drawRows, type Rows, type Shot } from './rows.ts';

/** A request for some rows of a picture. All requests of a picture have the same `job`. */
export interface RowsRequest {
  job: number;
  model: VoxelModel;
  rot: number;
  /** How round the model becomes. 0 draws plain blocks. */
  sm: number;
  shot: Shot;
  from: number;
  to: number;
}

interface WorkerScope {
  postMessage(rows: Rows, given: ArrayBuffer[]): void;
  onmessage: (message: { data: RowsRequest }) => void;
}

/** Runs in several web workers at once, each of which draws other rows. */
const desk = globalThis as unknown as WorkerScope;
let prepared: { job: number; cells: TurnedCells } | undefined;

desk.onmessage = ({ data: { job, model, rot, sm, shot, from, to } }) => {
  if (prepared?.job !== job) prepared = { job, cells: sm ? vxPrep(model, rot, sm) : turnedCells(model, rot) };
  const { cells } = prepared;
  const rows = sm ? drawRows(cells as VoxelField, shot, from, to) : drawBlocks(cells, shot, from, to);
  desk.postMessage(rows, [rows.pixels.buffer, ...(rows.glow ? [rows.glow.buffer] : [])]);
};
