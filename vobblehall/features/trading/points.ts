import { BELL_BONUS, MOST_WON } from '../../../records/trading/desk.ts';
import { pts } from '../../shared/format.ts';

/** What a share costs, in points. */
export function mxp(price: number) {
  return price < 1000 ? price.toFixed(2) : pts(price);
}

/** Points with the sign of what was won or lost. */
export function signed(points: number) {
  return `${Math.round(points) > 0 ? '+' : ''}${pts(points)}`;
}

/** By how much a price has changed, in per cent. */
export function chg(now: number, before: number) {
  return before > 0 ? (100 * (now - before)) / before : 0;
}

/** Told wherever the opening bell is said to double what trades bring. */
export const BELL_AT_MOST = `up to ${pts(BELL_BONUS)} points a day`;

/** Told wherever players win points from each other. */
export const WON_AT_MOST = `Players win up to ${pts(MOST_WON)} points a week from each other.`;
