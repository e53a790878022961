import { blockOf, DT, maybePlaza, plotKey } from '../../../records/plots.ts';
import { ZEZO } from '../state.ts';

/** World pixels of a plot's diamond. */
export const TW = 64;
export const TH = 32;

/** From a plot to those on its four sides. */
export const SIDES = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

/** Who owns a plot, and what stands there. */
export function tileAt(x: number, y: number) {
  return ZEZO.map[plotKey(x, y)] ?? null;
}

/** The square of Downtown or of a clan's district. */
export function isPlaza(x: number, y: number) {
  if (!maybePlaza(x, y) || tileAt(x, y)) return false;
  const block = blockOf(x, y);
  return block === DT || block in ZEZO.dist;
}
