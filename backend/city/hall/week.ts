/** The city's week ends on Monday at 0:00 UTC. */
import { WEEK } from '../../../records/time.ts';
import { weekBegan } from '../../../records/week.ts';
import type { Call, Reading } from '../../define.ts';

export { weekBegan };

export interface Week {
  /** Counted from the city's first. */
  number: number;
  began: Date;
  /** The first moment of the next week. */
  ended: Date;
}

/** Something that happens when a week has ended. */
export type Closing = (call: Call, week: Week) => Promise<unknown>;

/** So long players are told how a week went: until the next one ends. */
export function toldUntil(ended: Date) {
  return new Date(ended.getTime() + WEEK);
}

/** The number of the week that began on a Monday, also before it has ended. */
export async function numberOf({ one }: Reading, monday: Date) {
  const last = await one<{ number: number; at: Date }>`select number, ended_at as at from weeks
    order by number desc limit 1`;
  return last ? last.number + 1 + Math.round((monday.getTime() - last.at.getTime()) / WEEK) : 1;
}

/**
 * The week that has ended and isn't closed yet. Those in which the server was down belong to the one before: nobody wins
 * anything for them.
 */
export async function endedWeek({ now, one }: Call): Promise<Week | undefined> {
  const ended = weekBegan(now);
  const last = await one<{ number: number; at: Date }>`select number, ended_at as at from weeks
    order by number desc limit 1`;
  if (!last) {
    await one`insert into weeks (number, ended_at, closed_at) values (0, ${ended}, ${now})`;
    return undefined;
  }
  const weeks = Math.floor((ended.getTime() - last.at.getTime()) / WEEK);
  return weeks > 0 ? { number: last.number + weeks, began: last.at, ended } : undefined;
}
