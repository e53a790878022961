import { nyParts } from '../../../core/page/market-clock.ts';
import { cityNow } from '../../../shared/city-clock.ts';

const OPENING_MINUTE = 9 * 60 + 30;
/** Minutes for which the opening bell of New York's exchange rings. */
const BELL_MINUTES = 10;
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/** Whether the bell is ringing, and the seconds until it stops or rings again. */
export function bellInfo() {
  const { weekday, hour, minute } = nyParts();
  const day = WEEKDAYS.indexOf(weekday);
  const isWeekday = (number: number) => number % 7 !== 0 && number % 7 !== 6;
  const now = hour * 60 + minute;
  const seconds = new Date(cityNow()).getSeconds();
  if (isWeekday(day) && now >= OPENING_MINUTE && now < OPENING_MINUTE + BELL_MINUTES)
    return { live: true, left: (OPENING_MINUTE + BELL_MINUTES - now) * 60 - seconds };
  let days = isWeekday(day) && now < OPENING_MINUTE ? 0 : 1;
  while (!isWeekday(day + days)) days++;
  return { live: false, left: days * 86_400 + (OPENING_MINUTE - now) * 60 - seconds };
}
