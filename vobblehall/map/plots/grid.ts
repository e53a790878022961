import { blockOf, DT, maybePlaza, plotKey } from '../../../records/plots.ts';
import { ZEZO } from '../state.ts';

/** The size of a plot's diamond in world pixels. */
export const TW = 64;
export const TH = 32;

export const SIDES = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

/** The record of an owned plot, or null. */
export function tileAt(x: number, y: number) {
  return ZEZO.map[plotKey(x, y)] ?? null;
}

/** Whether this is the central square of Downtown, or of a clan's district. */
export function isPlaza(x: number, y: number) {
  if (!maybePlaza(x, y) || tileAt(x, y)) return false;
  const block = blockOf(x, y);
  return block === DT || block in ZEZO.dist;
}
