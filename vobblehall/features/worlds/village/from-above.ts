/*
 * Paints a small map of the village on the canvas cmini: first the ground, cell by cell, then the
 * owned lots on top. It can be called often, because paintedAt remembers the last painting and
 * calls that come too soon do nothing.
 */
import { type CellKind, vGrid } from '../../../../records/worlds/village/grid.ts';
import { VN, vLot } from '../../../../records/worlds/village/layout.ts';
import { $ } from '../../../shared/elements.ts';
import { VIL } from './state.ts';

/** Pixels per cell. */
const PIXELS_PER_CELL = 2;
const REPAINT_INTERVAL_MS = 1500;
const COLOURS = new Map([
  ['w', '#2f8fc4'],
  ['s', '#e3d3a4'],
  ['f', '#c9a74d'],
  ['r', '#c9ad7c'],
  ['a', '#666'],
  ['L', '#7cc36a'],
  ['y', '#5a9a48'],
  ['x', '#8a6a44'],
]);

/**
 * Lies infinitely far back, so that the interval cannot hold up the first painting.
 */
let paintedAt = Number.NEGATIVE_INFINITY;

export function vMini() {
  const canvas = $<HTMLCanvasElement>('cmini');
  const size = PIXELS_PER_CELL * VN;
  // A canvas with another width has not been painted here yet, so it does not have to wait.
  const isFresh = canvas?.width === size && performance.now() - paintedAt < REPAINT_INTERVAL_MS;
  if (!canvas || isFresh) return;
  paintedAt = performance.now();
  canvas.width = canvas.height = size;
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const fill = (colour: string, u: number, v: number, w = 1, h = 1) => {
    surface.fillStyle = colour;
    surface.fillRect(u * PIXELS_PER_CELL, v * PIXELS_PER_CELL, w * PIXELS_PER_CELL, h * PIXELS_PER_CELL);
  };
  // The grid is stored row by row: cell VN + 3 is column 3 of row 1.
  for (const [cell, kind] of vGrid().entries()) fill(colourOf(kind), cell % VN, Math.floor(cell / VN));
  for (const { id, owner, mine } of VIL.d ?? []) {
    const lot = vLot(id);
    // Row v1 still belongs to the lot, hence the + 1: rows 4 to 6 are 3 rows.
    if (owner && lot) fill(mine ? '#e84142' : '#f5c542', lot.u0, lot.v0, lot.w, lot.v1 - lot.v0 + 1);
  }
}

function colourOf(kind: CellKind) {
  // Only the first character of the kind decides; one without an entry gets dark green.
  return COLOURS.get(String(kind)[0] as string) ?? '#4f8a3e';
}
