/** The weekly treasure hunt of Korl Lakes. */
import { gameWeek, inAmsterdam } from '../week.ts';

export const huntRules = {
  /** Treasures a week. */
  count: 8,
  each: 1_500,
  all: 10_000,
  first: [15_000, 10_000, 5_000],
};

const WEEK = 7 * 86_400_000;

export interface Treasure {
  /** Counted on through the weeks, so that nobody finds a new one in an old place. */
  i: number;
  u: number;
  v: number;
  found: boolean;
}

/** The answer of `empire_wk_hunt_me`. */
export interface HuntWeek {
  spots: Treasure[];
  /** Who has found all of them first. */
  top: string[];
  /** When the next ones appear. */
  next: string;
}

/** The number of the hunt that goes on, and when the next one begins. */
export function huntAt(at: Date) {
  const { monday } = gameWeek(at);
  const today = appearIn(monday);
  const [began, next] = today <= at ? [monday, appearIn(later(monday, WEEK))] : [later(monday, -WEEK), today];
  return { hunt: Math.floor(began.getTime() / WEEK), next };
}

/** When most players are awake, as the first ones win. */
function appearIn(monday: Date) {
  return inAmsterdam(monday, 0, 19, 0);
}

function later(date: Date, time: number) {
  return new Date(date.getTime() + time);
}
