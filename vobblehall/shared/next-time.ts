import { nextDay } from '../../records/day.ts';
import { cityNow } from './city-clock.ts';
import { fmtClock } from './format.ts';

/** When there is more of what comes once a day: the game's day begins at six in the evening in New York. */
export function nextTime() {
  const now = new Date(cityNow());
  const next = nextDay(now);
  const time = fmtClock(next.toISOString());
  if (time === '00:00') return 'tomorrow';
  return next.getDate() === now.getDate() ? `from ${time}` : `tomorrow from ${time}`;
}
