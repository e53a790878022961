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

/** The weeks that have ended and aren't closed yet: more than one when the server was down for long. */
export async function endedWeeks({ now, one }: Call): Promise<Week[]> {
  const current = weekBegan(now).getTime();
  const last = await one<{ number: number; at: Date }>`select number, ended_at as at from weeks
    order by number desc limit 1`;
  if (!last) {
    await one`insert into weeks (number, ended_at, closed_at) values (0, ${new Date(current)}, ${now})`;
    return [];
  }
  const began = last.at.getTime();
  return Array.from({ length: Math.max(0, (current - began) / WEEK) }, (_, index) => ({
    number: last.number + index + 1,
    began: new Date(began + index * WEEK),
    ended: new Date(began + (index + 1) * WEEK),
  }));
}
