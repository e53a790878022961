import { HOUR, MINUTE } from './time.ts';

/** The game's time zone. SQL queries contain it as text, as views have no parameters. */
export const timeZone = 'Europe/Amsterdam';
const day = new Intl.DateTimeFormat('sv-SE', { timeZone });
const time = new Intl.DateTimeFormat('sv-SE', { timeZone, hour: '2-digit', minute: '2-digit' });

const name = new Intl.DateTimeFormat('en-GB', { timeZone, weekday: 'short', day: 'numeric', month: 'short' });

/** A streak ends when the last claim is older than this, regardless of the date. */
export const STREAK = 48 * HOUR;

/** The game's date, written YYYY-MM-DD. */
export function dayOf(at: Date) {
  return day.format(at);
}

/** The game's date in short form, such as Tue 5 May. */
export function dayName(at: Date) {
  return name.format(at).replace(',', '');
}

/** Minutes since midnight in the game's time zone. */
export function minuteOf(at: Date) {
  const [hours = 0, minutes = 0] = time.format(at).split(':').map(Number);
  return 60 * hours + minutes;
}

/** The next midnight in the game's time zone. */
export function nextMidnight(at: Date) {
  const whole = Math.floor(at.getTime() / MINUTE) * MINUTE;
  // A day may have 23 or 25 hours, so this goes to the early hours of tomorrow, and back to midnight.
  const early = whole + (25 * 60 - minuteOf(at)) * MINUTE;
  return new Date(early - minuteOf(new Date(early)) * MINUTE);
}
