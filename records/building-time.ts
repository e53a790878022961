export interface BuildJob {
  x: number;
  y: number;
  kind: 'build' | 'upgrade';
  started_at: string;
  ready_at: string;
  mine: boolean;
}

/** Cheaper buildings, such as trees and tents, are finished immediately. */
const INSTANT_BELOW = 5_000;
const MINUTES_PER_DAY = 24 * 60;

/** One minute per 5,000 coins, at most a day. An upgrade takes as long as a new building at its price. */
export function buildMinutes(cost: number) {
  return cost < INSTANT_BELOW ? 0 : Math.min(MINUTES_PER_DAY, Math.ceil(cost / 5_000));
}

/** The price in $KORL of finishing immediately. */
export function rushPrice(minutesLeft: number) {
  return Math.max(20, Math.ceil(3 * minutesLeft));
}
