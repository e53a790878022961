/** The city's week ends on Monday at 0:00 UTC. */
import { WEEK } from '../../../records/time.ts';
import { startOfWeek } from '../../../records/week.ts';
import type { Call, Reading } from '../../define.ts';

export { startOfWeek as weekBegan };

export interface Week {
  /** Counted from the city's first week. */
  number: number;
  began: Date;
  /** The first moment of the next week. */
  ended: Date;
}

export type Closing = (call: Call, week: Week) => Promise<unknown>;

/** Results are shown until the next week ends. */
export function resultsShownUntil(ended: Date) {
  return new Date(ended.getTime() + WEEK);
}

/** Also works for the current week. */
export async function numberOf({ one }: Reading, monday: Date) {
  const last = await one<{ number: number; at: Date }>`select number, ended_at as at from weeks
    order by number desc limit 1`;
  return last ? last.number + 1 + Math.round((monday.getTime() - last.at.getTime()) / WEEK) : 1;
}

/** The ended week that isn't closed yet. Weeks of downtime belong to the one before, as they have no winners. */
export async function endedWeek({ now, one }: Call): Promise<Week | undefined> {
  const ended = startOfWeek(now);
  const last = await one<{ number: number; at: Date }>`select number, ended_at as at from weeks
    order by number desc limit 1`;
  if (!last) {
    await one`insert into weeks (number, ended_at, closed_at) values (0, ${ended}, ${now})`;
    return undefined;
  }
  const weeks = Math.floor((ended.getTime() - last.at.getTime()) / WEEK);
  return weeks > 0 ? { number: last.number + weeks, began: last.at, ended } : undefined;
}
