import { nextDay } from '../../records/day.ts';
import { cityNow } from './city-clock.ts';
import { fmtClock } from './format.ts';

/** When there is more of what comes once a day: the game's day begins at six in the evening in New York. */
export function nextTime() {
  const time = fmtClock(nextDay(new Date(cityNow())).toISOString());
  return time === '00:00' ? 'tomorrow' : `from ${time}`;
}
