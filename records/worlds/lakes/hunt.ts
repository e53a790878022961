import { WEEK } from '../../time.ts';
import { gameWeek, inAmsterdam } from '../../week.ts';

export const huntRules = {
  count: 8,
  each: 1_500,
  all: 10_000,
  first: [15_000, 10_000, 5_000],
  /** The share of the rewards for newcomers in their first days. */
  unproven: 0.1,
  /** The walking speed from one treasure to the next, in cells per second. */
  walk: 4,
};

export interface Treasure {
  /** Keeps counting from week to week, so that an old page can't claim a new treasure. */
  i: number;
  u: number;
  v: number;
  found: boolean;
}

export interface HuntWeek {
  spots: Treasure[];
  /** The player's coins for a treasure, and the bonus for finding all of them. */
  pays: { each: number; all: number };
  /** The first players who found all of them. */
  top: string[];
  next: string;
}

/** The number of the current hunt, and when the next one begins. */
export function huntAt(at: Date) {
  const { monday } = gameWeek(at);
  const today = appearIn(monday);
  const [began, next] = today <= at ? [monday, appearIn(later(monday, WEEK))] : [later(monday, -WEEK), today];
  return { hunt: Math.floor(began.getTime() / WEEK), next };
}

/** When a player can have walked from the last treasure to this one. */
export function walksUntil(from: { u: number; v: number; at: Date }, to: { u: number; v: number }) {
  const cells = Math.hypot(to.u - from.u, to.v - from.v);
  return new Date(from.at.getTime() + (1000 * cells) / huntRules.walk);
}

/** When most players are awake, as the first finders win. */
function appearIn(monday: Date) {
  return inAmsterdam(monday, 0, 19, 0);
}

function later(date: Date, time: number) {
  return new Date(date.getTime() + time);
}
