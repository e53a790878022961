import { MOST_WON } from '../../../records/trading/desk.ts';
import { pts } from '../../shared/format.ts';

/** What a share costs, in points. */
export function mxp(price: number) {
  return price < 1000 ? price.toFixed(2) : pts(price);
}

/** Told wherever players win points from each other. */
export const WON_AT_MOST = `Players win up to ${pts(MOST_WON)} points a week from each other.`;
