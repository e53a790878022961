import { RIVER_Y } from '../../../../../records/plots.ts';

/** West of this column, beyond the highway and the first trees, the river bends through the meadows. */
const STRAIGHT = -11;

/** The row in which the middle of the river lies, west of the city. */
export function riverAt(x: number) {
  const away = Math.max(0, STRAIGHT - x);
  const swing = Math.min(1, away / 12);
  return RIVER_Y + swing ** 2 * (5 * Math.sin(away / 9) + 2.2 * Math.sin(away / 4.1 + 1)) - 0.12 * away;
}
