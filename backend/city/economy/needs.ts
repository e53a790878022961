import { MOOD_RENT } from '../../../records/needs.ts';

/** Energy, hygiene and fun until the player first fills them. */
export const INITIAL_LEVEL = 33;
export const POINTS_PER_ACTION = 50;
/** Until the same action can be repeated. */
export const COOLDOWN_HOURS = 8;
/** Points for a minute in company or of dancing. */
export const POINTS_PER_MINUTE = 5;
const POINTS_LOST_PER_HOUR = 2;

export function levelAfter(level: number, hours: number) {
  return Math.max(0, Math.round(level - POINTS_LOST_PER_HOUR * hours));
}

/** The bonus on every rent. */
export function moodBonus(mood: number) {
  return Math.max(0, mood - 50) / (50 / MOOD_RENT);
}
