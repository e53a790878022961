import { ls, lss } from '../../shared/device.ts';
import { ZEZO } from '../state.ts';

/** Quarter turns of each world that was ever rotated. */
export const MROT: Record<string, number> = storedTurns();

/** A world's quarter turns, 0 to 3. */
export function mRot(world = ZEZO.world) {
  return Math.trunc(Number(MROT[world]) || 0) & 3;
}

type Cell = readonly [u: number, v: number];

/** Rotates a cell of a grid, whose last column and row are `mu` and `mv`. */
export function mR(u: number, v: number, mu: number, mv: number, quarters: number): Cell {
  if (quarters === 1) return [mv - v, u];
  if (quarters === 2) return [mu - u, mv - v];
  return quarters === 3 ? [v, mu - u] : [u, v];
}

/** Reverses `mR`. */
export function mRi(u: number, v: number, mu: number, mv: number, quarters: number): Cell {
  if (quarters === 1) return [v, mv - u];
  if (quarters === 2) return [mu - u, mv - v];
  return quarters === 3 ? [mu - v, u] : [u, v];
}

export function storeTurn(world: number, quarters: number) {
  MROT[world] = quarters & 3;
  lss('korl-maprot', MROT);
}

function storedTurns() {
  const stored = ls<unknown>('korl-maprot', null);
  return stored && typeof stored === 'object' && !Array.isArray(stored)
    ? (stored as Record<string, number>)
    : {};
}
