import { HAPPY_HOUR_MULTIPLIER, happyHours } from '../../content/town/market-days.ts';

const HOUR = 3_600_000;

/** The hour in which every burn of $KORL counts more, if it is one. */
export function happyHour(at: Date) {
  return happyHours.find(({ weekday, hour }) => weekday === at.getUTCDay() && hour === at.getUTCHours());
}

export function endOfHour(at: Date) {
  return new Date((Math.floor(at.getTime() / HOUR) + 1) * HOUR);
}

/** What a burn at this time is multiplied by. */
export function burnMultiplier(at: Date) {
  return happyHour(at) ? HAPPY_HOUR_MULTIPLIER : 1;
}
