import { minuteOf } from '../../../records/day.ts';
import { cityNow } from '../../shared/city-clock.ts';

/** The time until the end of the game's day, such as "1h 55m". */
export function msLeft(now = new Date(cityNow())) {
  const left = 24 * 60 - minuteOf(now);
  return `${Math.floor(left / 60)}h ${left % 60}m`;
}
