import { nextMidnight } from '../../records/day.ts';
import { cityNow } from './city-clock.ts';
import { fmtClock } from './format.ts';

/** Says when daily things are available again. The game's day starts at 18:00 in New York. */
export function nextTime() {
  const now = new Date(cityNow());
  const next = nextMidnight(now);
  const time = fmtClock(next.toISOString());
  if (time === '00:00') return 'tomorrow';
  return next.getDate() === now.getDate() ? `from ${time}` : `tomorrow from ${time}`;
}
