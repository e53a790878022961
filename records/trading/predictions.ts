/** Points for a prediction, before its early-bird factor. */
export const WORTH = {
  /** For each step of leverage. Lost if the direction was wrong, so that leverage is a risk. */
  direction: 100,
  /** `most` for an exact hit, less for every per cent of deviation, and none from `off` per cent on. */
  target: { most: 200, off: 5 },
  high: { most: 100, off: 3 },
  low: { most: 100, off: 3 },
  /** For the top pick, if it gains the most. */
  topPick: 150,
};

/** The factor for a prediction made now: 1 until Monday 13:00 UTC, then falling until the bell. */
export function earlyBird(week: string, bell: Date, now: Date) {
  const from = Date.parse(`${week}T13:00Z`);
  if (now.getTime() <= from) return 1;
  const elapsed = (now.getTime() - from) / (bell.getTime() - from);
  return Math.max(0.25, Math.round((1 - 0.75 * elapsed) * 100) / 100);
}

/** A row of `vobble_rounds`: a week of the race. */
export interface PredictionRound {
  id: number;
  /** Counts the rounds without gaps, unlike the id. */
  number: number;
  week_start: string;
  /** When predictions on stocks close, when stocks are last traded, and when the results come. Null without stocks. */
  lock_at: string | null;
  bell_at: string | null;
  close_at: string | null;
  status: 'open' | 'settled';
}

/** A row of `vobble_stocks`. */
export interface RoundStock {
  symbol: string;
  name: string;
  /** The symbol at TradingView. */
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
  /** The number of players among them, without AI traders. */
  people: number;
  avg_target: number;
}

export interface Prediction {
  symbol: string;
  direction: 'long' | 'short';
  leverage: number;
  /** The price at the end of Friday, and the week's highest and lowest price, in dollars. */
  target: number;
  high_target: number | null;
  low_target: number | null;
  top_pick: boolean;
  /** The early-bird factor. */
  mult: number;
}

/** A row of `vobble_predictions`. */
export interface ScoredPrediction extends Prediction {
  points: number;
}
