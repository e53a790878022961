/** The weekly treasure hunt of Korl Lakes. */
import { WEEK } from '../../time.ts';
import { gameWeek, inAmsterdam } from '../../week.ts';

export const huntRules = {
  /** Treasures a week. */
  count: 8,
  each: 1_500,
  all: 10_000,
  first: [15_000, 10_000, 5_000],
  /** What of it newcomers get until they have played on some days, and accounts that share a device. */
  unproven: 0.1,
  /** In cells a second, from one treasure to the next. */
  walk: 4,
};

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
  /** What the player gets for a treasure, and on top for all of them. */
  pays: { each: number; all: number };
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

/** Until when somebody walks to a treasure from the one that they found last. */
export function walksUntil(from: { u: number; v: number; at: Date }, to: { u: number; v: number }) {
  const cells = Math.hypot(to.u - from.u, to.v - from.v);
  return new Date(from.at.getTime() + (1000 * cells) / huntRules.walk);
}

/** When most players are awake, as the first ones win. */
function appearIn(monday: Date) {
  return inAmsterdam(monday, 0, 19, 0);
}

function later(date: Date, time: number) {
  return new Date(date.getTime() + time);
}
