import { DRAWING } from '../../../../../records/trading/calls.ts';

/** The area of the prices in a drawing, in its own pixels. */
export const PLOT = { left: 70, right: DRAWING.width - 20, top: 60, bottom: DRAWING.height - 40 };

export interface Range {
  min: number;
  max: number;
}

/** The range of prices in a drawing, with space above and below for targets. */
export function drScale(prices: readonly number[]): Range {
  const values = prices.length ? prices : [1];
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  const room = 0.35 * (highest - lowest || 0.1 * lowest || 1);
  return { min: Math.max(0, lowest - room), max: highest + room };
}

/** Converts between a price and its vertical position. */
export function drY(price: number, { min, max }: Range) {
  return PLOT.bottom - ((price - min) / (max - min)) * (PLOT.bottom - PLOT.top);
}

export function drP(y: number, { min, max }: Range) {
  return min + ((PLOT.bottom - y) / (PLOT.bottom - PLOT.top)) * (max - min);
}
