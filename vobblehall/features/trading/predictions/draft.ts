import { WORTH } from '../../../../records/trading/predictions.ts';
import { readNumber } from '../../../shared/read-number.ts';
import { WEEK } from './week.ts';

/** The player's input for a stock. Prices are stored as typed. */
export interface Draft {
  direction: 'long' | 'short' | undefined;
  leverage: number;
  target: string;
  high: string;
  low: string;
}

/** Unsent drafts by symbol, and the one marked as top pick. */
export const DRAFTS = new Map<string, Draft>();
export const TOP = { symbol: undefined as string | undefined };

export function draftOf(symbol: string) {
  const draft = DRAFTS.get(symbol) ?? { direction: undefined, leverage: 1, target: '', high: '', low: '' };
  DRAFTS.set(symbol, draft);
  return draft;
}

/** Parses a price in dollars and cents; null for invalid input. */
export function priceIn(typed: string) {
  const price = Math.round(100 * readNumber(typed)) / 100;
  return price > 0 ? price : null;
}

/** Leaves out predictions that were sent from another device, or whose answer was lost. */
function unsent() {
  return [...DRAFTS].filter(([symbol]) => !WEEK.mine.has(symbol));
}

/** The symbols of complete drafts, in the order of the cards. */
export function ready() {
  const drafts = new Map(unsent());
  return WEEK.stocks.flatMap(({ symbol }) => {
    const draft = drafts.get(symbol);
    return draft?.direction && priceIn(draft.target) ? [symbol] : [];
  });
}

/** The symbols of drafts with any input. */
export function startedDrafts() {
  return unsent().flatMap(([symbol, { direction, target }]) => (direction || priceIn(target) ? symbol : []));
}

/** The number of drafts with only a direction or only a price. */
export function countIncomplete() {
  return unsent().filter(([, { direction, target }]) => !direction !== !priceIn(target)).length;
}

/** The highest possible points, before the early-bird factor. */
export function maxPts(symbol: string) {
  const { leverage, high, low } = draftOf(symbol);
  return (
    leverage * WORTH.direction +
    WORTH.target.most +
    (priceIn(high) ? WORTH.high.most : 0) +
    (priceIn(low) ? WORTH.low.most : 0) +
    (TOP.symbol === symbol ? WORTH.topPick : 0)
  );
}
