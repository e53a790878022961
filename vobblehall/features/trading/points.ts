import { BELL_BONUS, MAX_WON_A_WEEK } from '../../../records/trading/desk.ts';
import { pts } from '../../shared/format.ts';

export function mxp(price: number) {
  return price < 1000 ? price.toFixed(2) : pts(price);
}

/** Formats points with a sign for gains. */
export function signed(points: number) {
  return `${Math.round(points) > 0 ? '+' : ''}${pts(points)}`;
}

export function chg(now: number, before: number) {
  return before > 0 ? (100 * (now - before)) / before : 0;
}

/** Used wherever the page says that the opening bell doubles profits. */
export const BELL_LIMIT_TEXT = `up to ${pts(BELL_BONUS)} points a day`;

/** Used wherever players can win points from each other. */
export const WIN_LIMIT_TEXT = `Players win up to ${pts(MAX_WON_A_WEEK)} points a week from each other.`;
