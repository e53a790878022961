import { type VoxelModel, vxRGB } from '../../../../../records/creations/voxels.ts';
import { modelView } from '../model-view.ts';
import { litPanes } from '../panes.ts';

/** A rotated model, with an empty cell around it on every side. */
export interface TurnedCells {
  PX: number;
  PY: number;
  PZ: number;
  /** The index of each cell's colour in `pal`, and whether the cell is a lit window. */
  id: Uint8Array;
  lit: Uint8Array;
  pal: VoxelModel['p'];
  /** Red, green and blue of each entry in `pal`, from 0 to 1. */
  colours: Float32Array;
}

/** The density of a rotated model, from which the smooth surface is computed. */
export interface VoxelField extends TurnedCells {
  /** The density in the middle of each cell, from 0 to 1. The surface is where it is 0.5. */
  F: Float32Array;
  /** For each cube between eight cell centres, the distance to the nearest one that contains a surface, in cubes. */
  toSurface: Uint8Array;
  /** The same distance to the nearest cube that casts a shadow. */
  toShade: Uint8Array;
}

const SURFACE = 0.5;
const SHADE = 0.2;
const GOLD = '#e8b923';
/**
 * The minimum densities of blocks with no, one or more neighbours. Without them, smoothing would remove single blocks.
 */
const MIN_DENSITIES = [0.95, 0.8, 0.67] as const;
const MAX_DISTANCE = 60;

export function turnedCells(model: VoxelModel, rot = 0): TurnedCells {
  const { VX, VY, og } = modelView(model, { rot });
  const [PX, PY, PZ] = [VX + 2, VY + 2, model.Z + 2];
  const id = new Uint8Array(PX * PY * PZ);
  const lit = new Uint8Array(id.length);
  const panes = litPanes(model);
  for (let vy = 0; vy < VY; vy++)
    for (let vx = 0; vx < VX; vx++) {
      const [x, y] = og(vx, vy);
      for (let z = 0; z < model.Z; z++) {
        const from = (z * model.Y + y) * model.X + x;
        const cell = ((z + 1) * PY + vy + 1) * PX + vx + 1;
        id[cell] = model.d[from] as number;
        lit[cell] = panes[from] as number;
      }
    }
  return { PX, PY, PZ, id, lit, pal: model.p, colours: coloursOf(model) };
}

export function vxPrep(model: VoxelModel, rot = 0, sm = 0.38): VoxelField {
  const cells = turnedCells(model, rot);
  const { PX, PY, PZ, id } = cells;
  const [row, layer] = [PX, PX * PY];
  const F = new Float32Array(id.length);
  const filled = (cell: number) => Number(id[cell] !== 0);
  for (let z = 1; z < PZ - 1; z++)
    for (let y = 1; y < PY - 1; y++)
      for (let x = 1; x < PX - 1; x++) {
        const cell = z * layer + y * row + x;
        const around =
          filled(cell - 1) +
          filled(cell + 1) +
          filled(cell - row) +
          filled(cell + row) +
          filled(cell - layer) +
          filled(cell + layer);
        const smooth = (1 - sm) * filled(cell) + (sm * (filled(cell) + around)) / 7;
        F[cell] = id[cell] ? Math.max(MIN_DENSITIES[around] ?? MIN_DENSITIES[2], smooth) : smooth;
      }
  return { ...cells, F, toSurface: distances(cells, F, SURFACE), toShade: distances(cells, F, SHADE) };
}

function coloursOf({ p }: VoxelModel) {
  const colours = p.flatMap((pair) => vxRGB(pair?.[1] === 'gold' ? GOLD : (pair?.[0] ?? '')));
  return Float32Array.from(colours, (channel) => channel / 255);
}

/** Returns the distance from each cube to the nearest one that reaches this density. A diagonal step counts as one. */
function distances({ PX, PY }: { PX: number; PY: number }, F: Float32Array, dense: number) {
  const [row, layer] = [PX, PX * PY];
  const away = new Uint8Array(F.length).fill(MAX_DISTANCE);
  for (let cell = 0; cell < F.length; cell++) {
    if ((F[cell] as number) < dense) continue;
    for (const corner of [0, 1, row, row + 1, layer, layer + 1, layer + row, layer + row + 1])
      away[cell - corner] = 0;
  }
  const before = [1, row - 1, row, row + 1];
  for (const across of [-row - 1, -row, -row + 1, -1, 0, 1, row - 1, row, row + 1])
    before.push(layer + across);
  // Rows aren't separated at their edges. That only makes distances shorter, which is safe.
  for (let cell = 0; cell < away.length; cell++) for (const step of before) lower(away, cell, cell - step);
  for (let cell = away.length - 1; cell >= 0; cell--)
    for (const step of before) lower(away, cell, cell + step);
  return away;
}

function lower(away: Uint8Array, cell: number, other: number) {
  const next = (away[other] ?? MAX_DISTANCE) + 1;
  if (next < (away[cell] as number)) away[cell] = next;
}

/** Interpolates the density at any position. */
export function density({ PX, PY, PZ, F }: VoxelField, x: number, y: number, z: number) {
  const u = x + 0.5;
  const v = y + 0.5;
  const w = z + 0.5;
  if (u < 0 || v < 0 || w < 0 || u >= PX - 1 || v >= PY - 1 || w >= PZ - 1) return 0;
  const i = Math.floor(u);
  const j = Math.floor(v);
  const l = Math.floor(w);
  const layer = PX * PY;
  const cell = l * layer + j * PX + i;
  const low = between(F, cell, PX, u - i, v - j);
  return low + (between(F, cell + layer, PX, u - i, v - j) - low) * (w - l);
}

function between(F: Float32Array, cell: number, row: number, across: number, along: number) {
  const back = (F[cell] as number) + ((F[cell + 1] as number) - (F[cell] as number)) * across;
  const front =
    (F[cell + row] as number) + ((F[cell + row + 1] as number) - (F[cell + row] as number)) * across;
  return back + (front - back) * along;
}
