/** Weeks of the city, and of the race for the weekly prizes. */
import { dayOf, minuteOf } from './day.ts';
import { DAY, WEEK } from './time.ts';

/** The Unix epoch began on a Thursday, and the first Monday came four days later. */
const MONDAY = 4 * DAY;

/** The start of the week: Monday, 0:00 UTC. */
export function startOfWeek(at: Date) {
  return new Date(MONDAY + Math.floor((at.getTime() - MONDAY) / WEEK) * WEEK);
}

/** The UTC date, written YYYY-MM-DD. Weeks are named by their Monday. */
export function dateOf(at: Date) {
  return at.toISOString().slice(0, 10);
}

/** The start of a UTC date. */
export function startOfDate(date: string) {
  return new Date(`${date}T00:00Z`);
}

/** Converts an Amsterdam time, some days after a Monday. Uses that Monday's offset, as clocks change on Sundays. */
export function inAmsterdam(monday: Date, days: number, hour: number, minute: number) {
  const ahead = minuteOf(new Date(monday.getTime() + DAY / 2)) - 12 * 60;
  return new Date(monday.getTime() + days * DAY + (60 * hour + minute - ahead) * 60_000);
}

/** The week in the game's time zone: its Monday, and when the next week begins. */
export function gameWeek(at: Date) {
  const monday = startOfWeek(new Date(`${dayOf(at)}T12:00Z`));
  return { monday, ends: inAmsterdam(new Date(monday.getTime() + WEEK), 0, 0, 0) };
}

/** The closing bell on Friday in Amsterdam. The race then pauses until Monday. */
export const raceBell = { hour: 23, minute: 56 };

export function raceEnds(monday: Date) {
  return inAmsterdam(monday, 4, raceBell.hour, raceBell.minute);
}

/** From this hour on Saturday in Amsterdam, winners can claim their prizes. */
export const CLAIMS_FROM = 13;

export function claimsOpen(monday: Date) {
  return inAmsterdam(monday, 5, CLAIMS_FROM, 0);
}
