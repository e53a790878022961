/** What a prediction is worth before its early-bird factor. */
export const WORTH = {
  /** For each step of leverage: won when the direction was right, lost when it was wrong. So leverage is a risk, no gift. */
  direction: 100,
  /** Fewer points with every per cent that the price was missed by, none from `off` on. */
  target: { most: 200, off: 5 },
  high: { most: 100, off: 3 },
  low: { most: 100, off: 3 },
  /** When it gains the most. */
  topPick: 150,
};

/** The factor for a prediction made now: 1 until the Monday of its week, 13:00 UTC, and then less until the bell. */
export function earlyBird(week: string, bell: Date, now: Date) {
  const from = Date.parse(`${week}T13:00Z`);
  if (now.getTime() <= from) return 1;
  const passed = (now.getTime() - from) / (bell.getTime() - from);
  return Math.max(0.25, Math.round((1 - 0.75 * passed) * 100) / 100);
}

/** A row of `vobble_rounds`: a week of the race. */
export interface PredictionRound {
  id: number;
  /** How many there have been with it: an id may have been lost. */
  number: number;
  /** Its Monday. */
  week_start: string;
  /** Until when stocks are predicted, when they are last traded, and when the results come; none for weeks without them. */
  lock_at: string | null;
  bell_at: string | null;
  close_at: string | null;
  status: 'open' | 'settled';
}

/** A row of `vobble_stocks`. */
export interface RoundStock {
  symbol: string;
  name: string;
  /** Its name at TradingView. */
  tv: string;
  /** The first price on Monday, and the last one on Friday. */
  open_price: number | null;
  close_price: number | null;
  week_high: number | null;
  week_low: number | null;
}

/** A row of `vobble_sentiment`: what all players expect. */
export interface RoundSentiment {
  symbol: string;
  longs: number;
  shorts: number;
  /** Those of them who are no AI traders. */
  people: number;
  avg_target: number;
}

/** What somebody expects of a stock. */
export interface Prediction {
  symbol: string;
  direction: 'long' | 'short';
  leverage: number;
  /** What it costs on Friday, and at most and at least in the week, in dollars. */
  target: number;
  high_target: number | null;
  low_target: number | null;
  top_pick: boolean;
  /** Its early-bird factor. */
  mult: number;
}

/** A row of `vobble_predictions`. */
export interface ScoredPrediction extends Prediction {
  points: number;
}
