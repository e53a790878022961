/** The city's week, and that of the race for the weekly prizes. */
import { dayOf, minuteOf } from './day.ts';
import { DAY, WEEK } from './time.ts';

/** Time is counted from a Thursday. */
const MONDAY = 4 * DAY;

/** The Monday, 0:00 UTC, with which the week of a time began. */
export function weekBegan(at: Date) {
  return new Date(MONDAY + Math.floor((at.getTime() - MONDAY) / WEEK) * WEEK);
}

/** A date in UTC, written YYYY-MM-DD: weeks are named by their Monday. */
export function dateOf(at: Date) {
  return at.toISOString().slice(0, 10);
}

/** The moment, 0:00 UTC, with which such a date begins. */
export function dateBegan(date: string) {
  return new Date(`${date}T00:00Z`);
}

/** A time in Amsterdam so many days after a Monday. Clocks change on Sundays, so the Monday's noon tells for all. */
export function inAmsterdam(monday: Date, days: number, hour: number, minute: number) {
  const ahead = minuteOf(new Date(monday.getTime() + DAY / 2)) - 12 * 60;
  return new Date(monday.getTime() + days * DAY + (60 * hour + minute - ahead) * 60_000);
}

/** The week as the game's days count it: its Monday, and when the next one begins. */
export function gameWeek(at: Date) {
  const monday = weekBegan(new Date(`${dayOf(at)}T12:00Z`));
  return { monday, ends: inAmsterdam(new Date(monday.getTime() + WEEK), 0, 0, 0) };
}

/** The closing bell on Friday. Until the next Monday the race stands still. */
export function raceEnds(monday: Date) {
  return inAmsterdam(monday, 4, 23, 56);
}

/** On Saturday at 13:00 the winners can fetch their prizes. */
export function claimsOpen(monday: Date) {
  return inAmsterdam(monday, 5, 13, 0);
}
