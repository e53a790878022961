import { HOUR, WEEK } from '../../../records/time.ts';
import { HAPPY_HOUR_MULTIPLIER, happyHours } from '../../content/town/market-days.ts';

/** Undefined outside of a happy hour. */
export function happyHour(at: Date) {
  return happyHours.find(({ weekday, hour }) => weekday === at.getUTCDay() && hour === at.getUTCHours());
}

export function endOfHour(at: Date) {
  return new Date((Math.floor(at.getTime() / HOUR) + 1) * HOUR);
}

export function nextHappyHour(at: Date) {
  const starts = happyHours.map(({ weekday, hour }) => {
    const days = weekday - at.getUTCDay();
    const start = Date.UTC(at.getUTCFullYear(), at.getUTCMonth(), at.getUTCDate() + days, hour);
    return start > at.getTime() ? start : start + WEEK;
  });
  return new Date(Math.min(...starts));
}

/** The factor on coins for burned $KORL. */
export function burnMultiplier(at: Date) {
  return happyHour(at) ? HAPPY_HOUR_MULTIPLIER : 1;
}
