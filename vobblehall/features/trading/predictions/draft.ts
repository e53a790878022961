import { WORTH } from '../../../../records/trading/predictions.ts';
import { readNumber } from '../../../shared/read-number.ts';
import { WEEK } from './week.ts';

/** What the player is filling in for a stock. The prices are as typed. */
export interface Draft {
  direction: 'long' | 'short' | undefined;
  leverage: number;
  target: string;
  high: string;
  low: string;
}

/** Those that aren't sent yet, by symbol, and which of them is to gain the most. */
export const DRAFTS = new Map<string, Draft>();
export const TOP = { symbol: undefined as string | undefined };

export function draftOf(symbol: string) {
  const draft = DRAFTS.get(symbol) ?? { direction: undefined, leverage: 1, target: '', high: '', low: '' };
  DRAFTS.set(symbol, draft);
  return draft;
}

/** A price in dollars and cents; none for anything else. */
export function priceIn(typed: string) {
  const price = Math.round(100 * readNumber(typed)) / 100;
  return price > 0 ? price : null;
}

/** What isn't locked in, on another device or by a press whose answer got lost either. */
function unsent() {
  return [...DRAFTS].filter(([symbol]) => !WEEK.mine.has(symbol));
}

/** The symbols of those that can be sent, in the order of the cards. */
export function ready() {
  const drafts = new Map(unsent());
  return WEEK.stocks.flatMap(({ symbol }) => {
    const draft = drafts.get(symbol);
    return draft?.direction && priceIn(draft.target) ? [symbol] : [];
  });
}

/** The symbols of those that the player has begun. */
export function begun() {
  return unsent().flatMap(([symbol, { direction, target }]) => (direction || priceIn(target) ? symbol : []));
}

/** How many lack either a side or a price. */
export function half() {
  return unsent().filter(([, { direction, target }]) => !direction !== !priceIn(target)).length;
}

/** The most that a prediction can bring, before the early-bird factor. */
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
