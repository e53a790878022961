import { everySecond } from '../../../panel/each-second.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';

/** Returns the remaining time in its two largest units, such as "2d 5h" or "4m 7s". */
export function aucLeft(end: string) {
  const seconds = Math.max(0, Math.floor((Date.parse(end) - cityNow()) / 1000));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  return hours ? `${hours}h ${minutes % 60}m` : `${minutes}m ${seconds % 60}s`;
}

export function countdown(end: string) {
  const clock = el('span');
  everySecond(clock, () => {
    clock.textContent = aucLeft(end);
  });
  return clock;
}
