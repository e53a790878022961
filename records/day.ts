import { HOUR, MINUTE } from './time.ts';

const timeZone = 'Europe/Amsterdam';
const day = new Intl.DateTimeFormat('sv-SE', { timeZone });
const time = new Intl.DateTimeFormat('sv-SE', { timeZone, hour: '2-digit', minute: '2-digit' });

const name = new Intl.DateTimeFormat('en-GB', { timeZone, weekday: 'short', day: 'numeric', month: 'short' });

/** So long after the last claim a streak goes on, whatever the game's date is. */
export const STREAK = 48 * HOUR;

/** The game's date at some time, written YYYY-MM-DD. */
export function dayOf(at: Date) {
  return day.format(at);
}

/** The same as people say it: Tue 5 May. */
export function dayName(at: Date) {
  return name.format(at).replace(',', '');
}

/** Minutes since the game's midnight. */
export function minuteOf(at: Date) {
  const [hours = 0, minutes = 0] = time.format(at).split(':').map(Number);
  return 60 * hours + minutes;
}

/** When the game's next day begins. */
export function nextDay(at: Date) {
  const whole = Math.floor(at.getTime() / MINUTE) * MINUTE;
  // Today may be an hour longer or shorter: so from the small hours of tomorrow back to midnight.
  const early = whole + (25 * 60 - minuteOf(at)) * MINUTE;
  return new Date(early - minuteOf(new Date(early)) * MINUTE);
}
