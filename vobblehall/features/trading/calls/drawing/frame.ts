import { DRAWING } from '../../../../../records/trading/calls.ts';

/** Where the prices stand on a drawing, in its own pixels. */
export const PLOT = { left: 70, right: DRAWING.width - 20, top: 60, bottom: DRAWING.height - 40 };

export interface Range {
  min: number;
  max: number;
}

/** The prices that a drawing has room for: there is some above and below, for targets. */
export function drScale(prices: readonly number[]): Range {
  const known = prices.length ? prices : [1];
  const [lowest, highest] = [Math.min(...known), Math.max(...known)];
  const room = 0.35 * (highest - lowest || 0.1 * lowest || 1);
  return { min: Math.max(0, lowest - room), max: highest + room };
}

/** How far down a price stands, and the price that stands there. */
export function drY(price: number, { min, max }: Range) {
  return PLOT.bottom - ((price - min) / (max - min)) * (PLOT.bottom - PLOT.top);
}

export function drP(y: number, { min, max }: Range) {
  return min + ((PLOT.bottom - y) / (PLOT.bottom - PLOT.top)) * (max - min);
}
