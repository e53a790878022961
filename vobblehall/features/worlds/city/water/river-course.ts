import { RIVER_Y } from '../../../../../records/plots.ts';

/** The column where the river begins to meander, west of the highway. */
const BENDS_FROM = -11;

/** The row of the river's middle, west of the city. */
export function riverAt(x: number) {
  const away = Math.max(0, BENDS_FROM - x);
  const swing = Math.min(1, away / 12);
  return RIVER_Y + swing ** 2 * (5 * Math.sin(away / 9) + 2.2 * Math.sin(away / 4.1 + 1)) - 0.12 * away;
}
